using AshenBloom.Engine;

namespace AshenBloom.Game;

// Buttons for people who work on the game.
public sealed partial class game_manager
{
    // Companions shown at each press
    private static readonly int[][] test_parties = [[1], [1, 3], [1, 4], [1, 5], [3], [3, 4], [4], [1, 2], []];

    /// <summary>The panel and the button that opens it.</summary>
    [Node] public Node test_btn_set, test_btn;

    private int test_friend_step;

    private void test_start()
    {
        test_btn.Active = World.Developer;
        test_btn_set.Active = false;
    }

    public void test_btn_on_off() => test_btn_set.Active = !test_btn_set.Active;

    public void test_stage_plus() => test_stage(1);
    public void test_stage_100plus() => test_stage(100);
    public void test_stage_minus() => test_stage(-1);

    private static void test_stage(int more)
    {
        stage_num += more;
        event_ok_count += more;
        text_script.instance.stage_num_set();
        home_ui_script.instance.home_set(0);
    }

    public void test_vip() => taptap_manager.instance.test_vip();

    public void test_friend_show()
    {
        pet_level[1] = pet_level[2] = pet_level[3] = 1;
        Array.Clear(friend_get_bool);
        foreach (int friend in test_parties[test_friend_step]) friend_get_bool[friend] = 1;
        test_friend_step = (test_friend_step + 1) % test_parties.Length;
        player_act.instance.friend_show_chk();
    }

    public void test_gold_get() => add_res_reward(1111111111111111111, 100000, 1000, 1000, 0);

    public void test_gold_get2()
    {
        int dollar = World.Store.GetInt("dollar") + 200;
        World.Store.Set("dollar", dollar);
        World.Store.Flush();
        shop_script.instance.text_dollar.Text = Plain.Text(dollar);
        add_res_reward(500000, 500000, 1000, 1000, 0);
    }

    /// <summary>Every story scene plays again.</summary>
    public void event_reset() => World.Store.Set("EVENT_OK_COUNT", event_ok_count = 0);
}
