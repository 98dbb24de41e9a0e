namespace AshenBloom.Game;

/// <summary>The player's account and the copy of the save.</summary>
public sealed partial class taptap_manager : Single<taptap_manager>
{
    public void test_vip() { }
}
