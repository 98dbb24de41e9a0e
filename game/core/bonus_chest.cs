namespace AshenBloom.Game;

/// <summary>The chest in the bonus panel: it shakes, bursts open, and then shows what was in it.</summary>
public sealed class bonus_chest : Component
{
    private const float opens_after = 0.55f, settle_time = 0.4f, amounts_time = 0.18f;
    private const float shake_turn = 8, shakes = 4, burst_size = 0.35f;

    [Node] private Picture bonus_chest_picture, bonus_chest_rays;
    [Node] private Particles bonus_chest_burst;
    [Node] private Node bonus_amounts;

    private double began = double.NegativeInfinity;
    private int closed;

    /// <summary>1 the wooden chest, 2 the golden one.</summary>
    public void Open(int num)
    {
        bonus_chest_picture.Index = closed = num == 1 ? 0 : 2;
        began = Time.Real;
        Frame();
    }

    // In real time, as the game may stand still behind the panel.
    protected override void Frame()
    {
        float age = (float)Math.Min(1000, Time.Real - began), open = age - opens_after;
        if (open >= 0 && bonus_chest_picture.Index == closed)
        {
            bonus_chest_picture.Index = closed + 1;
            bonus_chest_burst.Play();
            sound_script.instance.reward_play();
        }
        var chest = bonus_chest_picture.Node;
        chest.Turn = open < 0 ? shake_turn * age / opens_after * MathF.Sin(age / opens_after * shakes * MathF.Tau) : 0;
        float burst = open < 0 ? 0 : MathF.Max(0, 1 - open / settle_time), flat = -burst_size * burst * MathF.Cos((1 - burst) * MathF.Tau);
        chest.Scale = new(1 + flat * 0.6f, 1 - flat);
        bonus_chest_rays.Alpha = Math.Clamp(open / amounts_time, 0, 1);
        bonus_chest_rays.Node.Turn = (float)(Time.Real * 20 % 360);
        bonus_amounts.Scale = new(Math.Clamp(open / amounts_time, 0, 1));
    }
}
