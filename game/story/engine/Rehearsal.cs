namespace AshenBloom.Game;

/// <summary>Plays scenes where they belong without playing the game up to there: for those who direct and test the story.</summary>
public sealed class Rehearsal(World world, double frame = 1 / 60.0)
{
    private const int longest = 20 * 60;

    private static event_script story => event_script.instance;
    private static player_act hero => player_act.instance;

    public bool IsOver => !story.event_pop_obj.Active;

    public bool CanGoOn => story.event_next_btn.Active;

    /// <summary>Opens a new game in its first fight before this stage, with all that earlier scenes have given.</summary>
    public void Open(int stage)
    {
        foreach (var (key, value) in new Dictionary<string, int>
        {
            ["INTRO_CHK"] = 100, ["EVENT_OK_COUNT"] = 0, ["STAGE_NUM"] = stage, ["STAGE_SUB_NUM"] = 1, ["PLAYER_LEVEL"] = 10 * stage,
        }) world.Store.Set(key, value);
        world.Open("play");
        game_manager.instance.skip_stage = false;
        Run(0.5);
        hero.battle_start();
        Until(() => game_manager.command_start);
    }

    /// <summary>Out of a running fight: the stage's boss comes and falls, and the scene's first step begins.</summary>
    public void Begin(int stage, bool autoPlay = false)
    {
        (game_manager.stage_num, game_manager.stage_sub_num) = (stage, player_act.boss_sub_stage);
        battle_ui_script.hp_player_now = game_manager.player_max_hp;
        hero.battle_next();
        Until(() => !game_manager.command_start);
        Until(() => game_manager.command_start);
        Run(0.5);
        game_manager.auto_play = autoPlay;
        battle_ui_script.hp_monster_now = 0;
        hero.monster_kill_chk();
        Until(() => !IsOver);
    }

    /// <summary>Plays a new game up to the end of its prologue.</summary>
    /// <param name="read">Called when a step is there to be read, with its number.</param>
    /// <param name="play">Called in every other frame.</param>
    public void Prologue(Action<string> read, Action play)
    {
        world.Store.Set("INTRO_CHK", 0);
        world.Open("play");
        Until(() =>
        {
            if (story.intro_all_black_next_btn_obj.Shown)
            {
                Run(1);
                read("black");
                story.intro_all_black_hide_btn_click();
            }
            else if (CanGoOn && story.silent)
            {
                read($"{game_manager.intro_chk}: {story.talk_step}");
                Next();
            }
            else play();
            return !game_manager.in_prologue;
        });
    }

    /// <summary>Taps as the arrow at the marker says, or as the boss's big attack wants it.</summary>
    public static void TapRight()
    {
        int step = game_manager.command_attack_step, side = step > 0 ? game_manager.instance.command_attack_what[step] : game_manager.command_now_num;
        if (side == 0) game_manager.instance.left_tab();
        else game_manager.instance.right_tab();
    }

    public void Next() => story.event_ok_btn_click();

    public void Run(double seconds)
    {
        for (double end = world.Time.Real + seconds - 1e-6; world.Time.Real < end;) world.Tick(frame);
    }

    /// <summary>Lets time pass until this holds; it must within some minutes.</summary>
    public void Until(Func<bool> there)
    {
        for (double end = world.Time.Real + longest; !there(); world.Tick(frame))
            if (world.Time.Real > end) throw new TimeoutException($"The story stands still: stage {game_manager.stage_num}, step {story.talk_step} of {story.talk_total}.");
    }
}
