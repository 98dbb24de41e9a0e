/*
 * Lays out the game's texts in its languages and measures them, gathering the faults so that one
 * failure lists them all. Texts_fit opens a scene and looks for texts that are shrunk, cut or
 * overlapping; two other tests put the longest story lines and names into single labels, and one
 * compares a changed language with a fresh start in it. The helpers at the end turn labels,
 * pictures and lists into rectangles of one common space, which is what makes them comparable.
 * OwnEverything writes to the store and so has to run before the scene is opened.
 */
using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Game.Tests;

/// <summary>Every text of every screen, open or not, has its room in all fifteen languages.</summary>
public class LayoutTests : GameTest
{
    /// <summary>
    /// A text may shrink to 70% of its set size. The slack is added to a frame's whole width and
    /// height, so it allows 1.5 on each side.
    /// </summary>
    private const float smallest = 0.7f, slack = 3;

    [Theory]
    [MemberData(nameof(SceneFileTests.WholeScenes), MemberType = typeof(SceneFileTests))]
    public void Texts_fit(string scene)
    {
        OwnEverything();
        world.Open(scene);
        var meant = new HashSet<(Node?, Node?)>(); // what covers something in the first language does so by design
        var faults = new Dictionary<(string, string), string>(); // a list's rows have the same ones
        // The first language has to lead the list: its pass fills the set of intended overlaps,
        // and a language before it would have them reported as faults.
        foreach (string language in Texts.Languages)
        {
            foreach (string code in new[] { Texts.First, language }) // what the language lacks stays as it was
            {
                text_script.language_string = code;
                world.FillTexts();
            }
            if (scene == "play") foreach (var panel in home_ui_script.panels) panel.Fill?.Invoke();
            // Labels on inactive nodes are kept, so closed panels are measured too.
            var labels = world.Root.Tree().Where(n => !n.IsStandIn).Select(n => n.Get<Label>()).OfType<Label>();
            // The order of the tree stays in this list, and the pairs below take the earlier label
            // for the one underneath.
            var shown = labels.Where(l => l.Text != "").Select(l => (Label: l, Box: InView(l.Node, Box(l)))).ToList();
            foreach (var (label, _) in shown)
            {
                // Layout.Size is the size after shrinking: a text set at 40 and laid out at 26 has
                // a share of 0.65 and is reported.
                float share = label.Layout.Size / label.TextSize;
                if (share < smallest) Tell($"{share:0%} of its size", label);
                // Only a text whose middle lies on the picture is held to its edges; one that
                // stands beside it is not meant to be inside.
                if (Frame(label) is { } frame && Box(label) is var box && frame.Contains(box.MidX, box.MidY) && !frame.Contains(box)) Tell("cut", label);
            }
            foreach (var (label, box) in shown)
                foreach (var beside in label.Node.Parent!.Children)
                {
                    // Only pictures beside the label under the same parent count, and only if they
                    // are switched on and have an area.
                    if (beside.Get<Picture>() is not { Size: { X: > 0, Y: > 0 } } picture || !beside.Active || !box.IntersectsWith(OnScreen(beside, Middle(picture.Size)))) continue;
                    if (language == Texts.First) meant.Add((label.Node, beside));
                    else if (!meant.Contains((label.Node, beside))) Tell($"in the way of {picture.Sprite}", label);
                }
            for (int i = 0; i < shown.Count; i++)
                for (int j = i + 1; j < shown.Count; j++)
                {
                    if (!shown[i].Box.IntersectsWith(shown[j].Box) || !Together(shown[i].Label.Node, shown[j].Label.Node)) continue;
                    Label under = shown[i].Label, over = shown[j].Label;
                    // Overlaps are remembered by the parents, not the labels, so one in the first
                    // language excuses all labels of those two parents in the same order.
                    var around = (under.Node.Parent, over.Node.Parent);
                    if (language == Texts.First) meant.Add(around);
                    else if (!meant.Contains(around)) Tell($"under \"{over.Text}\" ({over.Key})", under);
                }

            // The key holds the kind of fault and the label's key, or its node's name if it has
            // none, so that TryAdd keeps one message for a whole list.
            void Tell(string what, Label label) => faults.TryAdd((language, what + (label.Key ?? label.Node.Name)),
                $"{language}: \"{label.Text.ReplaceLineEndings("\\n")}\" ({label.Key}) is {what}, in {label.Node}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Values));
    }

    [Fact]
    public void A_change_of_the_language_reaches_every_text()
    {
        List<string> Start(string language, string then)
        {
            // An empty store for each start, or the second would go on from what the first had
            // saved.
            store = new();
            OwnEverything();
            store.Set("LANGUAGE_STRING", language);
            Restart();
            Play();
            if (then != language) text_script.instance.fill(then);
            foreach (var panel in home_ui_script.panels) panel.Fill?.Invoke();
            // Copied into a list at once: the next Start replaces the world that this query reads.
            // The node stands before its text, so a text is compared only with the one in the same
            // place.
            return [.. world.Root.Tree().Where(n => !n.IsStandIn && n.Get<Label>() != null).Select(n => $"{n}: {n.Get<Label>()!.Text}")];
        }
        // What is left over was shown after the change but not by a game begun in German, so it
        // kept the old language.
        string[] left = [.. Start("KOREA", then: "GERMANY").Except(Start("GERMANY", then: "GERMANY"))];
        Assert.True(left.Length == 0, string.Join('\n', left));
    }

    [Fact]
    public void The_longest_lines_of_the_story_fit_their_bubble()
    {
        const int longest = 40;
        Play();
        var bubble = world.Root.Find("event_text_left")!.Get<Label>()!;
        var faults = new List<string>();
        foreach (string language in Texts.Languages.Except([Texts.First]))
        {
            var lines = Texts.Table(Path.Combine(GameWorld.FindFolder(), "game", "story", language + ".json"));
            // A guess at the room a line needs, in which each part counts 20 more than its
            // letters: two parts of 50 weigh 140 and go before a single one of 100, which weighs
            // 120. Only the heaviest are laid out.
            foreach (var (key, line) in lines.OrderByDescending(l => l.Value.Split('\n').Sum(part => 20 + part.Length)).Take(longest))
            {
                bubble.Text = line;
                if (bubble.Layout.Size < bubble.TextSize * smallest) faults.Add($"{language} {key} is {bubble.Layout.Size / bubble.TextSize:0%} of its size: {line}");
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void The_longest_names_fit_wherever_they_are_shown()
    {
        const int longest = 15;
        Play();
        var faults = new HashSet<string>();
        foreach (string language in Texts.Languages)
        {
            var texts = text_script.instance;
            texts.fill(language);
            // The name is read right after each call, because the next one overwrites the same
            // static field.
            var swords = Names(Sword.Count, n => { texts.sword_name_chk(n); return text_script.sword_name_string; });
            var broken = Names(Sword.Count, n => { texts.sword_make_name_chk(n); return text_script.sword_make_name_string; });
            var artifacts = Names(34, n => { texts.treasure_name_string(n); return treasure_script.treasure_name_string; });
            foreach (var (names, place) in new[]
            {
                (swords, "weapon_now_name_text"), (swords, "weapon_select_name_text"), (swords, "weapon_make_end_name_text"),
                (broken, "weapon_make_name_text"), (broken, "card_title"), (artifacts, "treasure_get_name_text"), (artifacts, "card_title"),
            })
            {
                var label = world.Root.Find(place)!.Get<Label>()!;
                foreach (string name in names)
                {
                    label.Text = name;
                    if (label.Layout.Size < label.TextSize * smallest) faults.Add($"{language}: \"{name}\" is {label.Layout.Size / label.TextSize:0%} of its size in {place}");
                }
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        // A number without a name repeats the last one, which Distinct removes before the longest
        // are taken.
        static string[] Names(int count, Func<int, string> name) => [.. Enumerable.Range(0, count).Select(name).Distinct().OrderByDescending(n => n.Length).Take(longest)];
    }

    // So that every row of every list has its text.
    private void OwnEverything()
    {
        foreach (var key in SavedKeys.All)
            foreach (string name in key.Names)
                if (name.EndsWith("_LEVEL", StringComparison.Ordinal) || name.EndsWith("_LV", StringComparison.Ordinal)) store.Set(name, 10);
        foreach (var (name, value) in new[] { ("INTRO_CHK", 100), ("EVENT_OK_COUNT", 1100), ("STAGE_NUM", 1200), ("REVIVAL_COUNT", 400) }) store.Set(name, value);
        // One character stands for one owned thing, so a thing missing here would leave its row
        // out of the check.
        store.Set("TREASURE_SAVE_STRING", "abcdefghijklmnopqrstuvwx123ABCD");
        store.Set("BETTER_TREASURE_SAVE_STRING", "abcdefghijklm");
        store.Set("ARMOR_SAVE_STRING", "abcdefghijklmnopqrst");
        store.Set("DARK_ITEM_GET_STRING", "abcdefghijklmno");
        store.Set("SUMMON_SAVE_STRING", "abcdefghijklmno");
    }

    // Without the air between lines.
    private static SKRect Box(Label label)
    {
        var bounds = label.Layout.Bounds;
        // Takes a quarter of the text size off the top and the bottom each: at size 40 the box
        // loses 20 of its height.
        bounds.Inflate(0, -label.Layout.Size * 0.25f);
        return OnScreen(label.Node, bounds);
    }

    // Lists hide most of their rows.
    private static SKRect InView(Node node, SKRect box)
    {
        // All lists above the node cut the box, not just the nearest, so a list within a list is
        // cut by both.
        for (var above = node.Parent; above != null; above = above.Parent)
            if (above.Get<Scroller>() is { } list) box.Intersect(OnScreen(above, Middle(list.Size)));
        return box;
    }

    private static SKRect OnScreen(Node node, SKRect box)
    {
        // World heights grow upwards and those of SKRect downwards, hence the changed signs on the
        // way in and out. A box from -10 to 10 on a node at height 100 becomes -110 to -90. Min
        // and Max put the corners in order again if the node is mirrored.
        Vector3 from = node.ToWorld(new(box.Left, -box.Bottom, 0)), to = node.ToWorld(new(box.Right, -box.Top, 0));
        return new SKRect(MathF.Min(from.X, to.X), -MathF.Max(from.Y, to.Y), MathF.Max(from.X, to.X), -MathF.Min(from.Y, to.Y));
    }

    // The picture that it stands on.
    private static SKRect? Frame(Label label)
    {
        // The search ends at the nearest picture: if that one has no area there is no frame at
        // all, and the label isn't checked for being cut.
        for (var node = label.Node.Parent; node != null; node = node.Parent)
            if (node.Get<Picture>() is { } picture)
                return picture.Size.X > 0 && picture.Size.Y > 0 ? OnScreen(node, Middle(picture.Size + new Vector2(slack))) : null;
        return null;
    }

    private static SKRect Middle(Vector2 size) => SKRect.Create(-size.X / 2, -size.Y / 2, size.X, size.Y);

    // Whether both can show at once: they are of one panel, and nothing between them and what holds both is off.
    private static bool Together(Node a, Node b)
    {
        var above = new List<Node>();
        for (var node = a; node != null; node = node.Parent) above.Add(node);
        for (var node = b; node != null; node = node.Parent)
        {
            // The shared node must lie at least two levels below the root; higher up it only joins
            // different panels. The way from a is checked here and the way from b in the next
            // line, but never the shared node or what is above it, so a closed panel still counts.
            if (above.Contains(node)) return node.Parent?.Parent != null && above.TakeWhile(n => n != node).All(n => n.Active);
            if (!node.Active) return false;
        }
        return false;
    }
}
