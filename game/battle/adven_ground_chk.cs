namespace AshenBloom.Game;

/// <summary>
/// Carries the hero through his jumps, and tells when he stands on the ground and may jump again.
/// He moves once a frame, like everything that follows him, so that nothing trembles against him.
/// </summary>
public sealed partial class adven_ground_chk : Component
{
    // A jump takes 0.7 s from road to road.
    private const float road = -6, pull = 2 * player_act.jump_up / 0.7f;

    // The ground is felt a little before the feet reach it, and takes the tap that comes too early.
    private const float felt_from = 60;

    private float up;
    private bool flying;

    public void Jump(float speed) => (up, flying) = (speed, true);

    /// <summary>Back on the road, at once.</summary>
    public void Land() => (up, flying, Node.Y) = (0, false, road);

    protected override void Frame()
    {
        if (player_act.battle_ready != player_act.runner_phase) return;
        float time = Time.Delta, from = Node.Y;
        float to = from + up * time - pull * time * time / 2;
        float ground = adven_script.instance.ground_below(Node.X, from, MathF.Min(from, to), road);
        if (flying && player_act.adven_bool) Node.X += player_act.jump_forward * time;

        if (up <= 0 && to <= ground) (up, flying, Node.Y) = (0, false, ground);
        else
        {
            flying = true;
            up -= pull * time;
            Node.Y = to;
        }
        if (player_act.adven_bool && up <= 0 && Node.Y - ground < felt_from) player_act.jump_ready = true;
    }
}
