namespace AshenBloom.Game;

/// <summary>The forge.</summary>
public sealed partial class blacksmith_script : Single<blacksmith_script>
{
    /// <summary>The sword whose remains were found last, which are marked as new.</summary>
    public static int new_sword_get_num;

    public void blacksmith_make_end() { }
    public void blacksmith_make_iron_click() { }
}
