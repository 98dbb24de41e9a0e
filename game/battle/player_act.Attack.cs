namespace AshenBloom.Game;

// One attack of the hero.
public sealed partial class player_act
{
    // The blow lands this long after the tap: one drawn moment of the arm drawn back, and it falls.
    private const float strike_time = 0.034f;

    // He leaps at a foe that his sword can't reach from where he stands, and drops back when the blows end.
    private const float sword_reach = 230, farthest_leap = 75, leap_speed = 40, leap_rest = 0.16f, leap_back_speed = 9;

    private const int attacks = 4, heal_rolls = 30;

    // Sword effects by attack
    private static readonly int[] attack_effect = [0, 1, 2, 4, 3];

    /// <summary>Which of the four attacks was last.</summary>
    public int act_ran;

    /// <summary>The last draw for a heal by the sword, and its percent.</summary>
    public int mammon_hp_get;
    public float mammon_hp_get_plus;

    private double leap_start = double.NegativeInfinity;
    private float leap, story_foe_away;

    public void player_act_ani()
    {
        if (game_manager.artifact_mammon == 1) heal_roll();
        if (game_manager.enchant_level['c'] >= 1) heal_roll();
        if (player_act_load_first) return;
        home_pop_wait_obj.Active = false;
        if (!game_manager.auto_play) combo_count_up();

        sound_script.instance.sword_play();
        damage_num_script.instance.damage_num_show();
        player_act_command_act_chk_bool = true;
        artifact_skills();
        monster_kill_chk();
        attack_play();
    }

    private void heal_roll()
    {
        mammon_hp_get = Random.Whole(0, heal_rolls);
        if (mammon_hp_get != 0) return;
        mammon_hp_get_plus = Random.Real(1, 2);
        heal_plus = Big.Mul(game_manager.player_max_hp, Big.From(mammon_hp_get_plus * 0.01f));
        battle_ui_script.hp_player_now = Big.Add(battle_ui_script.hp_player_now, heal_plus);
        battle_ui_script.instance.hp_player_set();
    }

    private void combo_count_up()
    {
        if (game_manager.pet_level[1] == 1) heal_combo_count++;
        if (game_manager.pet_level[2] == 1) magic_combo_count++;
        summon_combo_count++;
        battle_ui_script.instance.fever_plus();
        Run(combo_text_ani());
        pet_combo_set();
    }

    // Super artifacts 3, 5 and 10: thunder, heal, summon
    private void artifact_skills()
    {
        var level = game_manager.better_artifact_level;
        if (level[3] >= 1 && better_artifact_script.better_skill_thuder && Random.Real(0, 100) < 0.5f * level[3] + 2) thunder();
        if (level[5] >= 1 && better_artifact_script.better_skill_heal && Random.Whole(0, 100) < level[5] + 2) skill_heal(1);
        if (level[10] >= 1 && !game_manager.summon_active_bool && Random.Whole(0, 100) < level[10] + 2) summon_chk(true);
    }

    private void thunder()
    {
        if (battle_ui_script.hp_monster_now > 0)
        {
            skill_attack(1);
            return;
        }
        sound_script.instance.thunder_play(0);
        if (option_script.skill_effect_show) effect_script.instance.lightning_effect_show();
    }

    private void attack_play()
    {
        act_ran++;
        leap_start = Time.Now;
        string attack = attack_names[act_ran];
        player_skeleton_ani.Strike(attack, strike_time);
        if (option_script.skill_effect_show)
        {
            effect_script.instance.sword_effect_show(attack_effect[act_ran]);
            effect_script.instance.FX_hit();
        }
        if (act_ran == attacks) act_ran = 0;
        if (monster_script.boss_big_attack) player_skeleton_ani.Queue("swing", loop: true);
        player_skeleton_ani.Queue("idle", loop: true);
    }

    /// <summary>In a scene: strikes at somebody who stands so far away.</summary>
    public void leap_at(float away) => (leap_start, story_foe_away) = (Time.Now, away);

    private void leap_frame(float time)
    {
        bool leaps = Time.Now - leap_start < leap_rest && battle_ready == 1;
        float way = leaps ? Math.Clamp((event_shown ? story_foe_away : monster_script.instance.Away) - sword_reach, 0, farthest_leap) : 0;
        leap = Ease(leap, way, leaps ? leap_speed : leap_back_speed, time);
        player_skeleton_ani.Node.X = leap / hero_scale;
    }

    private static readonly string[] attack_names = ["", "attack_1", "attack_2", "attack_3", "attack_4"];
}
