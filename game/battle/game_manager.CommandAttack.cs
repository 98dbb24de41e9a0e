namespace AshenBloom.Game;

// A boss's command attack: six arrows, to be tapped in order before the time bar is empty.
public sealed partial class game_manager
{
    private const int attack_arrows = 6, attack_combo = 6;

    // Pictures of an arrow: as it waits, and lit
    private const int lit = 3;

    private static readonly Wait wait_attack_layout = new(0.05f), wait_attack_flash = new(0.003f);

    // Size and light of an arrow's flash, picture by picture
    private static readonly (float Size, float Light)[] attack_flash = [(0.5f, 1), (0.8f, 1), (1.05f, 0.85f), (1.25f, 0.55f), (1.4f, 0.25f)];

    /// <summary>-1 being laid out, 1 to 6 the next arrow to tap, 0 none.</summary>
    public static int command_attack_step;

    [Node] private Picture[] command_attack_Image = new Picture[attack_arrows + 1];
    [Node] private Picture[] command_attack_effect_Image = new Picture[attack_arrows + 1];

    /// <summary>Frames the arrow whose turn it is.</summary>
    [Node] private Node command_attack_next;

    /// <summary>Each arrow's direction: 0 left, 1 right.</summary>
    public int[] command_attack_what = new int[attack_arrows + 1];

    private void command_attack_tab(int side)
    {
        int arrow = command_attack_step;
        if (arrow is < 1 or > attack_arrows) return;
        if (command_attack_what[arrow] != side)
        {
            monster_script.instance.command_failed();
            return;
        }
        if (arrow < attack_arrows) next_arrow_show(++command_attack_step);
        Run(command_attack_effect_start(arrow));
        command_attack_Image[arrow].Index = lit + side;
        sound_script.instance.kill_play_2();
        if (arrow == attack_arrows) command_success();
    }

    private void next_arrow_show(int next)
    {
        command_attack_next.Active = true;
        command_attack_next.X = command_attack_Image[next].Node.X;
    }

    /// <summary>All six were tapped.</summary>
    public void command_success()
    {
        monster_script.instance.command_success();
        combo_count += attack_combo;
        combo_show();
        player_act.instance.player_act_ani();
    }

    public void command_attack_command_set()
    {
        Run(command_attack_layout());
        for (int arrow = 1; arrow <= attack_arrows; arrow++)
        {
            int side = Random.Whole(0, 2);
            command_attack_Image[arrow].Index = lit + side;
            command_attack_what[arrow] = side;
        }
    }

    private IEnumerator command_attack_layout()
    {
        command_attack_step = -1;
        command_attack_next.Active = false;
        yield return wait_attack_layout;
        next_arrow_show(command_attack_step = 1);
        for (int arrow = 1; arrow <= attack_arrows; arrow++)
        {
            Run(command_attack_effect_start(arrow));
            command_attack_Image[arrow].Index = command_attack_what[arrow];
        }
    }

    private IEnumerator command_attack_effect_start(int num)
    {
        var flash = command_attack_effect_Image[num];
        foreach (var (size, light) in attack_flash)
        {
            flash.Node.Scale = new(size);
            flash.Alpha = light;
            yield return wait_attack_flash;
        }
        flash.Alpha = 0;
    }
}
