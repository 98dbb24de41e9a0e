/*
 * Drives the white cover, the red aura and the glowing bomb with coroutines that change an alpha
 * or a picture and then wait. The loops end by shared state: the aura's when its flag is cleared,
 * the bomb's when its alpha is 0, which bomb_effect_end_corou brings about. Frame also reads the
 * aura's alpha, to keep it on its friend while it shows.
 */
namespace AshenBloom.Game;

// Flashes of the whole screen, the red aura and the bomb.
public sealed partial class effect_script
{
    private const float faint = 0.07f, dazzling_from = 0.4f, dazzling = 0.8f, flash_step = 0.05f;
    private const float aura_height = 125, bomb_ahead = 300, bomb_size = 2.35f;

    private static readonly Wait wait_dazzled = new(0.1f);

    [Node] private Cover bg_white_obj;
    [Node] private Flipbook red_effect, bomb_effect;

    /// <summary>Pictures shown last; the next aura or bomb goes on from there.</summary>
    private int red_effect_int, bomb_ani_count;

    /// <summary>A faint flash.</summary>
    public void bg_white_on_void() => Run(bg_white_on());

    /// <summary>A dazzling flash.</summary>
    public void bg_white_on_void_2() => Run(bg_white_on_2());

    public void bg_white_on_big()
    {
        sound_script.instance.level_up_play();
        Run(bg_white_on_2());
    }

    // Flashes that run side by side write on the same white; the last one shows.
    private IEnumerator bg_white_on()
    {
        white_begin(faint);
        yield return wait_003;
        yield return wait_003;
        bg_white_obj.Alpha = 0;
    }

    private IEnumerator bg_white_on_2()
    {
        // Rounded, because the float division may come out just under 8 and a plain cast would
        // then lose a step.
        int steps = (int)MathF.Round((dazzling - dazzling_from) / flash_step);
        white_begin(dazzling_from);
        for (int i = 0; i < steps; i++)
        {
            yield return wait_0015;
            bg_white_obj.Alpha = dazzling_from + (i + 1) * flash_step;
        }
        yield return wait_dazzled;
        // Falls from 0.75 to 0.05 in 15 steps. Stopping at half a step keeps float drift from
        // dropping the last one or adding one near 0.
        for (float alpha = dazzling - flash_step; alpha > flash_step / 2; alpha -= flash_step)
        {
            bg_white_obj.Alpha = alpha;
            yield return wait_0015;
        }
        bg_white_obj.Alpha = 0;
    }

    private void white_begin(float alpha)
    {
        bg_white_obj.Node.WorldX = player.camera_obj.X;
        bg_white_obj.Alpha = alpha;
    }

    /// <summary>Kundu burns with rage until the flag is cleared.</summary>
    public void friend_5_red_effect_start()
    {
        // Set before the coroutine runs, as its loop tests the flag first.
        friend_5_red_effect_bool = true;
        red_effect.Alpha = 1;
        Run(friend_5_red_effect_start_corou());
    }

    private IEnumerator friend_5_red_effect_start_corou()
    {
        while (friend_5_red_effect_bool)
        {
            // Math.Max guards the remainder against a count of 0; with 5 pictures, 4 is followed
            // by 0.
            red_effect.Held = red_effect_int = (red_effect_int + 1) % Math.Max(1, red_effect.Count);
            yield return wait_003;
        }
        red_effect.Alpha = 0;
    }

    /// <summary>A bomb begins to glow.</summary>
    public void bomb_effect_start()
    {
        bomb_effect.Node.Scale = new(bomb_size);
        place(bomb_effect, bomb_ahead);
        bomb_effect.Held = bomb_ani_count;
        // Anything but 0, or the picture loop would take the bomb for ended.
        bomb_effect.Alpha = 0.1f;
        Run(bomb_effect_a_plus_corou());
        Run(bomb_effect_start_corou());
    }

    private IEnumerator bomb_effect_a_plus_corou()
    {
        for (int tenths = 2; tenths <= 10; tenths++)
        {
            yield return wait_003;
            bomb_effect.Alpha = tenths / 10f;
        }
    }

    private IEnumerator bomb_effect_start_corou()
    {
        yield return wait_003;
        while (bomb_effect.Alpha != 0)
        {
            bomb_ani_count = (bomb_ani_count + 1) % Math.Max(1, bomb_effect.Count);
            // A faint flash marks each return to the first picture: with 12 pictures at 0.06 s
            // each, about every 0.72 s.
            if (bomb_ani_count == 0) bg_white_on_void();
            bomb_effect.Held = bomb_ani_count;
            yield return wait_003;
            yield return wait_003;
        }
    }
}
