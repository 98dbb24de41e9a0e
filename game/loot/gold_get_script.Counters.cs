using AshenBloom.Engine;

namespace AshenBloom.Game;

// The five currencies at the top of the screen.
public sealed partial class gold_get_script
{
    [Node] private Label gold_total_text, iron_total_text, key_total_text, gem_total_text, red_gem_total_text;

    public void gold_total_set() => show(gold_total_text, game_manager.gold_total);
    public void iron_total_set() => show(iron_total_text, game_manager.iron_total);
    public void key_total_set() => show(key_total_text, game_manager.key_total);
    public void gem_total_set() => show(gem_total_text, game_manager.gem_total);
    public void red_gem_total_set() => show(red_gem_total_text, game_manager.red_gem_total);

    private static void show(Label counter, decimal amount)
    {
        game_manager.instance.number_string_convert(amount);
        counter.Text = game_manager.number_string;
    }
}
