namespace AshenBloom.Game;

/// <summary>
/// The short clip that stands for a rewarded video: a walk past one of the village's places. It runs in real time,
/// pays at its end and may be closed before.
/// </summary>
public sealed class video_script : Component
{
    private const float length = 8, pan = 90, zoom = 0.12f;

    // The place that each clip praises, and the key of what it says
    private static readonly (string Place, string Text)[] clips =
    [
        ("village/forge", "clip.forge"), ("village/merchant-tent", "clip.merchant"), ("village/tailor", "clip.tailor"),
        ("village/shop", "clip.shop"), ("village/shrine", "clip.shrine"),
    ];

    [Node] private Picture video_place, video_time_bar;
    [Node] private Label video_title, video_line, video_time_text;
    [Node] private Node video_close_btn, video_done_btn;

    private float played = length;
    private int clip;

    /// <summary>The clip has run to its end.</summary>
    public event Action? Watched;

    /// <summary>The player is back in the game.</summary>
    public event Action? Closed;

    public void Play()
    {
        clip = (clip + 1) % clips.Length;
        (video_place.Sprite, video_title.Key) = clips[clip];
        video_line.Key = video_title.Key + ".text";
        played = 0;
        video_close_btn.Active = true;
        video_done_btn.Active = false;
        Node.Active = true;
        Show();
    }

    protected override void Frame()
    {
        if (played >= length) return;
        played += Time.RealDelta;
        Show();
        if (played < length) return;
        video_close_btn.Active = false;
        video_done_btn.Active = true;
        Watched?.Invoke();
    }

    private void Show()
    {
        float part = MathF.Min(1, played / length);
        video_place.Node.X = pan * (0.5f - part);
        video_place.Node.Scale = new(1 + zoom * part);
        video_title.Alpha = Math.Clamp(played * 2 - 1, 0, 1);
        video_line.Alpha = Math.Clamp(played * 2 - 4, 0, 1);
        video_time_bar.Fill = part;
        video_time_text.Text = part < 1 ? Plain.Text((int)MathF.Ceiling(length - played)) : "";
    }

    public void close()
    {
        played = length;
        Node.Active = false;
        Closed?.Invoke();
    }
}
