using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>Slides its buttons out of the way while the party is on the road.</summary>
public sealed class village_side : Component
{
    private const float away = -170, speed = 5;

    protected override void Step() => Node.X += ((home_ui_script.home_ui_close ? away : 0) - Node.X) * speed * Clock.StepLength;
}
