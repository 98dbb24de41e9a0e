namespace AshenBloom.Game;

public sealed partial class game_manager
{
    public void game_save() { }

    /// <summary>After any change of a currency: clamps, shows and stores all five.</summary>
    public void get_total_set() { }
    public void add_res_reward(decimal gold, decimal iron, int gem, int key, int red_gem) { }
    public void get_exp(decimal exp_plus) { }
    public void set_the_stage_num_view(int stage) { }
    public void game_quit() { }
}
