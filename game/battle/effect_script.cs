namespace AshenBloom.Game;

/// <summary>Everything that flashes, slashes and sprays. Each call places an effect, starts it and returns.</summary>
public sealed partial class effect_script : Single<effect_script>
{
    /// <summary>The fever banner is in.</summary>
    public static bool fever_bool;

    /// <summary>The red aura runs.</summary>
    public static bool friend_5_red_effect_bool;

    public void effect_show_first() { }
}
