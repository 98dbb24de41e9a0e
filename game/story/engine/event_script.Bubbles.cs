using System.Numerics;

namespace AshenBloom.Game;

// Where the speech bubbles hang: over the speaker, as near to their usual places as they can without hiding a face.
public sealed partial class event_script
{
    private const float left_x = -130, right_x = 130, centre_x = -30, low = 250, high = 320;
    private const float bubble_reach = 216, most_aside = 136, over_head = 40, highest = 626, tail_reach = 160, bubble_speed = 9;

    // Places are tried this far apart. Each pixel aside costs 1; dearer are height, a tail that doesn't reach its speaker, a covered pet, and any other face.
    private const float trial = 8, height_matters = 3, tail_matters = 4, pet_matters = 250, face_matters = 2000;

    private readonly List<Head> heads = [];
    private Vector2 left_usual = new(left_x, low), right_usual = new(right_x, low);

    public void pop_left_pos_x_center() => left_usual.X = centre_x;
    public void pop_left_up() => left_usual.Y = high;
    public void pop_left_down() => left_usual.Y = low;
    public void pop_right_up() => right_usual.Y = high;
    public void pop_right_down() => right_usual.Y = low;

    /// <param name="way">How much of the way they go: who begins to speak has his bubble at once, and it follows when somebody comes.</param>
    private void bubbles_place(float way)
    {
        bubble_place(event_pop_left, event_tail_left, left_usual, way);
        bubble_place(event_pop_right, event_tail_right, right_usual, way);
    }

    private void bubble_place(Node panel, Node tail, Vector2 usual, float way)
    {
        if (!panel.Active) return;
        var speaks = Speaker;
        var place = prologue_height is { } height ? usual with { Y = height } : free_place(usual, panel, speaks?.Head);
        (panel.X, panel.Y) = (float.Lerp(panel.X, place.X, way), float.Lerp(panel.Y, place.Y, way));
        // It points at who speaks, wherever he stands.
        if (speaks is { Node.Shown: true }) tail.X = Math.Clamp(World.OnCanvas(speaks.Node).X - panel.X, -tail_reach, tail_reach);
    }

    private Vector2 free_place(Vector2 usual, Node panel, Head? speaks)
    {
        npc_script.instance.HeadsSeen(heads);
        float top = panel.Find("name_tag")!.Y + tag_above, lowest = MathF.Max(usual.Y, speaks?.Top + over_head ?? 0), least = float.MaxValue;
        var found = new Vector2(usual.X, MathF.Min(lowest, highest - top));
        for (float y = found.Y; y <= highest - top && height_matters * (y - lowest) < least; y += trial)
            for (float x = -most_aside; x <= most_aside; x += trial)
            {
                float cost = MathF.Abs(x - usual.X) + height_matters * (y - lowest);
                if (speaks is { } head) cost += tail_matters * MathF.Max(0, MathF.Abs(head.Middle.X - x) - tail_reach);
                if (cost < least) cost += covered(x, y + bubble_foot, y + top);
                if (cost < least) (least, found) = (cost, new(x, y));
            }
        return found;
    }

    private float covered(float x, float bottom, float top)
    {
        float cost = 0;
        foreach (var head in heads)
        {
            var way = new Vector2(MathF.Max(0, MathF.Abs(head.Middle.X - x) - bubble_reach), head.Middle.Y - Math.Clamp(head.Middle.Y, bottom, top));
            if (way.LengthSquared() < head.Radius * head.Radius) cost += head.OfPet ? pet_matters : face_matters;
        }
        return cost;
    }
}
