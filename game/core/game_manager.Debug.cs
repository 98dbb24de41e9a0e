namespace AshenBloom.Game;

public sealed partial class game_manager
{
    public void test_btn_on_off() { }
    public void test_stage_plus() { }
    public void test_stage_100plus() { }
    public void test_stage_minus() { }
    public void test_vip() { }
    public void test_friend_show() { }
    public void test_gold_get() { }
    public void test_gold_get2() { }
    public void event_reset() { }

    public void all_delete() { }
    public void all_delete_intro_skip() { }
}
