/*
 * Puts a suit on the hero and on the pictures of him. armor_use_click records the choice in
 * armor_now_num, then armor_equip_set reads it to dress him, mark the rows and store it. dress
 * changes looks alone, which lets the prologue show a suit that is neither worn nor stored.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// What the hero wears.
public sealed partial class armor_script
{
    private const int prologue_suit = 2;

    /// <summary>The hero's skins by suit; the first is what he always owned.</summary>
    public static readonly string[] skins =
    [
        "mdefault", "guard", "soldier", "viking", "suit", "duncan", "leather", "devil", "berserk", "assassin", "deathknight", "rabbit",
        "magician", "reddragon", "parrot", "engineer", "royal", "valkyrie", "paladin", "gladiator", "golden",
    ];

    [Node] private Picture player_face_Image, armor_now_main_Image;
    [Node] private FigureView[] mirror_hero = new FigureView[4];
    [Node] private FigureView signpost_hero;
    [Node] private Particles armor_use_burst;
    [Node] private Flipbook armor_use_effect;

    /// <summary>Dresses the hero in the suit that he wears now.</summary>
    public void armor_equip_set()
    {
        dress(armor_now_num);
        for (int suit = 0; suit <= last_suit; suit++)
        {
            armor_box[suit].Lit = suit == armor_now_num;
            armor_worn[suit].Active = suit == armor_now_num;
            armor_wear[suit].Active = suit != armor_now_num;
        }
        sword_script.instance.sword_now_set();
        World.Store.Set("ARMOR_NOW_NUM", armor_now_num);
    }

    /// <summary>The prologue shows the hero as he will be one day.</summary>
    public void armor_equip_first_set() => dress(prologue_suit);

    /// <summary>
    /// The suit must be an index of skins, 0 to 20; Start corrects a worn suit outside that range
    /// before it gets here.
    /// </summary>
    private void dress(int suit)
    {
        var hero = player_act.instance.player_skeleton_ani;
        hero.Skin = skins[suit];
        hero.ToSetupPose();
        player_face_Image.Sprite = armor_now_main_Image.Sprite = face(suit);
        signpost_hero.Skin = skins[suit];
        // Slot 0 of the mirrors is left out, here and wherever they are used.
        for (int i = 1; i < mirror_hero.Length; i++) mirror_hero[i].Skin = skins[suit];
    }

    /// <summary>The hero puts a suit on.</summary>
    public void armor_use_click(int num)
    {
        sound_script.instance.armor_use_play();
        armor_use_burst.Play();
        armor_use_effect.Play();
        // Any other number leaves the worn suit as it is, and the calls below merely dress him in
        // it again.
        if (num is >= 0 and <= last_suit)
        {
            armor_now_num = num;
            armor_box[num].Cell.New = false;
            // The idle is queued behind the cheer, so the figure does not stay in its last pose.
            mirror_hero[1].Set("cheer", false);
            mirror_hero[1].Queue("idle", true);
        }
        // Reads armor_now_num, so it must follow the assignment above.
        armor_equip_set();
        game_manager.instance.player_state_set();
        get_armor_num = 0;
    }
}
