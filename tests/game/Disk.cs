namespace AshenBloom.Game.Tests;

/// <summary>Remembers what stood on it after each writing.</summary>
internal sealed class Disk : PreferenceStore
{
    public readonly List<PreferenceStore> States = [];

    public override void Flush()
    {
        var state = new PreferenceStore();
        state.Import(Export());
        States.Add(state);
        base.Flush();
    }
}
