namespace AshenBloom.Game;

// What a video pays, or the monthly card at once; and what the bonus chests hold.
public sealed partial class game_manager
{
    [Node] public Node bonus_pop;
    [Node] private bonus_chest bonus_chest;
    [Node] public Label bonus_gold_text, bonus_iron_text, bonus_gem_text;

    private long bonus_gold, bonus_iron, bonus_gem;

    public void x2_time_go() => AnyThinkAdsManager.instance.Claim(AdType.Attack_collection_improved_ten_minutes, () =>
    {
        sound_script.instance.reward_play();
        x2_time_go_start();
    });

    public void bonus_time_go_2() => AnyThinkAdsManager.instance.Claim(AdType.Big_box, bonus_time_go_2_start);

    /// <summary>Gives all stat points back.</summary>
    public void reset_properties() => AnyThinkAdsManager.instance.Claim(AdType.Reset_properties, reset_properties_now);

    public void reset_properties_now()
    {
        stats_reset(player_level);
        home_ui_script.instance.refresh_stat();
    }

    /// <summary>Opens a bonus chest: 1 the free one, 2 the better one.</summary>
    public void bonus_pop_open(int num)
    {
        bonus_pop.Active = true;
        bonus_chest.Open(num);
        long s = stage_num;
        if (num == 1)
        {
            bonus_gold = round(s * (s * s + 50), 4);
            bonus_iron = round(s * s * round(s, 0.03f), 5) + 3 * s + 10;
            bonus_gem = round(s, 0.05f) + 1;
        }
        else if (num == 2)
        {
            bonus_gold = round(2 * s * s * s, 10) * Math.Clamp((s - 1) / 100 - 3, 1, 6);
            bonus_iron = round(s * s * round(s, 0.1f), 15) + 3 * s + 10;
            bonus_gem = round(s, 0.2f) + 3;
        }
        else return;

        show(bonus_gold_text, bonus_gold);
        show(bonus_iron_text, bonus_iron);
        show(bonus_gem_text, bonus_gem);
        add_res_reward(bonus_gold, bonus_iron, (int)bonus_gem, 0, 0);

        void show(Label label, long amount)
        {
            label.Text = short_text(amount);
        }
        static long round(long amount, float times) => (long)MathF.Round(amount * times);
    }

    public void bonus_pop_close() => bonus_pop.Active = false;
}
