using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Game;

// What makes a blow felt: the struck one lights up and gives way, and the slain one is thrown off while the next one comes.
public sealed partial class monster_script
{
    private const float light_time = 0.07f, death_time = 0.8f, death_pulse = 0.27f, death_shake = 14, push = 26, push_speed = 14, boss_fade_speed = 1.6f;
    private const float least_light = 0.2f, full_light_after = 0.6f;
    private const float gravity = 4200, spin = 600, flight_time = 0.6f, fade_from = 0.4f, middle = 60;

    [Node] private FigureView[] fallen = new FigureView[5];

    private readonly (Vector2 At, Vector2 Speed, float Age)[] falls = new (Vector2, Vector2, float)[5];
    private FigureView? struck;
    private float struck_age, struck_light;
    private bool dying;
    private int last_fallen;

    private void hurt_start(bool last = false)
    {
        // Under a hail of blows it only glimmers, and stays to be seen.
        struck_light = struck == null ? 1 : MathF.Max(least_light, struck_age / full_light_after);
        if (struck != null && struck != Body) hurt_end();
        (struck, struck_age, dying) = (Body, 0, last);
    }

    private void hurt_frame()
    {
        if (struck != null)
        {
            struck.Node.X = stand + (dying ? tremble() : push * MathF.Exp(-push_speed * struck_age) * (BossHere ? 0.5f : 1));
            struck.Flash = dying ? light(struck_age % death_pulse) : light(struck_age, struck_light);
            // On the player's clock: nobody stays white while time stands.
            struck_age += Time.RealDelta;
            if (struck_age > (dying ? death_time : 0.4f)) hurt_end();
        }
        // A fallen boss stays behind when the party goes on.
        if (battle_ui_script.hp_monster_now > 0) boss_set_obj.Alpha = 1;
        else if (player_act.player_go_right_bool) boss_set_obj.Alpha = MathF.Max(0, boss_set_obj.Alpha - boss_fade_speed * Time.Delta);
        for (int i = 1; i < fallen.Length; i++)
            if (fallen[i].Node.Active) fall(fallen[i], ref falls[i], Time.Delta);
    }

    // A boss shakes and glows before it falls.
    private float tremble() => death_shake * (1 - struck_age / death_time) * MathF.Sin(struck_age * 95);

    private void hurt_end()
    {
        struck!.Node.X = stand;
        struck.Flash = SKColors.Black;
        struck = null;
    }

    // Where the struck figure stands in its holder
    private float stand => struck == boss_devil_skeleton_ani ? devil_stand : 0;

    /// <summary>The road begins again; what flies goes with it.</summary>
    public void falls_shift(float way)
    {
        foreach (ref var fall in falls.AsSpan()) fall.At.X -= way;
    }

    private static SKColor light(float age, float most = 1)
    {
        // In few steps: every shade is a filter of its own.
        byte white = (byte)(MathF.Ceiling(Math.Clamp(1 - age / light_time, 0, 1) * MathF.Min(1, most) * 8) * 25);
        return new SKColor(white, white, white);
    }

    /// <summary>Leaves the slain monster's body behind, flying off, before the next one takes its place.</summary>
    public void monster_fall()
    {
        if (!monster_set_1_obj.Shown) return;
        last_fallen = last_fallen % (fallen.Length - 1) + 1;
        var (body, from) = (fallen[last_fallen], Body);
        body.Become(from.Figure, from.Skin);
        body.Set(Ways.Die, loop: false);
        var place = from.Node.WorldPlace;
        body.Node.Place = place with { Z = 0.1f };
        (body.Node.Turn, body.Node.Active) = (0, true);
        falls[last_fallen] = (new(place.X, place.Y + middle), new(Random.Real(1250, 1550), Random.Real(1150, 1400)), 0);
        fall(body, ref falls[last_fallen], 0);
    }

    private static void fall(FigureView body, ref (Vector2 At, Vector2 Speed, float Age) way, float time)
    {
        way.Age += time;
        if (way.Age > flight_time)
        {
            body.Node.Active = false;
            return;
        }
        way.Speed.Y -= gravity * time;
        way.At += way.Speed * time;
        // It tumbles around its middle, while a figure's place is at its feet.
        body.Node.Turn = -spin * way.Age;
        var (sin, cos) = MathF.SinCos(body.Node.Turn * MathF.PI / 180);
        body.Node.Place = new(way.At.X + middle * sin, way.At.Y - middle * cos, body.Node.Z);
        body.Flash = light(way.Age);
        body.Alpha = Math.Clamp((flight_time - way.Age) / (flight_time - fade_from), 0, 1);
    }
}
