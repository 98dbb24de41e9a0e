using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The sword that the hero carries.
public sealed partial class sword_script
{
    private const int prologue_sword = 36, first_battle_over = 3;
    private const float hand_ahead = 60;

    [Node] private Picture weapon_now_main_Image, weapon_box_now_Image;
    [Node] private Label weapon_now_name_text, weapon_now_level_text, weapon_now_damage_text, star_text_weapon_open;
    [Node] private Flipbook weapon_use_effect_Image, weapon_auto_effect;

    private int auto_sword_change_num;

    private RunningNumber attack_now => field ??= new(this, attack => weapon_now_damage_text.Text = attack_text(attack, stars_of(sword_now_num)));

    /// <summary>Equips the sword that the pop-up shows.</summary>
    public void sword_use_click()
    {
        if (weapon_use_no_level.Text != "") return;
        equip(select_sword_num);
        damage_total_set();
        sword_now_set();
        sword_get_set();
        upgrade_pop_damage_set();
        if (!weapon_use_effect_Image.Playing) weapon_use_effect_Image.Play();
    }

    /// <summary>Puts a sword into the hero's hand, with its letters; the totals are for the caller.</summary>
    internal void equip(int num)
    {
        sound_script.instance.sword_use_play();
        sword_now_num = num;
        game_manager.instance.set_now_enchant_level(num);
        World.Store.Flush();
    }

    /// <summary>Shows the equipped sword on the menu, on its panel and in the hero's hand.</summary>
    public void sword_now_set()
    {
        int n = sword_now_num, stars = stars_of(n);
        weapon_now_main_Image.Sprite = weapon_box_now_Image.Sprite = $"weapons/{n}";
        weapon_now_name_text.Text = name_of(n);
        weapon_now_level_text.Text = Texts.Get("level.hero", sword_level[n]);
        star_text_weapon_open.Node.Parent!.Active = stars > 0;
        star_text_weapon_open.Text = Plain.Text(stars);
        attack_now.Show(attack_of(n), of: n);
        player_act.instance.player_skeleton_ani.Attach("weapon", Sword.Hand(intro_chk < first_battle_over ? prologue_sword : n));
    }

    /// <summary>At a new stage the owner of the merchant's relic takes up his best sword, by its number.</summary>
    public void auto_sword_set()
    {
        if (auto_sword_get != 1 || !dark_shop_script.dark_auto_sword) return;
        for (int n = Sword.Last; n > 0; n--)
        {
            if (player_level < sword_limit[n] || sword_level[n] <= 0) continue;
            auto_sword_change_num = n;
            auto_sword_ok();
            return;
        }
    }

    private void auto_sword_ok()
    {
        if (auto_sword_change_num == sword_now_num) return;
        equip(auto_sword_change_num);
        weapon_auto_effect_start();
        damage_total_set();
        sword_now_set();
    }

    public void weapon_auto_effect_start()
    {
        weapon_auto_effect.Node.X = player_act.instance.player_obj.X + hand_ahead;
        weapon_auto_effect.Play();
    }

    /// <summary>The demon king leaves his sword behind.</summary>
    public void king_sword_get()
    {
        sword_level[Sword.King] = Math.Max(1, sword_level[Sword.King]);
        new_sword_num = Sword.King;
        home_ui_script.instance.news_set();
        World.Store.Flush();
    }
}
