/*
 * Draws each active pickup from its node's place, its throw time and its speed, and changes none
 * of them. The outer Draw applies the camera's transform and walks the pools under drops_obj, one
 * for each currency; the inner Draw adds a shadow or a streak, then the picture and now and then a
 * glint, with Put placing the single pictures. Places are in world units with y upwards, so y is
 * negated on its way to the canvas.
 */
using SkiaSharp;

namespace AshenBloom.Game;

/// <summary>Draws all pickups above the fight and its display, so that they can fly into the counters.</summary>
public sealed class drops_view : Visual
{
    private const float size = 50, born_time = 0.12f, coin_thickness = 0.13f, spin_speed = 9, wobble = 14;
    private const float road = -6, shadow_width = 40, shadow_height = 9, shadow_reach = 420;
    private const float streak_time = 0.018f, streak_from_speed = 500;
    /// <summary>
    /// Copies are drawn from the farthest to the nearest: the fourth lies 0.072 seconds of flight
    /// behind at 0.44 of the size and 0.06 opacity, the first at 0.86 and 0.27.
    /// </summary>
    private const int streak_length = 4;
    private const float glint_every = 0.7f, glint_time = 0.28f, glint_size = 46;

    private static readonly SKColor coin_edge = new(150, 92, 50);
    private static readonly SKPaint shadow = new() { Color = new(32, 21, 40, 46), IsAntialias = true };
    private static readonly string[] pictures = ["icons/currency-gold", "icons/currency-iron", "icons/currency-key", "icons/currency-gem", "icons/currency-red-gem"];
    private static readonly string[] glints = ["effects/specks/star"];

    [Node] private Node drops_obj;

    private readonly PictureSheet sheet = PictureSheet.Of(pictures), glint = PictureSheet.Of(glints);

    protected override void Draw(SKCanvas canvas, in Brush brush)
    {
        var player = player_act.instance;
        float scale = player.main_camera.PixelsPerUnit;
        var eye = player.camera_obj.ShownPlace;
        canvas.Save();
        canvas.Scale(scale);
        canvas.Translate(-eye.X, eye.Y);
        float pixels = brush.PixelScale * size / 64;
        // The same index picks picture and pool, so the children of drops_obj must stand in the
        // order of pictures.
        for (int kind = 0; kind < pictures.Length; kind++)
        {
            var pool = drops_obj.Children[kind].Children;
            // An inactive pickup keeps its index, so the spin and glint of the others don't jump
            // when it vanishes.
            for (int i = 0; i < pool.Count; i++)
                if (pool[i].Active) Draw(canvas, pixels, kind, i, pool[i].Get<pickup>()!);
        }
        canvas.Restore();
    }

    private void Draw(SKCanvas canvas, float pixels, int kind, int num, pickup drop)
    {
        var at = drop.Node.ShownPlace;
        float age = (float)(Time.Now - drop.Thrown);
        bool pulled = Time.Now >= drop.Pulled;
        var speed = drop.Velocity;

        if (!pulled)
        {
            // Full size at road height, half at y 204, nothing from y 414 upwards.
            float near = MathF.Max(0, 1 - (at.Y - road) / shadow_reach);
            canvas.DrawOval(at.X, -road, shadow_width / 2 * near, shadow_height / 2 * near, shadow);
        }
        else if (speed.Length() > streak_from_speed)
            for (int back = streak_length; back > 0; back--)
                Put(canvas, pixels, pictures[kind], at.X - speed.X * streak_time * back, at.Y - speed.Y * streak_time * back, 1 - 0.14f * back, 1, 0, 0.34f - 0.07f * back, SKColors.White);

        float born = MathF.Min(1, age / born_time), turn = num * 1.7f + age * spin_speed;
        if (kind == 0)
        {
            // A coin shows its edge as it turns.
            float face = MathF.Cos(turn), flat = MathF.Max(0.16f, MathF.Abs(face)), edge = coin_thickness * size * MathF.Sin(turn) * MathF.Sign(face);
            // The dark copy goes first and peeps out at one side by up to 6.5 units; the sign of
            // face swaps that side once the coin shows its back.
            Put(canvas, pixels, pictures[0], at.X - edge / 2, at.Y, born, flat, 0, 1, coin_edge);
            Put(canvas, pixels, pictures[0], at.X + edge / 2, at.Y, born, flat, 0, 1, SKColors.White);
        }
        else Put(canvas, pixels, pictures[kind], at.X, at.Y, born, 1, wobble * MathF.Sin(turn * 0.6f), 1, SKColors.White);

        // The remainder is taken before the division, so shine runs from 0 to 2.5 and the glint
        // shows for 0.28 of every 0.7 seconds.
        float shine = (age + num * 0.37f) % glint_every / glint_time;
        if (shine >= 1) return;
        float large = MathF.Sin(shine * MathF.PI) * glint_size / Pictures.Size(glints[0]).Width;
        canvas.Save();
        canvas.Translate(at.X + 9, -at.Y - 9);
        canvas.RotateDegrees(shine * 90);
        canvas.Scale(large);
        glint.Draw(canvas, glints[0], pixels * large, 1, SKColors.White);
        canvas.Restore();
    }

    private void Put(SKCanvas canvas, float pixels, string picture, float x, float y, float large, float flat, float turn, float alpha, SKColor tint)
    {
        float scale = size / Pictures.Size(picture).Width * large;
        canvas.Save();
        canvas.Translate(x, -y);
        if (turn != 0) canvas.RotateDegrees(turn);
        canvas.Scale(scale * flat, scale);
        sheet.Draw(canvas, picture, pixels, alpha, tint);
        canvas.Restore();
    }
}
