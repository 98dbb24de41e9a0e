/*
 * Fades the stage into a dark dream and back, and lets single actors fade out for a farewell. Each
 * dream method names who vanishes and hands over to one shared coroutine, which blends darkness
 * and figures against each other in ten steps. A part other than 1 or 2 does nothing.
 */
namespace AshenBloom.Game;

// Dreams, in which some of the party fade before a dark sky, and farewells.
public sealed partial class event_script
{
    private const float dreamer_depth = -7;

    [Node] private Node bg_black_dream;

    // 1 begins a dream, 2 ends it.
    public void dream_duncan(int part) => dream(part, "robin", "kundu");
    public void dream_kundu(int part) => dream(part, "robin", "elisha");

    public void dream_duncan_elisha(int part)
    {
        if (part == 1) actor("elisha").Node.WorldZ = dreamer_depth;
        dream(part, "player", "robin");
    }

    public void dream_robin(int part)
    {
        if (part is 1 or 2) npc_script.instance.Act(part == 1 ? "npc_friend_1_go_player_pos" : "npc_friend_1_go_self_pos");
        dream(part, "player", "elisha");
    }

    private void dream(int part, params string[] faded)
    {
        if (part is 1 or 2) Run(dream_corou(begins: part == 1, [.. faded.Select(who => actor(who).Figure)]));
    }

    private IEnumerator dream_corou(bool begins, FigureView[] faded)
    {
        for (int tenths = 1; tenths <= 10; tenths++)
        {
            // Beginning runs from 1 up to 10, ending from 9 down to 0; at 3 the backdrop has alpha
            // 0.3 and the figures 0.7.
            int dark = begins ? tenths : 10 - tenths;
            bg_black_dream.Alpha = dark / 10f;
            foreach (var figure in faded) figure.Alpha = (10 - dark) / 10f;
            if (tenths < 10) yield return wait_01;
        }
    }

    public IEnumerator dunacn_hide_corou() => fade(actor("duncan").Figure);
    public IEnumerator kundu_hide_corou() => fade(actor("kundu").Figure);

    private static IEnumerator fade(FigureView figure)
    {
        for (int tenths = 9; tenths > 0; tenths--)
        {
            // The smaller value wins, so a figure already at 0.4 isn't brightened before it fades
            // on.
            figure.Alpha = MathF.Min(figure.Alpha, tenths / 10f);
            yield return wait_01;
        }
        figure.Alpha = 0;
    }
}
