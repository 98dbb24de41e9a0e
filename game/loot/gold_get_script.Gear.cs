/*
 * Hands out suits, super artifacts, runner's artifacts and companion armour, and puts the gain on
 * the armour card. Owned suits and super artifacts are kept as letters in save strings, and a draw
 * picks evenly among the letters still missing there. suit_add, super_artifact_add and
 * runner_artifact_get write the gain and flush the store. Some methods also start the card's
 * coroutine, while others only fill the card and leave that to their caller, so check which before
 * adding a call.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Suits, artifacts and relics: what is gained is saved at once. Those whose story tells of them are only shown here;
// the end of their scene gives them.
public sealed partial class gold_get_script
{
    /// <summary>
    /// Only these letters can be drawn from a chest. Suit t is left out, as friend_armor_get gives
    /// it.
    /// </summary>
    private const string chest_suits = "hijklmnopqrs", chest_super_artifacts = "abcdeg";
    private const int first_runner_artifact = 27, runner_artifacts = 3, sweep_chance = 25;
    private const int transcendent_suit = 20, strengthening_artifact = 8, stranger_artifact = 13, stranger_pet = 4;

    private static readonly Wait friend_dresses = new(1);

    private void suit_show(int suit) => armor_card.Show(armor_script.face(suit), Texts.Find($"armour.{suit}"));

    /// <summary>
    /// A suit already owned isn't added twice, so giving it again does no harm to the save string.
    /// The flush comes before armor_get_set, so the gain is stored before anything is refreshed.
    /// </summary>
    private void suit_add(char letter)
    {
        armor_script.get_armor_num = Letter.Number(letter);
        if (!armor_save_string.Contains(letter)) armor_save_string += letter;
        World.Store.Flush();
        armor_script.instance.armor_get_set();
    }

    /// <summary>One of the suits that only chests hold, still missing.</summary>
    public void treasure_chest_open_armor_get()
    {
        string armor_dice_string = string.Concat(chest_suits.Where(letter => !armor_save_string.Contains(letter)));
        // With all twelve suits owned nothing is drawn, and the chest gives no card.
        if (armor_dice_string == "") return;
        char drawn = armor_dice_string[Random.Whole(0, armor_dice_string.Length)];
        World.Log.Write($"armor_dice: {drawn} of {armor_dice_string.Length}");
        armor_get(drawn);
        Run(get_fx_armor_corou());
    }

    /// <summary>Gives the suit of this letter, h to s.</summary>
    public void armor_get(char letter)
    {
        suit_show(Letter.Number(letter));
        suit_add(letter);
    }

    public void get_the_rabbit()
    {
        armor_get('k');
        Run(get_fx_armor_corou());
    }

    /// <summary>Golden armour for Robin (1) and Elisha (2), and the hero's best suit (3).</summary>
    public void friend_armor_get(int num)
    {
        Run(treasure_chest_open_gold_icon_get_corou());
        // The hero's suit goes into the save string; companions have a flag in friend_up_bool
        // instead, which boss_loot checks before it offers the armour again.
        if (num == 3)
        {
            suit_show(transcendent_suit);
            suit_add('t');
            new_home_armor_bool = true;
            player_act.instance.new_battle_home_show();
            return;
        }
        // The names follow the hero's best suit: 21 for the first companion, 22 for the second.
        armor_card.Show(num == 1 ? "faces/robin.man_new" : "faces/elisha.girl_new", Texts.Find($"armour.{transcendent_suit + num}"));
        friend_up_bool[num] = 1;
        World.Store.Flush();
        Run(friend_aromr_reset());
    }

    /// <summary>
    /// The flag is already stored when this starts; the wait only delays the new look, with its
    /// flash and sound, by a second.
    /// </summary>
    public IEnumerator friend_aromr_reset()
    {
        yield return friend_dresses;
        player_act.instance.friend_show_chk();
        effect_script.instance.bg_white_on_big();
        sound_script.instance.armor_use_play();
    }

    /// <summary>One of the super artifacts that any golden chest may hold, still missing.</summary>
    public void better_artifact_chest_open_get()
    {
        string missing = string.Concat(chest_super_artifacts.Where(letter => !better_artifact_script.treasure_save_string.Contains(letter)));
        if (missing == "") return;
        better_artifact_get(missing[Random.Whole(0, missing.Length)].ToString());
        Run(get_fx_armor_corou());
    }

    /// <summary>Gives the super artifact of this letter.</summary>
    public void better_artifact_get(string letter)
    {
        // An empty string has no first letter to read, so it gives nothing.
        if (letter == "") return;
        int num = Letter.Number(letter[0]);
        armor_card.Show(better_artifact_script.icon(num), Texts.Find($"super.{num}"));
        super_artifact_add(num);
        // Artifact 8, which the boss of stage 1200 leaves, also brings up the button for
        // strengthening swords.
        if (num == strengthening_artifact) sword_script.instance.sword_strengthen_btn.Active = true;
    }

    /// <summary>What the stranger of stage 1000 leaves behind.</summary>
    public void better_13_sin_get()
    {
        stranger_show();
        super_artifact_add(stranger_artifact);
    }

    /// <summary>
    /// Can be repeated without harm: the letter is added once, and Max lifts a missing artifact to
    /// level 1 but keeps a higher level.
    /// </summary>
    private void super_artifact_add(int num)
    {
        char letter = Letter.Of(num);
        if (!better_artifact_script.treasure_save_string.Contains(letter)) better_artifact_script.treasure_save_string += letter;
        better_artifact_level[num] = Math.Max(1, better_artifact_level[num]);
        better_artifact_script.get_treasure_num = num;
        World.Store.Flush();
    }

    private void stranger_show() => armor_card.Show(better_artifact_script.icon(stranger_artifact), Texts.Find("pet_sin_name"));

    /// <summary>
    /// Shares the stranger's card with better_13_sin_get, but gives pet 4 and not artifact 13.
    /// </summary>
    public void pet_sin_get()
    {
        stranger_show();
        pet_level[stranger_pet] = 1;
        World.Store.Flush();
    }

    /// <summary>Sweeping a dungeon sometimes finds one of the runner's artifacts.</summary>
    public void reward_artifact()
    {
        // Of the rolls 0 to 24, only 0, 1 and 2 find something, artifacts 27, 28 and 29: 3 in 25.
        // If the drawn one is already owned, nothing takes its place.
        int drawn = Random.Whole(0, sweep_chance);
        if (drawn < runner_artifacts) runner_artifact_get(first_runner_artifact + drawn);
    }

    /// <returns>False if the player has it.</returns>
    private bool runner_artifact_get(int num)
    {
        if (artifact_level[num] != 0) return false;
        // Counts from 1 here: artifact 28 is passed as 2, and adven_artifact_get turns it back
        // into 28.
        adven_artifact_get(num - first_runner_artifact + 1);
        treasure_script.treasure_save_string = Plain.Text(num - first_runner_artifact + 1) + treasure_script.treasure_save_string;
        artifact_level[num] = 1;
        treasure_script.get_treasure_num = num;
        World.Store.Flush();
        return true;
    }

    /// <summary>Shows artifact 27 to 29.</summary>
    public void adven_artifact_get(int num)
    {
        int artifact = first_runner_artifact + num - 1;
        Run(treasure_chest_open_gold_icon_get_corou());
        armor_card.Show(treasure_script.icon(artifact), Texts.Find($"artifact.{artifact}"));
    }

    /// <summary>
    /// These four save nothing. stage_reward picks them as long as event_ok_count is below their
    /// stage, so winning again before that shows the same card.
    /// </summary>
    public void armor_g_get() => suit_show(Letter.Number('g'));
    public void king_sword_get() => armor_card.Show($"weapons/{Sword.King}", Texts.Find("king_sword_name"));
    public void mammon_item_get() => armor_card.Show(treasure_script.icon(25), Texts.Find("mammon_artifact_name"));
    public void lilith_item_get() => armor_card.Show(treasure_script.icon(26), Texts.Find("lilith_artifact_name"));
}
