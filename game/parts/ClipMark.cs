namespace AshenBloom.Game;

/// <summary>The mark of what costs a clip. Who has the monthly card sees none, and nothing or the picture "free" in its place.</summary>
public sealed class ClipMark : Component
{
    private string clip, free = "";
    private Picture mark;

    protected override void Wake()
    {
        mark = Node.Get<Picture>()!;
        clip = mark.Sprite;
    }

    protected override void Frame() => mark.Sprite = game_manager.vip_days_30 == 1 ? free : clip;
}
