/*
 * Copies the save to a cloud folder and back, deletes copies there, and shows both games side by
 * side. A press passes the login check and pressed, then TryAlone, which lets one operation run at
 * a time. upload_ask and download_ask compare the newest copy with this game; if progress would be
 * lost they leave the rest to replace_ask, whose yes starts a new TryAlone. After an await,
 * Removed is looked at before the store or the nodes are touched. Whatever changes logged_out or
 * copy_there has to call cloud_light afterwards.
 */
namespace AshenBloom.Game;

// The cloud copy of the save. It is only on the title screen: the running game would write over what comes from there.
public sealed partial class taptap_manager
{
    private const int upload_rest = 36 * 60 * 60, download_rest = 48 * 60 * 60, most_gems_in_cloud = 20_000_000;
    private const double press_gap = 0.35;
    private const long played_time = 60_000;

    [Node] private Node cloud_panel, taptap_upload, taptap_download, cloud_btn_obj, cloud_text_obj;
    [Node] private Node cloud_failed_obj;
    [Node] private Button cloud_delete_btn;
    [Node] private SaveCard local_card, cloud_card;
    [Node] private Label local_game_save, cloud_game_save, local_game_save_time, cloud_game_save_time, cloud_delete_text;

    /// <summary>
    /// Minus infinity lets the first press of each button through, however early it comes.
    /// </summary>
    private double gap = double.NegativeInfinity, gap2 = double.NegativeInfinity, gap3 = double.NegativeInfinity;
    private bool busy, copy_there;

    private static CloudFolder cloud => new(Settings.CloudFolder);

    private long GetTimeStamp() => Time.Device().ToUnixTimeSeconds();

    public void cloud_open()
    {
        cloud_panel.Active = true;
        // Takes back a delete that was asked for but not confirmed.
        cloud_delete_text.Key = "cloud.delete";
    }

    public void cloud_close() => cloud_panel.Active = false;
    public void data_wrong_close() => data_wrong_obj.Active = false;
    public void cloud_failed_close() => cloud_failed_obj.Active = false;

    private void cloud_buttons()
    {
        offer("DOWNLOAD_NEXT_TIME", download_rest, taptap_download, local_game_save_time);
        offer("UPLOAD_NEXT_TIME", upload_rest, taptap_upload, cloud_game_save_time);
        // Starts without a copy; update_cloud_game_save, which login_state begins later, turns
        // this round if it finds one.
        cloud_show(any: false);
    }

    /// <summary>
    /// The store holds the end of the rest in Unix seconds. For the upload, an end 7,500 seconds
    /// ahead keeps the button closed, but one more than 129,600 seconds ahead opens it.
    /// </summary>
    private void offer(string key, int longest, Node button, Label countdown)
    {
        long rest = Plain.Long(World.Store.GetString(key)) - GetTimeStamp();
        // Nobody has to wait for longer than a rest takes: a clock was wrong.
        bool open = rest <= 0 || rest > longest;
        button.Active = open;
        countdown.Text = open ? "" : countdown_text(rest);
    }

    private void cloud_show(bool any)
    {
        cloud_btn_obj.Active = any || World.Store.GetInt("REVIVAL_COUNT") > 0;
        cloud_text_obj.Active = !cloud_btn_obj.Active;
        // Has to be set before cloud_light, which reads it. With a copy the method ends there, and
        // the caller writes the summary.
        copy_there = any;
        cloud_light();
        if (any) return;
        cloud_game_save.Key = "cloud.none";
        cloud_card.Show(null);
    }

    // Pale while logged out, or without a copy
    private void cloud_light()
    {
        light(taptap_upload.Get<Button>()!, !logged_out);
        light(taptap_download.Get<Button>()!, !logged_out && copy_there);
        light(cloud_delete_btn, !logged_out && copy_there);

        static void light(Button button, bool on)
        {
            button.Interactable = on;
            button.Node.Get<Picture>()!.Index = on ? 0 : 1;
        }
    }

    /// <summary>
    /// Whole minutes, rounded down: 7,500 seconds give 2 and 05, the last 59 seconds 0 and 00.
    /// </summary>
    private static string countdown_text(long seconds) => Texts.Get("cloud.countdown", seconds / 3600, $"{seconds / 60 % 60:00}");

    // A second press within a moment is the same one.
    private bool pressed(ref double last)
    {
        // A refused press leaves the time as it was: of presses at 0, 0.2 and 0.4 seconds, the
        // first and the third count.
        if (Time.Real - last <= press_gap) return false;
        last = Time.Real;
        return true;
    }

    // One after the other: a folder on a network may be slow, and a button is pressed again.
    private void TryAlone(Func<Task> operation)
    {
        if (busy) return;
        busy = true;
        Service.Try(World, async () =>
        {
            // The finally also runs when the operation throws; without it busy would stay set and
            // later presses would do nothing.
            try { await operation(); }
            finally { busy = false; }
        }, failed: () => cloud_failed_obj.Active = !Removed);
    }

    /// <summary>
    /// Stores the end of the rest, not its beginning, for offer to read at the next start. Hiding
    /// the button is left to the caller.
    /// </summary>
    private void rest_begin(string key, int seconds, Label countdown)
    {
        World.Store.Set(key, Plain.Text(GetTimeStamp() + seconds));
        World.Store.Flush();
        countdown.Text = countdown_text(seconds);
    }

