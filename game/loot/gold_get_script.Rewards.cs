namespace AshenBloom.Game;

// The runner's win, and what the story gives.
public sealed partial class gold_get_script
{
    private const string runner_bursts = "eeiigeeiiggeiigeeiigeeii";
    private const int runner_artifact_chance = 10;

    private static readonly string[] gems_gift = ["eee", "eee", "eee", "eee", "eee"];
    private static readonly string[] forge_gift = ["eeeii", "eeei", "eeei", "eeei", "eeeii"];
    private static readonly string[] keys_gift = ["kke", "ke", "ke", "ke"];

    private static readonly Wait chest_falls = new(1.4f), chest_lies = new(0.5f), artifact_flies = new(3);

    /// <summary>What the last run that was won brings, step by step.</summary>
    private IEnumerator? prize;

    /// <summary>A run was won, and not all that it brings is paid yet.</summary>
    public bool prize_opens => prize != null;

    public void adven_drop() => Run(prize = adven_drop_corou());

    /// <summary>Whatever still flies, or lies in a won run's chest, is paid at once: the game is left, or must be written whole.</summary>
    public void drops_pay()
    {
        if (prize != null)
        {
            bool flies = option_script.res_show_bool;
            option_script.res_show_bool = false;
            while (prize.MoveNext()) { }
            option_script.res_show_bool = flies;
            prize = null;
            player_act.fee_spent();
        }
        foreach (var kind in owed) arrive(kind);
        owed.Clear();
    }

    private IEnumerator adven_drop_corou()
    {
        adven_item_get_bool = false;
        yield return wait_03;
        chest_throw(gold_closed);
        yield return chest_bursts(gold_open);
        treasure_chest_open_gold_icon_get();
        launch("ggg");
        yield return adven_gold_delay_time;
        foreach (char loot in runner_bursts)
        {
            launch(loot);
            launch("gg");
            yield return adven_gold_delay_time;
        }
        launch("ggg");

        int adven_artifact_ran = Random.Whole(0, runner_artifact_chance);
        if (adven_artifact_ran < runner_artifacts && runner_artifact_get(first_runner_artifact + adven_artifact_ran))
        {
            adven_item_get_bool = true;
            player_act.instance.new_battle_home_show();
            yield return artifact_flies;
        }
        yield return wait_1;
        Run(treasure_chest_hide());
    }

    public void gem_drop_event() => Run(gift(gems_gift, silent: true));
    public void gem_iron_drop_event() => Run(gift(forge_gift, silent: true));

    /// <summary>The chest of <see cref="treasure_event"/> opens.</summary>
    public void key_drop_event()
    {
        chest.Open(gold_open);
        Run(gift(keys_gift, silent: false));
    }

    private IEnumerator gift(string[] loot, bool silent)
    {
        sound_script.instance.gem_drop_play();
        if (silent) gem_drop_sound = false;
        for (int i = 0; i < loot.Length; i++)
        {
            if (i > 0) yield return wait_01;
            launch(loot[i], always: true);
        }
        gem_drop_sound = true;
    }
}
