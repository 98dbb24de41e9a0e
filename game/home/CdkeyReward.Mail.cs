/*
 * Fills the mailbox from the email table, shows its letters and pays the gifts in them. The loaded
 * rows become emailDatas, and HandleEmail draws the list from it, so one index means the same
 * letter in the data, the titles and the red points. OpenEmail remembers that index, and
 * EmailReward relies on it. A letter is done when the save holds 1 under its id: plain letters get
 * that on opening, gifts when they are taken.
 */
namespace AshenBloom.Game;

/// <summary>One letter of whoever runs the game.</summary>
public sealed record EmailData(string objectId, string emailTitle, string emailDes, string emailType, string rewardNum);

// The mailbox. A letter's id marks in the save that it was read, or its gift taken.
public sealed partial class CdkeyReward
{
    private const int longest_id = 64, longest_title = 40, longest_text = 1200, most_gems_by_mail = 1_000_000, second_gift = 1000;

    [Node] private Node emailPanel, emailRedPoint, emailSubPanel, emailSubRewardBtnObj, emailSubRewardedObj, mail_empty;
    [Node] private Node[] emailRedPointObjs;
    [Node] private Label[] emailBtnsTitle;
    [Node] private Rows email_rows;
    [Node] private Label emailTitle, emailDes;
    [Node] private PrizeCard letter_gem, letter_red_gem;

    private EmailData[] emailDatas = [];
    private int curOpenEmailIndex;

    private async Task handle_cloud_storage_email()
    {
        var rows = await tables.Find("email");
        if (Removed) return;
        // Ids must be usable and single because each becomes a key in the save; title and text are
        // cut to their longest length.
        var letters = rows.Where(row => is_letter(row.Id)).DistinctBy(row => row.Id).Select(row => new EmailData(row.Id,
            Foreign.Text(row["itemId"], longest_title), Foreign.Text(row["emailDes"], longest_text), row["emailType"], row["rewardNum"])).ToList();
        // In a full box the old ones make room for the new.
        var kept = letters.OrderBy(done).Take(email_rows.Count).ToHashSet();
        // The set only chooses, and the table's order stays. With two places and the letters A
        // (done), B (new), C (done), B is chosen first, then A, and the list reads A, B.
        emailDatas = [.. letters.Where(kept.Contains)];
        HandleEmail();
    }

    /// <summary>
    /// An id that SavedKeys knows is refused, since marking the letter would overwrite that entry.
    /// </summary>
    private static bool is_letter(string id) => id.Length is > 0 and <= longest_id && !SavedKeys.Knows(id);

    private bool done(EmailData mail) => World.Store.GetInt(mail.objectId) == 1;

    private void HandleEmail()
    {
        email_rows.Place(Enumerable.Range(0, emailDatas.Length));
        for (int i = 0; i < emailDatas.Length; i++)
        {
            emailBtnsTitle[i].Text = emailDatas[i].emailTitle;
            emailRedPointObjs[i].Active = !done(emailDatas[i]);
        }
        mail_empty.Active = emailDatas.Length == 0;
        emailRedPoint.Active = emailDatas.Any(mail => !done(mail));
    }

    public void OpenEmailPanel()
    {
        input.Hint = Texts.Get("code.hint");
        sound_script.instance.pop_open_play();
        code_answer.Text = "";
        HandleEmail();
        emailPanel.Active = true;
    }

    public void CloseEmailPanel()
    {
        sound_script.instance.score_up_play();
        emailPanel.Active = false;
        // Goes by the points on the rows, not by the marks: EmailReward puts out the point of an
        // empty gift without marking it, and the badge then goes out too, until HandleEmail draws
        // again.
        emailRedPoint.Active = emailDatas.Where((_, i) => emailRedPointObjs[i].Active).Any();
    }

    public void OpenEmail(int num)
    {
        if (num >= emailDatas.Length) return;
        sound_script.instance.pop_open_play();
        var mail = emailDatas[curOpenEmailIndex = num];
        bool gift = mail.emailType != "";
        // A letter without a gift is finished by being opened; one with a gift keeps its point
        // until EmailReward.
        if (!gift)
        {
            emailRedPointObjs[num].Active = false;
            World.Store.Set(mail.objectId, 1);
        }
        emailSubRewardBtnObj.Active = gift && !done(mail);
        emailSubRewardedObj.Active = gift && done(mail);
        (emailTitle.Text, emailDes.Text) = (mail.emailTitle, mail.emailDes);
        // "gemAll" with 500 gives 500 gems and 1000 red gems; "gem" with 2000000 is over the limit
        // and gives nothing, as does a plain letter.
        var (gems, red_gems) = inside(mail);
        PrizeCard.Offer((letter_gem, gems), (letter_red_gem, red_gems));
        emailSubPanel.Active = true;
    }

    // Nothing, where nobody can mean it
    private static (int Gems, int RedGems) inside(EmailData mail) => (mail.emailType, Plain.Int(mail.rewardNum)) switch
    {
        (_, <= 0 or > most_gems_by_mail) => (0, 0),
        ("gem", var count) => (count, 0),
        ("redGem", var count) => (0, count),
        ("gemAll", var count) => (count, second_gift),
        _ => (0, 0),
    };

    public void mail_close() => emailSubPanel.Active = false;

    /// <summary>Takes what lies in the open letter.</summary>
    public void EmailReward()
    {
        emailSubPanel.Active = false;
        var mail = emailDatas[curOpenEmailIndex];
        // Keeps a second call for the same letter from paying again.
        if (done(mail)) return;
        emailRedPointObjs[curOpenEmailIndex].Active = false;
        var (gems, red_gems) = inside(mail);
        // Leaves before the mark is set, so a letter whose gift comes to nothing doesn't count as
        // taken. Neither amount can be negative, so the sum is 0 only if both are.
        if (gems + red_gems == 0) return;
        World.Store.Set(mail.objectId, 1);
        HandleReward(gem: gems, red_gem: red_gems);
        World.Store.Flush();
    }
}
