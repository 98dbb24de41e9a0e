using System.Numerics;
using AshenBloom.Engine;
using SkiaSharp;

namespace AshenBloom.Game;

// What makes a blow felt: the struck one lights up and gives way, and the slain one is thrown off while the next one comes.
public sealed partial class monster_script
{
    private const float light_time = 0.1f, push = 26, push_speed = 14;
    private const float gravity = 3400, spin = 420, lie_time = 0.55f, fade_from = 0.25f;

    [Node] private FigureView[] fallen = new FigureView[5];

    private readonly (Vector2 Speed, float Age)[] falls = new (Vector2, float)[5];
    private FigureView? struck;
    private float struck_age;
    private int last_fallen;

    private void hurt_start()
    {
        if (struck != null && struck != Body) hurt_end();
        (struck, struck_age) = (Body, 0);
    }

    private void hurt_frame()
    {
        if (struck != null)
        {
            struck.Node.X = push * MathF.Exp(-push_speed * struck_age) * (BossHere ? 0.5f : 1);
            struck.Flash = light(struck_age);
            struck_age += Time.Delta;
            if (struck_age > 0.4f) hurt_end();
        }
        for (int i = 1; i < fallen.Length; i++)
            if (fallen[i].Node.Active) fall(fallen[i], ref falls[i]);
    }

    private void hurt_end()
    {
        struck!.Node.X = 0;
        struck.Flash = SKColors.Black;
        struck = null;
    }

    private static SKColor light(float age)
    {
        // In few steps: every shade is a filter of its own.
        byte white = (byte)(MathF.Ceiling(Math.Clamp(1 - age / light_time, 0, 1) * 4) * 50);
        return new SKColor(white, white, white);
    }

    /// <summary>Leaves the slain monster's body behind, flying, before its place is taken.</summary>
    public void monster_fall()
    {
        if (!monster_set_1_obj.Shown) return;
        last_fallen = last_fallen % (fallen.Length - 1) + 1;
        var (body, from) = (fallen[last_fallen], Body);
        (body.Figure, body.Skin) = (from.Figure, from.Skin);
        body.Set(Ways.Die, loop: false);
        body.Node.WorldPlace = from.Node.WorldPlace with { Z = 0.1f };
        (body.Node.Turn, body.Node.Active, body.Alpha) = (0, true, 1);
        falls[last_fallen] = (new(Random.Real(620, 820), Random.Real(700, 950)), 0);
    }

    private void fall(FigureView body, ref (Vector2 Speed, float Age) way)
    {
        float time = Time.Delta;
        way.Age += time;
        if (way.Age > lie_time)
        {
            body.Node.Active = false;
            return;
        }
        way.Speed.Y -= gravity * time;
        body.Node.Place += new Vector3(way.Speed.X * time, way.Speed.Y * time, 0);
        body.Node.Turn -= spin * time;
        body.Flash = light(way.Age - 0.03f);
        body.Alpha = Math.Clamp((lie_time - way.Age) / (lie_time - fade_from), 0, 1);
    }
}
