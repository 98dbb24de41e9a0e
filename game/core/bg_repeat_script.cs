using System.Collections;

namespace AshenBloom.Game;

/// <summary>The endless background of the battle.</summary>
public sealed partial class bg_repeat_script : Single<bg_repeat_script>
{
    /// <summary>The background set last asked for.</summary>
    public static int bg_name;

    public void bg_set() { }
    public IEnumerator bg_change(int num) { yield break; }
    public IEnumerator bg_on() { yield break; }
    public void bg_dark() { }
    public void bg_reset_position() { }
}
