using System.Reflection;
using System.Text.RegularExpressions;
using static AshenBloom.Game.monster_script;

namespace AshenBloom.Game.Tests;

/// <summary>Every figure knows the movements that the game plays on it. What a test plays, <see cref="GameTest"/> checks.</summary>
public partial class MovementTests : GameTest
{
    public MovementTests() => Play();

    [Fact]
    public void Every_opponent_fights_flinches_and_falls()
    {
        var monsters = monster_script.instance;
        var faces = new HashSet<int>();
        void Fight()
        {
            faces.Add(monster_face_num);
            monsters.monster_idle();
            foreach (bool big in new[] { false, now_monster_num == 0 })
            {
                boss_big_attack = big;
                monsters.monster_attack();
            }
            monsters.monster_damage();
            if (now_monster_num == 0) monsters.boss_die();
            else monsters.monster_fall();
        }

        now_monster_num = 1;
        foreach (int stage in new[] { 1, 30, 60, 120, 600 })
            for (int i = 0; i < 150; i++)
            {
                game_manager.stage_num = stage;
                monsters.monster_nomal_set();
                Fight();
            }
        now_monster_num = 0;
        for (int pick = 0; pick < 25; pick++)
        {
            monsters.boss_obj_false();
            monsters.boss_set_obj.Active = true;
            monsters.boss_ran_show(pick, pick);
            Fight();
        }
        foreach (int stage in new[] { 250, 350, 400, 500, 1000 })
        {
            game_manager.stage_num = stage;
            monsters.king_boss_set();
            Fight();
        }
        Assert.Equal(monsters.monster_face_Image.Sprites.Index().Where(f => f.Item != "").Select(f => f.Index), faces.Order());
    }

    /// <summary>Movements that the code names right where it plays them: hero.Set("run"), strike_play(pet[1], "attack", "idle").</summary>
    [Fact]
    public void Figures_know_what_the_code_asks_of_them_by_name()
    {
        var views = new Dictionary<string, FigureView[]>();
        foreach (var component in world.Root.Tree().SelectMany(n => n.Components))
            foreach (var field in component.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
                if (field.GetValue(component) is FigureView one) views[field.Name] = [one];
                else if (field.GetValue(component) is FigureView[] many) views[field.Name] = many;

        int asked = 0;
        var lost = new SortedSet<string>();
        foreach (string file in Directory.EnumerateFiles(Path.Combine(GameWorld.FindFolder(), "game"), "*.cs", SearchOption.AllDirectories))
            foreach (Match call in Call().Matches(File.ReadAllText(file)))
            {
                if (!views.TryGetValue(call.Groups["who"].Value, out var who)) continue;
                if (call.Groups["index"].Success) who = [who[int.Parse(call.Groups["index"].Value)]];
                foreach (var view in who.Where(v => v != null))
                    foreach (string look in Looks(view.Figure))
                        foreach (Capture name in call.Groups["name"].Captures)
                        {
                            asked++;
                            if (!FigureLook.Find(Assets.File("figures"), look).Rig.Clips.ContainsKey(name.Value)) lost.Add($"{look}: {name.Value}");
                        }
            }
        Assert.Empty(lost);
        Assert.True(asked > 500, $"Only {asked} movements found: does the code ask for them in another way now?");
    }

    private static IEnumerable<string> Looks(string figure) =>
        Directory.EnumerateFiles(Assets.File("figures/looks"), figure + ".*.svg").Select(f => Path.GetFileNameWithoutExtension(f));

    [GeneratedRegex("""(?<who>\w+_ani)(\[(?<index>\d)\])?(\.(Set|Queue|Strike)\(|, )"(?<name>\w+)"(, "(?<name>\w+)")*""")]
    private static partial Regex Call();
}
