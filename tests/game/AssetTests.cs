using System.Text.RegularExpressions;

namespace AshenBloom.Game.Tests;

/// <summary>What the game shows and plays is there, or stands in assets/missing.txt as still to be made.</summary>
public partial class AssetTests : GameTest
{
    // Pictures that the program draws itself lie in folders of these names.
    private static readonly string[] drawn = ["faces", "weapons"];

    private readonly SortedSet<string> names = new(StringComparer.Ordinal);
    private readonly string folder = GameWorld.FindFolder();

    [Fact]
    public void Nothing_is_missing_but_what_is_listed()
    {
        Play();
        CollectFromScenes();
        CollectFromSources();
        CollectFromTables();
        // A face shows who there is.
        foreach (string face in names.Where(n => n.StartsWith("pictures/faces/")).ToArray()) names.Add("figures/" + face["pictures/faces/".Length..]);

        var listed = File.ReadLines(Path.Combine(folder, "assets", "missing.txt")).Select(l => l.Trim()).Where(l => l != "" && l[0] != '#').ToList();
        Assert.Equal([], names.Where(n => !Exists(n)).Except(listed)); // make them, or list them
        Assert.Equal([], listed.Where(Exists)); // made by now: take them off the list
    }

    private bool Exists(string name)
    {
        string[] words = name.Split('/', 2);
        return words[0] switch
        {
            // The face of a figure that isn't drawn comes with it.
            "pictures" => !Pictures.IsMissing(words[1]) || (words[1].StartsWith("faces/") && !Exists("figures" + words[1]["faces".Length..])),
            "figures" => !FigureLook.Find(Assets.File("figures"), words[1]).IsStandIn,
            "sounds" or "music" => File.Exists(Assets.File(name + ".ogg")),
            _ => throw new InvalidDataException($"missing.txt: what is \"{name}\"?"),
        };
    }

    private void AddPictures(IEnumerable<string> pictures) => names.UnionWith(pictures.Where(p => p != "").Select(p => "pictures/" + p.Split(':')[0]));

    private void CollectFromScenes()
    {
        var files = world.Scenes!.Files.Again();
        foreach (var element in files.Names.SelectMany(scene => files.Load(scene).Descendants()))
        {
            string Value(string attribute, string otherwise = "") => (string?)element.Attribute(attribute) ?? otherwise;
            AddPictures([Value("sprite"), .. Value("sprites").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)]);
            if (Value("frames") is { Length: > 0 } frames) AddPictures([frames + "/0"]);
            if (Value("tune") is { Length: > 0 } tune) names.Add("music/" + tune);
        }
    }

    /// <summary>Names written out in code and tables, such as "icons/lock"; in the sound component every name is a clip.</summary>
    private void CollectFromSources()
    {
        var folders = Directory.GetDirectories(Path.Combine(folder, "assets")).Select(d => Path.GetFileName(d)).Concat(drawn).ToHashSet();
        foreach (string file in Directory.EnumerateFiles(Path.Combine(folder, "game"), "*.*", SearchOption.AllDirectories))
        {
            if (Path.GetExtension(file) is not (".cs" or ".json") || file.Contains("/obj/") || file.Contains("/bin/")) continue;
            string text = File.ReadAllText(file);
            AddPictures(PictureName().Matches(text).Where(m => folders.Contains(m.Groups[2].Value)).Select(m => m.Groups[1].Value));
            if (Path.GetFileName(file) == "sound_script.cs") names.UnionWith(ClipName().Matches(text).Select(m => "sounds/" + m.Groups[1].Value));
        }
    }

    /// <summary>Everybody in every dress, every weapon, and whatever lists the game has put into its pictures.</summary>
    private void CollectFromTables()
    {
        var player = player_act.instance;
        AddShown();
        Array.Fill(game_manager.pet_up, 1);
        Array.Fill(game_manager.friend_up_bool, 1);
        player.friend_show_chk();
        AddShown();
        foreach (var summon in summon_script.kinds)
        {
            game_manager.summon_now_string = summon.Letter.ToString();
            player.summon_first_set();
            AddShown();
        }
        AddPictures(armor_script.skins.Select(skin => $"faces/{player.player_skeleton_ani.Figure}.{skin}"));
        AddPictures(Enumerable.Range(0, game_manager.sword_level.Length).SelectMany(sword => (string[])[$"weapons/{sword}", $"weapons/{sword}-broken"]));
    }

    private void AddShown()
    {
        foreach (var component in world.Root.Tree().SelectMany(n => n.Components))
            if (component is Picture picture) AddPictures([picture.Sprite, .. picture.Sprites]);
            else if (component is FigureView figure) names.Add($"figures/{figure.Figure}.{figure.Skin}");
    }

    [GeneratedRegex(@"(?<!\$)""((\w+)/[\w/:-]+)""")]
    private static partial Regex PictureName();

    [GeneratedRegex(@"""([a-z]\w*)""")]
    private static partial Regex ClipName();
}
