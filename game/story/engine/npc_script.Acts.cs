namespace AshenBloom.Game;

// What an actor does without walking: he poses, trembles, or fades.
public sealed partial class npc_script
{
    private const float meeting_place = 250;

    // Tenths of full strength
    private static readonly int[] rising = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10], fading = [9, 8, 7, 6, 5, 4, 3, 2, 1, 0];

    private static readonly Wait wait_overlab = new(2 * 0.033f);

    /// <summary>The dead smith stays a while; the story lets him go.</summary>
    public static bool blacksmith_ghost_bool;

    private static readonly Dictionary<string, Action<npc_script>> acts = new()
    {
        ["npc_blacksmith_ani_work"] = npc => npc.npc_blacksmith_ani_work(),
        ["npc_blacksmith_overlab_show"] = npc => npc.npc_blacksmith_overlab_show(),
        ["npc_blacksmith_overlab_hide"] = npc => npc.overlab("king_boss", "blacksmith"),
        ["npc_blacksmith_ghost"] = npc => npc.Run(npc.npc_blacksmith_ghost_corou()),
        ["npc_friend_2_dir_right"] = npc => npc.actors["elisha"].Face(Side.Right),
        ["npc_friend_2_face"] = npc => npc.npc_friend_2_face(),
        ["npc_king_boss_bounce"] = npc => npc.Run(npc.npc_king_boss_bounce_corou()),
        ["king_boss_overlab"] = npc => npc.king_boss_overlab(),
        ["npc_boss_king_die"] = npc => npc.actors["king_boss"].Figure.Set("die", loop: false),
        ["king_boss_view"] = npc => npc.king_boss_view(),
        ["npc_boss_king_hide"] = npc => npc.npc_boss_king_hide(),
        ["boss_king_2_idle"] = npc => npc.stand_before_hero("boss_king_2"),
        ["boss_king_2_hide"] = npc => npc.Run(npc.fade(npc.actors["boss_king_2"], npc.wait_ani_time, fading, gone: true)),
        ["ares_hide_corou_start"] = npc => npc.Run(npc.ares_hide_corou()),
        ["wolf_die"] = npc => npc.wolf_die(),
        ["wolf_obj_hide"] = npc => npc.Run(npc.fade(npc.actors["wolf"], npc.wait_01, fading)),
    };

    public void wolf_die() => actors["wolf"].Figure.Set("die", loop: false);

    public void npc_boss_king_hide() => actors["king_boss"].Node.Active = false;

    /// <summary>The smith was the demon king all along.</summary>
    public void king_boss_view()
    {
        var king = actors["king_boss"].Figure;
        actors["king_boss"].Fades++;
        king.Alpha = 1;
        king.Set("idle", loop: true);
        actors["blacksmith"].Node.Active = false;
    }

    private void npc_blacksmith_ani_work()
    {
        sound_script.instance.blacksmith_play();
        var smith = actors["blacksmith"].Figure;
        smith.Set("blacksmith_work", loop: false);
        smith.Queue("idle", loop: true);
    }

    private void npc_friend_2_face()
    {
        sound_script.instance.equip_play(1);
        actors["elisha"].Figure.Set("g_idle", loop: true);
    }

    private void stand_before_hero(string who)
    {
        var actor = actors[who];
        actor.Node.X = player_obj.X + meeting_place;
        actor.Node.Z = depth_of(actor.Role.Depth);
        actor.Figure.Set("idle", loop: true);
    }

    private void blacksmith_stand()
    {
        var smith = actors["blacksmith"];
        smith.Node.Active = true;
        smith.Face(Side.Left);
        smith.Figure.Skin = "blacksmith_1";
        smith.Figure.ToSetupPose();
        stand_before_hero("blacksmith");
    }

    // Each strength stays for a tick. Of two at once the newer one holds: a hasty player doesn't lose the king.
    private IEnumerator fade(Actor actor, Wait tick, int[] tenths, bool gone = false)
    {
        int turn = ++actor.Fades;
        foreach (int strength in tenths)
        {
            actor.Figure.Alpha = strength / 10f;
            yield return tick;
            if (turn != actor.Fades) yield break;
        }
        if (gone) actor.Node.Active = false;
    }

    private void npc_blacksmith_overlab_show()
    {
        blacksmith_stand();
        overlab("blacksmith", "king_boss");
    }

    // One becomes the other.
    private void overlab(string shown, string hidden)
    {
        Run(fade(actors[shown], wait_overlab, rising));
        Run(fade(actors[hidden], wait_overlab, [10, .. fading]));
    }

    // He comes and goes like a breath until the story lets him rest. He speaks all the while, so something of him stays.
    private IEnumerator npc_blacksmith_ghost_corou()
    {
        blacksmith_ghost_bool = true;
        blacksmith_stand();
        var smith = actors["blacksmith"];
        int[] pulse = [.. rising.Concat([10, .. fading]).Select(strength => Math.Max(strength, 3))];
        while (blacksmith_ghost_bool)
        {
            yield return wait_01;
            yield return fade(smith, wait_01, pulse);
        }
        yield return wait_01;
        Run(fade(smith, wait_01, [10, .. fading], gone: true));
    }

    // A seizure: he falls, rises and trembles where he stands.
    private IEnumerator npc_king_boss_bounce_corou()
    {
        var king = actors["king_boss"];
        king.Figure.Set("die", loop: true);
        king.Figure.Queue("idle", loop: true);
        foreach (float way in (float[])[-15, 30, -30, 30, -30, 15, -15, 15])
        {
            king.Node.X += way;
            king.Node.Z = depth_of(king.Role.Depth);
            for (int tick = 0; tick < 3; tick++) yield return wait_ani_time;
        }
    }

    // He shows for a moment, and is gone.
    private void king_boss_overlab()
    {
        var king = actors["king_boss"];
        king.Node.Active = true;
        king.Face(Side.Left);
        king.Node.X = player_obj.X + meeting_place;
        king.Node.Z = depth_of(king.Role.Depth);
        Run(fade(king, wait_ani_time, [.. rising, 10, 10, .. fading]));
    }

    // Slowly; but not into the next stage, if the party goes on.
    private IEnumerator ares_hide_corou()
    {
        var ares = actors["ares"].Figure;
        for (; ares.Alpha >= 0.03f; ares.Alpha -= player_act.player_go_right_bool ? bg_repeat_script.FadeStep : 0.01f) yield return wait_ani_time;
        ares.Alpha = 0;
    }
}
