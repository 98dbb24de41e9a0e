namespace AshenBloom.Game;

// Many numbers at once stay legible: the newest flies as it likes, older ones make way upwards, the oldest go early.
public sealed partial class damage_num_script
{
    private const int seen_at_once = 4;
    private const float line = 0.96f, highest = 440, make_way_speed = 45, go_speed = 14;

    // The newest first
    private readonly List<floating_number> heap = new(16);

    private void heap_add(floating_number number)
    {
        heap.Remove(number);
        heap.Insert(0, number);
    }

    protected override void Frame()
    {
        // The marks' light runs on with the hero.
        hit_effect_set.X = player_act.instance.player_obj.X;
        for (int i = heap.Count - 1; i >= 0; i--)
            if (!heap[i].Busy) heap.RemoveAt(i);

        for (int i = 1; i < heap.Count; i++)
        {
            var number = heap[i];
            float bottom = number.At.Y - number.Lift, lowest = bottom;
            for (int k = 0; k < i; k++)
            {
                var newer = heap[k];
                float apart = (number.Height + newer.Height) / 2 * line;
                if (MathF.Abs(number.At.X - newer.At.X) < (number.Width + newer.Width) / 2 && MathF.Abs(lowest - newer.At.Y) < apart)
                    lowest = newer.At.Y + apart;
            }
            float lift = MathF.Min(lowest, MathF.Max(bottom, highest)) - bottom;
            number.Lift += (lift - number.Lift) * MathF.Min(1, make_way_speed * Time.Delta);
            if (i >= seen_at_once) number.Share = MathF.Max(0, number.Share - go_speed * Time.Delta);
        }
    }
}
