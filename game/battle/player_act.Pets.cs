namespace AshenBloom.Game;

// The skills of the heal pet (1) and the magic pet (2).
public sealed partial class player_act
{
    private const int cooldown = 10, heal_base = 10, magic_base = 200, most_heal = 100, most_magic = 9999;
    private const float heal_growth = 0.1f;

    private static readonly int[] heal_pulse = [40, 43, 46, 48, 50], heal_pulse_end = [49, 48, 47, 46, 43, 35, 30], magic_pulse_end = [48, 46, 43, 35, 30];
    private static readonly Wait wait_1 = new(1), wait_pulse = new(0.5f), wait_second_bolt = new(0.8f);

    [Node] public pet_button[] pet_btn = new pet_button[3];
    [Node] private Flipbook heal_effect;

    /// <summary>Seconds until a skill is ready again.</summary>
    public int[] pet_count = new int[3];

    /// <summary>What the heal and the magic hit are worth now, in percent.</summary>
    [Node] public Label heal_per, magic_per;

    private int heal_ani_count;

    private static bool is_grown(int pet) => game_manager.pet_up[pet] == 1;

    private void pet_per_show(int pet, int percent) => (pet == 1 ? heal_per : magic_per).Text = Plain.Text(percent) + "%";

    private void pet_per_reset()
    {
        pet_per_show(1, game_manager.pet_heal_bonus + heal_base);
        pet_per_show(2, game_manager.pet_skill_bonus + magic_base);
    }

    /// <summary>Shows what both skills are worth after an attack.</summary>
    public void pet_combo_set()
    {
        if (pet_btn[1].Resting)
        {
            int heal = game_manager.pet_heal_bonus + (int)(heal_combo_count * heal_growth) + heal_base;
            pet_per_show(1, Math.Min(heal, most_heal));
            if (heal > most_heal) heal_combo_count--;
        }
        if (!pet_btn[2].Resting) return;
        if (game_manager.pet_skill_bonus + magic_combo_count + magic_base > most_magic)
        {
            pet_per_show(2, most_magic);
            magic_combo_count--;
        }
        if (magic_combo_count % 10 == 0) pet_per_show(2, magic_combo_count + game_manager.pet_skill_bonus + magic_base);
    }

    /// <param name="better_handle">1: by an artifact, whatever the cooldown.</param>
    public void skill_heal(int better_handle)
    {
        if (game_manager.command_attack_step != 0 || battle_ui_script.hp_player_now <= 0 || !pet_btn[1].Node.Active) return;
        if (better_handle != 1 && pet_btn[1].Cooling) return;
        sound_script.instance.heal_play();
        Run(pet_heal_count_start());
        if (option_script.skill_effect_show) Run(pet_heal_effect_start());
        archive_script.heal_count++;

        heal(game_manager.pet_heal_bonus + heal_base + Big.From(heal_combo_count * heal_growth));
        Run(heal_per_size_corou());
        damage_num_script.instance.heal_start();
        if (!is_grown(1)) return;
        RunBattle(heal_re_start());
        strike_play(pet_skeleton_ani[1], "attack", "idle");
    }

    private static void heal(decimal percent)
    {
        heal_plus = Big.Mul(game_manager.player_max_hp, percent * 0.01m);
        battle_ui_script.hp_player_now = Big.Add(battle_ui_script.hp_player_now, heal_plus);
        battle_ui_script.instance.hp_player_set();
    }

    /// <param name="better_handle">1: by an artifact, whatever the cooldown.</param>
    public void skill_attack(int better_handle)
    {
        if (!game_manager.command_start || game_manager.command_attack_step != 0) return;
        if (better_handle != 1 && pet_btn[2].Cooling) return;
        Run(pet_magic_count_start());
        // At once if he rests: a queued move would wait for the end of his breath.
        if (player_skeleton_ani.Animation == "idle") player_skeleton_ani.Set("swing", loop: true);
        else player_skeleton_ani.Queue("swing", loop: true);
        if (combo_text_obj.Alpha == 0) combo_text_text.Text = ""; // his swing would show it again
        player_skeleton_ani.Queue("idle", loop: true);
        archive_script.magic_count++;
        bolt(option_script.skill_effect_show);
        bolt_hit();
        Run(magic_per_size_corou());
        if (!is_grown(2)) return;
        strike_play(pet_skeleton_ani[2], "attack", "idle");
        RunBattle(pet_2_attack_re());
    }

