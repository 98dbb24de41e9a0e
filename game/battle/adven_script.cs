using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>The runner's course and display.</summary>
public sealed partial class adven_script : Single<adven_script>
{
    public void adven_start() { }
    public void trap_random_show() { }
    public void adven_end() { }
    public void adven_trap_hide() { }
}

/// <summary>Tells whether the hero stands on the ground and may jump.</summary>
public sealed partial class adven_ground_chk : Component;