    /// <summary>Puts a copy of the save into the cloud.</summary>
    public void save_game()
    {
        // ConfigXML puts the same limit on a copy, so a game it would refuse for its gems is not
        // uploaded. Exactly 20,000,000 still passes.
        if (World.Store.GetInt("GEM_TOTAL") > most_gems_in_cloud) data_wrong_obj.Active = true;
        else if (!logged_out && pressed(ref gap2)) TryAlone(upload_ask);
    }

    private async Task upload_ask()
    {
        // Null stands for no copy and for a damaged one; in both cases the upload goes ahead
        // without a question.
        var there = copy_read(await newest());
        if (Removed) return;
        if (there != null && is_further(there, World.Store)) replace_ask(there, here: false, upload);
        else await upload();
    }

    private async Task upload()
    {
        var store = World.Store;
        store.Flush();
        // If this throws, the button stays and no rest begins, so the player can try again at
        // once.
        await cloud.Save(new(Environment.UserName, $"gem:{store.GetInt("GEM_TOTAL")}", Time.Device().DateTime, played_time, store.GetInt("STAGE_NUM")), store.Export());
        if (Removed) return;
        taptap_upload.Active = false;
        cloud_show(any: true);
        // This game's own values go under the cloud heading, since they are what was just
        // uploaded.
        refresh_local_text(true);
        rest_begin("UPLOAD_NEXT_TIME", upload_rest, cloud_game_save_time);
        World.Log.Write("创建存档:save_game");
    }

    /// <summary>Takes over the newest copy.</summary>
    public void get_current_user_gamesaves()
    {
        if (!logged_out && pressed(ref gap)) TryAlone(download_ask);
    }

    /// <summary>
    /// The mirror of upload_ask: here it is this game that may be the further one. A yes takes over
    /// the text that was compared, even if a newer copy has arrived by then.
    /// </summary>
    private async Task download_ask()
    {
        string save = await newest() ?? throw new IOException("the copy is gone");
        if (Removed) return;
        if (copy_read(save) is not { } there) data_wrong_obj.Active = true;
        else if (is_further(World.Store, there)) replace_ask(there, here: true, () => download(save));
        else await download(save);
    }

    private async Task download(string save)
    {
        // Without the table nobody knows what was redeemed in that game, and it could be redeemed again.
        string[] redeemed = await CdkeyReward.marks();
        // ConfigXML answers false after changing nothing, and then no rest begins.
        if (Removed || !ConfigXML(save, redeemed)) return;
        World.Log.Write("读取存档并覆盖本地");
        taptap_download.Active = false;
        rest_begin("DOWNLOAD_NEXT_TIME", download_rest, local_game_save_time);
        refresh_local_text(false);
    }

    /// <summary>
    /// The last entry counts as the newest, which holds as long as List puts the oldest first.
    /// </summary>
    private static async Task<string?> newest() => (await cloud.List()) is [.., var slot] ? await cloud.Read(slot) : null;

    /// <summary>After the login: what lies in the cloud?</summary>
    private async Task update_cloud_game_save()
    {
        string? save = await newest();
        if (Removed || save == null) return;
        // Comes before the copy is read, so a damaged one can still be deleted; it just gets no
        // summary.
        cloud_show(any: true);
        if (copy_read(save) is { } there) summary_show(there, true);
    }

    /// <summary>
    /// The button's text key remembers the question: one press changes it, the next deletes.
    /// Through pressed, a double click can't answer its own question.
    /// </summary>
    public void delete_all_game_save()
    {
        if (logged_out || !pressed(ref gap3)) return;
        // Asked once more, in the button's own words
        if (cloud_delete_text.Key != "reset.delete") cloud_delete_text.Key = "reset.delete";
        else TryAlone(delete_all);
    }

    private async Task delete_all()
    {
        // If one slot fails, those before it are gone, the others stay, and the button keeps its
        // question.
        foreach (string slot in await cloud.List()) await cloud.Delete(slot);
        if (Removed) return;
        cloud_delete_text.Key = "cloud.delete";
        cloud_show(any: false);
        World.Log.Write("删除存档:delete_all_game_save");
    }

    private void refresh_local_text(bool is_cloud) => summary_show(World.Store, is_cloud);

    private void summary_show(PreferenceStore save, bool is_cloud)
    {
        object[] values = summary(save);
        (is_cloud ? cloud_game_save : local_game_save).Text = Texts.Get("cloud.summary", values);
        (is_cloud ? cloud_card : local_card).Show(values);
    }

    /// <summary>
    /// The order has to fit the placeholders of cloud.summary and the SaveCard, which gets the same
    /// array.
    /// </summary>
    private static object[] summary(PreferenceStore save)
    {
        string amount(string key) => number_string_convert(Plain.Decimal(save.GetString(key)));
        return
        [
            save.GetInt("PLAYER_LEVEL"), save.GetInt("REVIVAL_COUNT"), save.GetInt("STAGE_NUM"), save.GetInt("dollar"),
            save.GetInt("GEM_TOTAL"), amount("GOLD_TOTAL"), amount("IRON_TOTAL"), save.GetInt("RED_GEM_TOTAL"),
        ];
    }
}
