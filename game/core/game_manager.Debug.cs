namespace AshenBloom.Game;

// Buttons for people who work on the game.
public sealed partial class game_manager
{
    // Companions shown at each press
    private static readonly int[][] test_parties = [[1], [1, 3], [1, 4], [1, 5], [3], [3, 4], [4], [1, 2], []];

    /// <summary>The panel and the button that opens it.</summary>
    [Node] public Node test_btn_set, test_btn;

    [Node] private Label test_stage_text, test_story_text, test_level_text, test_sword_text, test_keys_text, test_gems_text;

    private int test_friend_step;

    private void test_start()
    {
        test_btn.Active = World.Developer;
        test_btn_set.Active = false;
    }

    public void test_btn_on_off()
    {
        test_btn_set.Active = !test_btn_set.Active;
        test_show();
    }

    /// <summary>Changes one of the values in the panel.</summary>
    public void test_add(string what, int amount)
    {
        switch (what)
        {
            case "stage":
                normal_stage_num = Math.Max(1, normal_stage_num + amount);
                if (!home_ui_script.home_ui_close) (stage_num, stage_sub_num) = (normal_stage_num, normal_stage_sub_num = 1);
                break;
            case "story": event_ok_count = Math.Max(0, event_ok_count + amount); break;
            case "level": player_level = Math.Max(1, player_level + amount); break;
            case "sword": sword_level[sword_now_num] = Math.Max(1, sword_level[sword_now_num] + amount); break;
            case "keys": key_total += amount; break;
            case "gems": gem_total += amount; break;
        }
        player_state_set();
        test_show();
    }

    private void test_show()
    {
        test_stage_text.Text = "Stage " + normal_stage_num;
        test_story_text.Text = "Story " + event_ok_count;
        test_level_text.Text = "Level " + player_level;
        test_sword_text.Text = "Sword " + sword_level[sword_now_num];
        test_keys_text.Text = "Keys " + key_total;
        test_gems_text.Text = "Gems " + gem_total;
    }

    public void test_friend(int num) => test_toggle(ref friend_get_bool[num]);
    public void test_pet(int num) => test_toggle(ref pet_level[num]);

    private static void test_toggle(ref int here)
    {
        here = 1 - here;
        player_act.instance.friend_show_chk();
    }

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

    public void test_vip() => taptap_manager.card_give(World);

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
        shop_script.jelly += 200;
        World.Store.Flush();
        add_res_reward(500000, 500000, 1000, 1000, 0);
    }

    /// <summary>Every story scene plays again.</summary>
    public void event_reset() => World.Store.Set("EVENT_OK_COUNT", event_ok_count = 0);
}
