namespace AshenBloom.Game;

// Slashes, blood and sparks.
public sealed partial class effect_script
{
    private const int hit_from_combo = 4;
    private const float chest_height = 90, hurt_height = 110;

    // Depth of what flashes over the foe and of what frames it from behind. Blows that follow each other
    // faster than a slash fades go behind, or nobody would see whom the hero fights.
    private const float over_foe = -6.9f, behind_foe = 0.05f;
    private const double slash_fades = 0.24;

    // How far ahead of the hero the slash of each attack is
    private static readonly float[] slash_ahead = [0, 170, 220, 220, 220];

    private double last_slash = double.NegativeInfinity;

    // Pools: the pieces are their children.
    [Node] private Node[] sword_effect = new Node[5];
    [Node] private Node FX_blood, FX_blood_second, FX_blood_nomal;
    [Node] private Particles FX_blood_aron, FX_blood_player_1, FX_blood_player_2, FX_item_get, FX_command_failed;
    [Node] private Flipbook lightning_effect, pet_3_effect;

    /// <summary>Slash 1 to 4, in the first free place; the last one is taken over if need be.</summary>
    public void sword_effect_show(int num)
    {
        Flipbook slash = null!;
        foreach (var place in sword_effect[num].Children)
        {
            slash = place.Get<Flipbook>()!;
            if (!slash.Playing) break;
        }
        slash.Node.Z = slash_depth();
        play(slash, slash_ahead[num]);
    }

    /// <summary>Behind the foe while blows rain on it; a critical one always shows in front.</summary>
    private float slash_depth()
    {
        bool alone = Time.Now - last_slash > slash_fades;
        last_slash = Time.Now;
        return alone || damage_num_script.instance.critical ? over_foe : behind_foe;
    }

    // A stroke's light stays with him who strikes, also when he runs on.
    private void slashes_follow()
    {
        for (int num = 1; num < sword_effect.Length; num++)
            for (int i = 0; i < sword_effect[num].Children.Count; i++)
                if (sword_effect[num].Children[i] is var slash && slash.Get<Flipbook>()!.Playing) slash.WorldX = hero.X + slash_ahead[num];
    }

    private static void burst(Particles effect, float ahead, float height = chest_height) => effect.PlayAt(hero.X + ahead, hero.Y + height);

    // With none free, the burst is left out.
    private static void burst_free(Node pool)
    {
        foreach (var place in pool.Children)
        {
            var effect = place.Get<Particles>()!;
            if (effect.Playing) continue;
            burst(effect, 200);
            return;
        }
    }

    public void FX_hit()
    {
        if (game_manager.combo_count >= hit_from_combo) burst_free(FX_blood_nomal);
    }

    public void kill_effect_show()
    {
        bg_white_on_void();
        burst_free(FX_blood);
        burst_free(FX_blood_second);
    }

    public void kill_effect_aron() => burst(FX_blood_aron, 150);

    public void player_damage_FX_show()
    {
        burst(FX_blood_player_1, 0, hurt_height);
        burst(FX_blood_player_2, 0, hurt_height);
    }

    public void FX_item_get_play() => burst(FX_item_get, 100, hurt_height);
    public void FX_command_failed_play() => burst(FX_command_failed, 100, hurt_height);

    public void lightning_effect_show() => play(lightning_effect, 250);

    /// <summary>The baby dragon's fire; it stays ahead of the hero.</summary>
    public void pet_3_effect_show() => Run(pet_3_effect_show_corou());

    private IEnumerator pet_3_effect_show_corou()
    {
        for (play(pet_3_effect, 230); pet_3_effect.Playing; place(pet_3_effect, 230)) yield return Wait.NextFrame;
    }
}
