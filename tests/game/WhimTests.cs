using AshenBloom.Engine;

namespace AshenBloom.Game.Tests;

/// <summary>Whatever buttons somebody presses and whenever: the game goes on, and there is a way home and into the next fight.</summary>
public class WhimTests : GameTest
{
    private void Press(Button? button)
    {
        if (button is { Interactable: true } && InReach(button)) button.Press();
    }

    private bool InReach(Button button) => world.OnCanvas(button.Node) is var at && MathF.Abs(at.Y) < 640 && world.ControlAt(at) == button;

    private IEnumerable<Button> Shown => world.Root.Tree().Where(n => n.Shown).Select(n => n.Get<Button>()).OfType<Button>().Where(InReach);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void There_is_always_a_way_on(int seed)
    {
        foreach (var (key, value) in new Dictionary<string, int>
        {
            ["INTRO_CHK"] = 100, ["STAGE_NUM"] = 24, ["EVENT_OK_COUNT"] = 30, ["PLAYER_LEVEL"] = 60, ["KEY_TOTAL"] = 100000, ["GEM_TOTAL"] = 1000000,
            ["SWORD_0_LEVEL"] = 60, ["FRIEND_1_GET_BOOL"] = 1, ["FRIEND_3_GET_BOOL"] = 1, ["PET_1_LEVEL"] = 1, ["PET_2_LEVEL"] = 1,
        }) store.Set(key, value);
        string fault = "";
        world.Log.Written += line =>
        {
            if (line.StartsWith("Error", StringComparison.Ordinal)) fault = line;
        };
        var random = new Random(seed);
        Play();
        for (int round = 0; round < 12; round++)
        {
            var pressed = new List<string>();
            game_manager.world_boss_limit = 3;
            for (int i = 0; i < 120; i++)
            {
                if (random.Next(3) == 0)
                {
                    // Any button in sight, but none that sends the player to the end of the game.
                    var shown = Shown.Where(b => b.Node.Name is not ("reset_btn" or "reset_yes_btn" or "test_btn")).ToArray();
                    if (shown.Length == 0) continue;
                    var button = shown[random.Next(shown.Length)];
                    pressed.Add(button.Node.Name);
                    Press(button);
                }
                else if (random.Next(8) == 0) game_manager.instance.left_tab();
                else if (game_manager.command_now_num == 0) game_manager.instance.left_tab();
                else game_manager.instance.right_tab();
                Run(random.NextDouble() * random.NextDouble() * 3);
            }
            Assert.Equal("", fault);
            Assert.True(GoHome(), $"no way home: {State()} after {string.Join(' ', pressed.TakeLast(12))}");
            Assert.True(Fight(), $"no fight: {State()}");
        }
    }

    private string State() => $"{game_manager.stage_num}-{game_manager.stage_sub_num}, phase {player_act.battle_ready}, commands {game_manager.command_start}, battle {game_manager.battle_start}, "
        + $"closed {home_ui_script.home_ui_close}, pop \"{home_ui_script.pop_open_name}\", speed {world.Time.Scale}, auto {game_manager.auto_play}/{monster_script.auto_play_true_chk}, "
        + $"hero {battle_ui_script.hp_player_now}, monster {battle_ui_script.hp_monster_now}, shown: {string.Join(' ', Shown.Select(b => b.Node.Name))}";

    // What a player does who only wants out: closes what is open, and presses the house.
    private bool GoHome()
    {
        for (int i = 0; i < 60; i++)
        {
            if (player_act.battle_ready == 5 && !home_ui_script.home_ui_close && home_ui_script.pop_open_name == "" && world.Time.Scale == 1 && !Blocked()) return true;
            if (Exit() is { } exit) Press(exit);
            Run(1);
        }
        return false;
    }

    private bool Blocked() => world.Root.Tree().Any(n => n.Shown && n.Get<Shield>() != null);

    private Button? Exit() => Shown.LastOrDefault(IsExit);


    private static bool IsExit(Button button)
    {
        string? text = button.Node.Tree().Select(n => n.Get<Label>()?.Key).FirstOrDefault(key => key != null);
        return text is "btn_game_end_pop_close_text" or "btn_artifact_pop_close_text" or "btn_auto_no_text" or "btn_auto_pop_close_text" or "btn_homeback_text"
                or "bonus_pop_btn_text" or "shop_no_gem_btn_text" or "shop_buy_btn_no_text" or "btn_state_info_pop_close_text" or "dungeon_close_btn_text" or "common.take" or "reset.keep"
            || button.Node.Get<Picture>()?.Sprite == "ui/close" || button.Node.Name == "home_btn";
    }

    private bool Fight()
    {
        Run(3);
        Press(Shown.FirstOrDefault(b => b.Node.Name == "menu_battle"));
        long kills = archive_script.monster_kill_count;
        for (int i = 0; i < 400 && archive_script.monster_kill_count == kills; i++)
        {
            if (game_manager.command_now_num == 0) game_manager.instance.left_tab();
            else game_manager.instance.right_tab();
            Run(0.15);
        }
        return archive_script.monster_kill_count > kills;
    }
}
