using AshenBloom.Engine;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Suits are improved with red gems.
public sealed partial class armor_script
{
    private const string hint = "<color=#FF40DA>";

    // What a line of the window is about
    private const string hp = "icons/heart", attack = "icons/damage", defence = "icons/shield", gold = "icons/currency-gold", iron = "icons/currency-iron",
        critical = "icons/stat-03", fever = "icons/timer", exp = "icons/experience", heal = "icons/pet-heal", lightning = "icons/pet-magic";

    /// <summary>What each suit's two lines say: so much a level, and so much at once. The last suit's first line has two values.</summary>
    private static readonly (string Icon, float Level, int Worn)[][] lines =
    [
        [], [(hp, 10, 50)], [(attack, 10, 70)], [(hp, 10, 40), (attack, 10, 40)], [(gold, 10, 100), (iron, 10, 50)], [(attack, 10, 100), (defence, 1, 10)],
        [(hp, 10, 100), (defence, 1, 10)], [(attack, 10, 100), (critical, 10, 100)], [(fever, 0.1f, 1), (attack, 10, 70)], [(critical, 1, 20), (critical, 10, 200)],
        [(attack, 10, 70), (critical, 10, 200)], [(exp, 5, 50)], [(heal, 5, 20), (lightning, 10, 200)], [(hp, 10, 80), (attack, 10, 80)],
        [(attack, 10, 50), (gold, 10, 100)], [(gold, 10, 50), (iron, 10, 100)], [(hp, 10, 70), (exp, 5, 20)], [(attack, 10, 100), (lightning, 10, 100)],
        [(hp, 10, 100), (heal, 5, 10)], [(attack, 10, 70), (critical, 1, 20)], [(attack, 10, 500), (critical, 1, 20)],
    ];

    [Node] private UpgradeWindow armor_upgrade_pop;

    private int select_upgrade_armor;

    private static Price price(int suit) => new(Currency.RedGem, (armor_level[suit] + 1) * red_gem_upgrade_cost);

    /// <summary>There are red gems for one of the suits.</summary>
    internal static bool upgrade_waits() =>
        Enumerable.Range(1, last_suit).Any(suit => armor_save_string.Contains((char)('a' + suit - 1)) && armor_level[suit] < Upgrading.Most && price(suit).Affordable);

    /// <summary>In percent, from this level to the next.</summary>
    public int get_the_random(int level) => Upgrading.Chance(level) + armor_level_up_bottom;

    public void upgrade_pop_open_set(int num)
    {
        select_upgrade_armor = num;
        bool most = armor_level[num] >= Upgrading.Most;
        var about = lines[num];
        armor_upgrade_pop.Mark(about[0].Icon, about.Length > 1 ? about[1].Icon : "");
        armor_upgrade_pop.Show(face(num), $"+{armor_level[num]}", Texts.Find($"armour_panel.{num}") ?? "", line(num, 1, most), line(num, 2, most), most ? null : price(num));
    }

    public void upgrade_pop_close() => armor_upgrade_pop.close();

    private static string line(int suit, int number, bool most)
    {
        var about = lines[suit];
        if (number > about.Length) return "";
        var (_, level, worn) = about[number - 1];
        string value = Plain.Text(armor_level[suit] * level + worn), defended = Plain.Text(armor_level[suit] + 10);
        string text = Texts.Find($"armour_panel.{suit}.{number}", value, defended) ?? "";
        return most && text.IndexOf(hint, StringComparison.Ordinal) is > 0 and var end ? text[..end] : text;
    }

    public void armor_upgrade_btn_ok_click()
    {
        int suit = select_upgrade_armor, level = armor_level[suit];
        if (suit < 1 || level >= Upgrading.Most) return;
        if (!price(suit).Affordable) armor_upgrade_pop.Say("sword.enchant_no_gems");
        else if (armor_upgrade_pop.Try(price(suit), level, get_the_random(level), 1))
        {
            armor_level[suit]++;
            armor_level_up_bottom = 0;
            SavedKeys.Keep($"ARMOR_{suit}_LEVEL");
            upgrade_pop_open_set(suit);
            armor_name_set();
        }
        armor_upgrade_pop.Pity = armor_level_up_bottom;
    }
}
