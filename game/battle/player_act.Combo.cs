using System.Numerics;

namespace AshenBloom.Game;

// The texts that count the combo and praise the player.
public sealed partial class player_act
{
    private const int summon_from_combo = 20;

    private static readonly float[] text_pop = [1.3f, 1.2f, 1.1f, 1.05f], text_shrink = [0.9f, 0.8f, 0.7f, 0.5f, 0.3f, 0.1f];

    private int combo_pops;

    public IEnumerator combo_text_ani()
    {
        if (!game_manager.summon_active_bool && game_manager.combo_count >= summon_from_combo) summon_chk(false);
        if (combo_praise(game_manager.combo_count) is { } praise)
        {
            combo_text_2_text.Text = praise;
            Run(combo_text_2_ani());
        }
        return combo_pop(++combo_pops);
    }

    // Fast taps cut the running pulse short.
    private IEnumerator combo_pop(int number)
    {
        for (var pop = Pop(combo_text_obj, wait_003); combo_pops == number && pop.MoveNext();) yield return pop.Current;
    }

    private static string? combo_praise(int combo) => combo switch
    {
        50 => "GOOD", 100 => "NICE", 200 => "GREAT!", 300 => "COOL!", 400 => "AWESOME!", 500 => "FANTASTIC!", _ => null,
    };

    private static IEnumerator Pop(Node text, Wait step)
    {
        foreach (float size in text_pop)
        {
            text.Scale = new(size);
            yield return step;
        }
        text.Scale = Vector2.One;
    }

    /// <summary>A text comes, stays for some seconds and shrinks away.</summary>
    internal static IEnumerator PopAndGo(Node text, float hold, Wait step)
    {
        yield return Pop(text, step);
        yield return new Wait(hold);
        foreach (float size in text_shrink)
        {
            text.Scale = new(size);
            yield return step;
        }
        text.Scale = Vector2.Zero;
    }

    /// <summary>The praise comes, stays a moment and goes.</summary>
    public IEnumerator combo_text_2_ani() => PopAndGo(combo_text_2_text.Node, 0.5f, wait_003);

    /// <summary>The result of a boss's command attack; when it is gone, the attack is over.</summary>
    public IEnumerator combo_text_3_ani()
    {
        yield return PopAndGo(combo_text_3_text.Node, 0.5f, wait_003);
        for (int i = 0; i < 3; i++) yield return wait_01;
        monster_script.boss_big_attack = monster.command_attack_active_bool; // the next one may have begun
    }

    public void combo_text_3_ani_start() => Run(combo_text_3_ani());

    /// <summary>Repeats the combo below itself for a moment.</summary>
    public IEnumerator combo_text_chk_ani()
    {
        if (game_manager.stage_sub_num == boss_sub_stage) yield break;
        combo_text_chk_text.Text = combo_text_text.Text;
        Run(combo_text_chk_blink());
        yield return new Wait(2);
        combo_text_chk_text.Text = "";
    }

    private IEnumerator combo_text_chk_blink()
    {
        var step = new Wait(0.033f);
        for (bool dim = true; combo_text_chk_text.Text != ""; dim = !dim)
        {
            combo_text_chk_text.Alpha = dim ? 0.85f : 1;
            yield return step;
        }
    }

    /// <summary>The texts glimmer all the time.</summary>
    public IEnumerator combo_text_effect()
    {
        for (bool dim = false; ; dim = !dim)
        {
            combo_text_text.Alpha = combo_text_2_text.Alpha = combo_text_3_text.Alpha = dim ? 0.8f : 1;
            yield return wait_003;
        }
    }
}
