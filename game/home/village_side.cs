using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>Slides its buttons out of the way while the party is on the road, or somebody speaks.</summary>
public sealed class village_side : Component
{
    private const float away = -170, speed = 5;

    private Button[] buttons = [];

    private static bool away_now => home_ui_script.home_ui_close || player_act.instance.event_pop_obj.Active;

    protected override void Start() => buttons = [.. Node.Children.Select(n => n.Get<Button>()).OfType<Button>()];

    protected override void Frame()
    {
        foreach (var button in buttons) button.Interactable = !away_now;
    }

    protected override void Step() => Node.X += ((away_now ? away : 0) - Node.X) * speed * Clock.StepLength;
}
