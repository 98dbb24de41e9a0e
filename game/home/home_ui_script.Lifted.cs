namespace AshenBloom.Game;

// Panels on whose upper edge the real figures stand. These stay in the world, where a dark veil hides the village behind
// them; a panel names the scenery they stand in, an object of a "lifted-….scene.xml", and puts its figures at lifted_height.
public sealed partial class home_ui_script
{
    /// <summary>Where feet stand on a panel's edge, and the depth that is nearer than the veil.</summary>
    public const float lifted_height = 305, lifted_depth = -9;

    private const float veil_speed = 9;

    [Node] private Node bg_black_bg_state_pop, lifted_floor;
    [Node] private Cover lifted_veil;

    // What hangs over the upper half of the village
    [Node] private Node state_area, option_btn, top_x2_obj, top_auto_speed_obj, village_side;

    // Flies on the screen, before the veil that lies in the world
    [Node] private Node damage_numbers;

    private void lift(Panel row)
    {
        lifted_veil.Alpha = 0;
        scenery_show(home_ui_close ? "" : row.Lifted);
        bg_black_bg_state_pop.X = player.player_obj.X;
        bg_black_bg_state_pop.Active = true;
    }

    private void scenery_show(string name)
    {
        foreach (var scenery in lifted_floor.Parent!.Children) scenery.Active = name != "" && (scenery == lifted_floor || scenery.Name == name);
    }

    // A panel may also be closed by what it begins.
    private void veil_follow()
    {
        bool open = false, lifted = false;
        foreach (var row in panels)
            if (object_of(row) is { Active: true })
            {
                open = true;
                lifted |= row.Lifted != "";
            }
        bg_black_bg_state_pop.Active &= lifted;
        lifted_veil.Alpha = MathF.Min(1, lifted_veil.Alpha + veil_speed * Time.RealDelta);
        damage_numbers.Alpha = lifted ? 0 : 1;
        state_area.Alpha = option_btn.Alpha = village_side.Alpha = open ? 0 : 1;
        top_x2_obj.Alpha = top_auto_speed_obj.Alpha = open || event_script.instance.event_pop_obj.Active ? 0 : 1;
    }
}