    private static void bolt(bool seen)
    {
        sound_script.instance.thunder_play(0);
        battle_ui_script.monstart_attack_x_pos = battle_ui_script.timer_start;
        if (seen) effect_script.instance.lightning_effect_show();
    }

    private void bolt_hit()
    {
        skill_attack_bool = true;
        damage_num_script.instance.damage_num_show();
        monster_kill_chk();
        Run(skill_zoom());
    }

    public IEnumerator pet_heal_count_start() => pet_count_start(1);
    public IEnumerator pet_magic_count_start() => pet_count_start(2);

    // All cooldowns of a pet count the same seconds, so two of them count twice as fast.
    private IEnumerator pet_count_start(int pet)
    {
        var button = pet_btn[pet];
        button.Ready(false, is_grown(pet));
        for (pet_count[pet] = cooldown; ; pet_count[pet]--)
        {
            button.Count(pet_count[pet], cooldown);
            if (battle_ready == 5 || pet_count[pet] < 1)
            {
                button.Count(0, cooldown);
                button.Ready(true, is_grown(pet));
                yield break;
            }
            if (game_manager.auto_play)
            {
                button.Count(pet_count[pet] = 0, cooldown);
                yield break;
            }
            yield return wait_1;
        }
    }

    private IEnumerator per_size(int pet, int[] end)
    {
        var percent = pet_btn[pet].percent;
        for (int i = 0; i < heal_pulse.Length; i++)
        {
            percent.TextSize = heal_pulse[i];
            yield return i == heal_pulse.Length - 1 ? wait_pulse : wait_003;
        }
        foreach (int size in end)
        {
            percent.TextSize = size;
            yield return wait_003;
        }
        pet_btn[pet].Rest();
    }

    public IEnumerator heal_per_size_corou()
    {
        yield return per_size(1, heal_pulse_end);
        pet_per_show(1, game_manager.pet_heal_bonus + heal_base + (int)MathF.Round(heal_combo_count * heal_growth));
    }

    public IEnumerator magic_per_size_corou()
    {
        yield return per_size(2, magic_pulse_end);
        magic_combo_count = 0;
        pet_per_show(2, game_manager.pet_skill_bonus + magic_base);
    }

    /// <summary>The light of a heal. With its end the counted attacks are used up.</summary>
    public IEnumerator pet_heal_effect_start()
    {
        heal_effect.Alpha = 1;
        for (; heal_ani_count < heal_effect.Count; heal_ani_count++)
        {
            heal_effect.Held = heal_ani_count;
            yield return wait_003;
        }
        heal_ani_count = 0;
        heal_effect.Alpha = 0;
        heal_combo_count = 0;
    }

    /// <summary>The grown heal pet heals on for a while.</summary>
    public IEnumerator heal_re_start()
    {
        for (int i = 0; i < 3; i++)
        {
            yield return wait_1;
            if (battle_ui_script.hp_player_now <= 0) yield break;
            heal(3.3m);
            Run(pet_heal_effect_start());
        }
    }

    /// <summary>The grown magic pet's second bolt.</summary>
    public IEnumerator pet_2_attack_re()
    {
        yield return wait_second_bolt;
        if (battle_ready != 1) yield break;
        bolt(seen: true);
        // While commands are closed, the next foe may be there in numbers only.
        if (game_manager.command_start && battle_ui_script.hp_monster_now > 0) bolt_hit();
    }

    /// <summary>A flash, and the view closes in for a moment.</summary>
    public IEnumerator skill_zoom()
    {
        effect_script.instance.bg_white_on_void();
        kill_force = 1;
        monster_kill_bool = true;
        yield return wait_01;
        monster_kill_bool = false;
    }
}
