namespace AshenBloom.Game;

/// <summary>Leads from a deleted game to the title of the new one.</summary>
public sealed class reload_script : Component
{
    protected override void Start() => Run(Lead());

    private IEnumerator Lead()
    {
        yield return new Wait(0.8f);
        World.LoadScene("load");
    }
}
