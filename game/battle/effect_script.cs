using System.Numerics;

namespace AshenBloom.Game;

/// <summary>Everything that flashes, slashes and sprays. Each call places an effect, starts it and returns.</summary>
public sealed partial class effect_script : Single<effect_script>
{
    private const float unseen_height = 10000;

    /// <summary>The fever banner is in.</summary>
    public static bool fever_bool;

    /// <summary>The red aura runs.</summary>
    public static bool friend_5_red_effect_bool;

    private static readonly Wait wait_0015 = new(0.015f), wait_003 = new(0.03f);

    [Node] private Node effects;

    private static player_act player => player_act.instance;
    private static Node hero => player.player_obj;

    private static void place(Visual effect, float ahead) => effect.Node.WorldX = hero.X + ahead;

    private static void play(Flipbook effect, float ahead)
    {
        place(effect, ahead);
        effect.Play();
    }

    /// <summary>Has everything drawn once, unseen, so that the first blow of a fight comes as fast as the others.</summary>
    public void effect_show_first()
    {
        foreach (var effect in effects.Tree().Concat(hero.Tree()))
        {
            effect.Get<Flipbook>()?.Prepare();
            if (effect.Get<Particles>() is { Playing: false } burst) burst.PlayAt(hero.X, unseen_height);
        }
    }

    protected override void Frame()
    {
        fever_banner_move();
        slashes_follow();
        if (red_effect.Alpha > 0) red_effect.Node.WorldPlace = player.friend_obj[5].WorldPlace + new Vector3(0, aura_height, 0.001f);
    }
}
