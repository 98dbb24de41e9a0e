namespace AshenBloom.Game;

/// <summary>The forge.</summary>
public sealed partial class blacksmith_script : Single<blacksmith_script>
{
    public void blacksmith_make_end() { }
    public void blacksmith_make_iron_click() { }
}
