namespace AshenBloom.Game;

/// <summary>Slides its buttons out of the way while the party is on the road.</summary>
public sealed class village_side : Component
{
    private const float away = -170, speed = 5;

    private Button[] buttons = [];

    protected override void Start() => buttons = [.. Node.Children.Select(n => n.Get<Button>()).OfType<Button>()];

    protected override void Frame()
    {
        foreach (var button in buttons) button.Interactable = !home_ui_script.home_ui_close;
    }

    protected override void Step() => Node.X += ((home_ui_script.home_ui_close ? away : 0) - Node.X) * speed * Clock.StepLength;
}
