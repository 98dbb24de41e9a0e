/*
 * Shows the amounts its caller passes in and pays nothing itself; SetText opens the panel, close
 * hides it.
 */
namespace AshenBloom.Game;

/// <summary>The sum of a reward that was just paid.</summary>
public sealed class Reward_panel : Component
{
    [Node] private PrizeCard summary_gold, summary_iron, summary_gem, summary_exp;
    [Node] private Label summary_stage;
    [Node] private Node summary_stage_obj;

    public void SetText(decimal gold, decimal iron, int gem, decimal exp, int stage)
    {
        Node.Active = true;
        PrizeCard.DealWon((summary_gold, gold), (summary_iron, iron), (summary_gem, gem), (summary_exp, exp));
        // With a stage count of 0 the row is hidden and its old text stays, unseen.
        summary_stage_obj.Active = stage > 0;
        if (stage > 0) summary_stage.Text = Plain.Text(stage);
    }

    public void close()
    {
        sound_script.instance.score_up_play();
        Node.Active = false;
    }
}
