/*
 * Opens the upgrade window for one suit and runs the attempts to improve it. upgrade_pop_open_set
 * remembers the suit and fills the window; armor_upgrade_btn_ok_click then works on that suit, and
 * on success fills the window again with the new level and price.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Suits are improved with red gems.
public sealed partial class armor_script
{
    private const string hint = "<color=#FF40DA>";

    // What a line of the window is about
    private static string icon_of(Bonus bonus) => bonus switch
    {
        Bonus.Damage => "icons/stat-02",
        Bonus.HitPoints => "icons/heart",
        Bonus.Gold => "icons/currency-gold",
        Bonus.Iron => "icons/currency-iron",
        Bonus.Exp => "icons/experience",
        Bonus.PetHeal => "icons/pet-heal",
        Bonus.PetSkill => "icons/pet-magic",
        Bonus.Defence => "icons/shield",
        Bonus.FeverTime => "icons/timer",
        _ => "icons/stat-03",
    };

    [Node] private UpgradeWindow armor_upgrade_pop;

    /// <summary>
    /// 0 until a window was opened; the OK button does nothing then.
    /// </summary>
    private int select_upgrade_armor;

    /// <summary>
    /// Grows with the level: from +4 to +5 costs 5 * 60 = 300 red gems.
    /// </summary>
    private static Price price(int suit) => new(Currency.RedGem, (armor_level[suit] + 1) * red_gem_upgrade_cost);

    /// <summary>There are red gems for one of the suits.</summary>
    internal static bool upgrade_waits() =>
        Enumerable.Range(1, last_suit).Any(suit => armor_save_string.Contains(Letter.Of(suit)) && armor_level[suit] < Upgrading.Most && price(suit).Affordable);

    /// <summary>
    /// Needs a suit from 1 on, as suit 0 has no bonus to take a picture from.
    /// </summary>
    public void upgrade_pop_open_set(int num)
    {
        select_upgrade_armor = num;
        bool most = armor_level[num] >= Upgrading.Most;
        var about = SuitBonus.All[num];
        armor_upgrade_pop.Mark(icon_of(about[0].Bonus), about.Length > 1 ? icon_of(about[^1].Bonus) : "");
        armor_upgrade_pop.Show(face(num), $"+{armor_level[num]}", Texts.Get($"armour_panel.{num}"), line(num, 1, most), line(num, 2, most), most ? null : price(num));
    }

    public void upgrade_pop_close() => armor_upgrade_pop.close();

    // Where there are two lines, the second tells of the last bonus.
    private static string line(int suit, int number, bool most)
    {
        var about = SuitBonus.All[suit];
        if (number > about.Length) return "";
        // The first line may use the values of all bonuses. Suit 20 at level 5 hands it 550, 15
        // and 25, and the second line just 25.
        object[] values = Array.ConvertAll(number == 1 ? about : about[^1..], part => (object)Plain.Text(part.At(armor_level[suit])));
        string text = Texts.Get($"armour_panel.{suit}.{number}", values);
        // At the maximum the text is cut where the hint begins. A text without a hint, or one that
        // starts with it, stays whole.
        return most && text.IndexOf(hint, StringComparison.Ordinal) is > 0 and var end ? text[..end] : text;
    }

    public void armor_upgrade_btn_ok_click()
    {
        int suit = select_upgrade_armor;
        if (suit < 1 || armor_level[suit] >= Upgrading.Most) return;
        // Checked before Try, which takes the payment without looking at whether it succeeded.
        if (!price(suit).Affordable) armor_upgrade_pop.Say("sword.enchant_no_gems");
        else if (armor_upgrade_pop.Try(price(suit), ref armor_level[suit], ref armor_level_up_bottom, 1))
        {
            upgrade_pop_open_set(suit);
            armor_name_set();
        }
    }
}
