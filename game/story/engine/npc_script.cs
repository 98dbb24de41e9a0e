namespace AshenBloom.Game;

/// <summary>The people of the village and the actors of the story.</summary>
public sealed partial class npc_script : Single<npc_script>
{
    public void npc_all_hide() { }
    public void npc_set_void() { }
    public void wolf_die() { }
    public void king_boss_view() { }
    public void npc_boss_king_hide() { }

    /// <summary>A companion walks off to the right and leaves the party.</summary>
    public void npc_friend_obj_go_right_and_hide(int num) { }
}
