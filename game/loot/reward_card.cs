/*
 * Moves a card with a picture and a title over the screen, and fades it when something else needs
 * the room. Show fills the card and FlyIn starts it; from then on Step moves the node in steps of
 * constant length, while Frame sets scale, rays and alpha. Both follow the public field way: in
 * this class only FlyIn changes it, to In, so a caller must set Out or Parked to send the card
 * off.
 */
using System.Numerics;

namespace AshenBloom.Game;

/// <summary>The card on which a thing just gained flies in, stands a while, and flies off.</summary>
public sealed class reward_card : Component
{
    public enum Way { Parked, In, Out }

    private const float begins_x = 70, begins_y = 170, stands_y = 400, leaves_y = 800, speed = 3;
    private const float appear_time = 0.3f, overshoot = 1.9f, fade_time = 0.25f, ray_speed = 24;

    private const float plate_least = 196, plate_margin = 56;

    private static readonly Vector2 parked_at = new(1000, 1000);

    private Node rays, body;
    private Picture picture;
    private Label text;
    private double shown;
    /// <summary>
    /// What was already on screen when the card flew in; Frame fades only for a story or title that
    /// began later.
    /// </summary>
    private bool told, named;

    public Way way;

    private static bool telling => player_act.instance.event_pop_obj.Shown;
    private static bool naming => text_script.instance.stage_shows;

    protected override void Wake()
    {
        (rays, body) = (Node.Find("card_rays")!, Node.Find("card_face")!);
        (picture, text) = (Node.Find("card_thing")!.Get<Picture>()!, Node.Find("card_title")!.Get<Label>()!);
        Step();
    }

    public void Show(string sprite, string? title)
    {
        (picture.Sprite, text.Text) = (sprite, title ?? "");
        var plate = text.Node.Parent!.Get<Picture>()!;
        // Measured after the new title is set: a text 100 wide gets the least plate, 196, one 200
        // wide gets 256.
        plate.Size = plate.Size with { X = MathF.Max(plate_least, text.Layout.Bounds.Width + plate_margin) };
    }

    public void FlyIn()
    {
        Node.Place = new(begins_x, begins_y, Node.Z);
        way = Way.In;
        (shown, told, named) = (Time.Now, telling, naming);
        Node.Alpha = 1;
        Frame();
    }

    protected override void Step()
    {
        const float t = speed * Clock.StepLength;
        switch (way)
        {
            // Each step covers the fraction t of the way that is left, so the card slows down
            // towards x 0 and stands_y.
            case Way.In: Node.Place = new(Node.X - Node.X * t, Node.Y + (stands_y - Node.Y) * t, Node.Z); break;
            case Way.Out: Node.Place = new(0, Node.Y + (leaves_y - Node.Y) * t, Node.Z); break;
            default:
                if (Node.X != parked_at.X || Node.Y != parked_at.Y) Node.Place = new(parked_at, Node.Z);
                break;
        }
    }

    protected override void Frame()
    {
        if (way == Way.Parked)
        {
            Node.Alpha = 0;
            return;
        }
        // A story or a stage's title that comes meanwhile has the screen for itself; but it may bring cards of its own.
        if ((telling && !told) || (naming && !named)) Node.Alpha = MathF.Max(0, Node.Alpha - Time.Delta / fade_time);
        body.Scale = new(Motion.Spring(MathF.Min(1, (float)(Time.Now - shown) / appear_time), overshoot));
        rays.Turn = -ray_speed * (float)(Time.Now - shown);
    }
}
