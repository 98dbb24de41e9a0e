namespace AshenBloom.Game;

/// <summary>The title screen.</summary>
public sealed partial class title_script : Single<title_script>
{
    public void loadgame() { }
    public void Quit() { }
    public void open_privacy() { }
}
