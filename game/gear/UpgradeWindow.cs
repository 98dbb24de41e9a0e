namespace AshenBloom.Game;

/// <summary>The window in which one thing is improved: what it is, what a level more brings, what that costs, and how it went.</summary>
public sealed class UpgradeWindow : Part
{
    private const double said_for = 1.5;
    private const float first_line = 25;

    private ItemCell cell;
    private Label title, pity, said_text, gist_now, gist_next;
    private Picture gist_icon;
    private Node gist, gist_better;
    private Label[] effects;
    private Picture[] marks;
    private PriceButton pay;
    private Saying said;
    private Node sealed_off;
    private Particles burst;
    private Flipbook glow;
    private double said_until;

    protected override void Wake()
    {
        cell = Below<ItemCell>()!;
        (title, pity, said_text) = (Piece<Label>("window_title"), Piece<Label>("window_pity"), Piece<Label>("window_said_text"));
        effects = [Piece<Label>("window_effect_1"), Piece<Label>("window_effect_2")];
        marks = [Piece<Picture>("window_mark_1"), Piece<Picture>("window_mark_2")];
        (gist, gist_icon) = (Piece<Node>("window_gist"), Piece<Picture>("window_gist_icon"));
        (gist_now, gist_better, gist_next) = (Piece<Label>("window_gist_now"), Piece<Node>("window_gist_better"), Piece<Label>("window_gist_next"));
        pay = Piece<PriceButton>("window_pay");
        (said, sealed_off) = (Piece<Saying>("window_said"), Piece<Node>("window_max"));
        (burst, glow) = (Piece<Particles>("window_burst"), Piece<Flipbook>("window_glow"));
    }

    /// <summary>Without a price, nothing is left to improve.</summary>
    public void Show(string icon, string level, string name, string first, string second, Price? price)
    {
        (cell.Icon, cell.Level, title.Text) = (icon, level, name);
        (effects[0].Text, effects[1].Text) = (first, second);
        effects[0].Node.Y = marks[0].Node.Y = second == "" ? 0 : first_line;
        pay.Node.Active = price != null;
        sealed_off.Active = price == null;
        if (price is { } cost) pay.Show(cost);
        if (Node.Active) return;
        said.Node.Active = false;
        Node.Active = true;
    }

    /// <summary>Pictures that say what the two lines are about.</summary>
    public void Mark(string first, string second)
    {
        for (int i = 0; i < marks.Length; i++)
        {
            string icon = i == 0 ? first : second;
            marks[i].Node.Active = icon != "";
            if (icon != "") marks[i].Sprite = icon;
        }
    }

    /// <summary>What it is good for in a picture and a number, now and with a level more.</summary>
    public void Sum(string icon, string now, string? next)
    {
        gist.Active = true;
        (gist_icon.Sprite, gist_now.Text, gist_next.Text) = (icon, now, next ?? "");
        gist_better.Active = next != null;
    }

    /// <summary>What earlier failures add to the next chance.</summary>
    public int Pity { set => pity.Text = Texts.Get("pity", value); }

    /// <summary>Says how it went; gone by itself.</summary>
    public void Say(string key)
    {
        said_text.Text = Texts.Get(key);
        said.Say();
        said_until = Time.Real + said_for;
    }

    /// <summary>Pays and tries. A failure raises the next chance of its <paramref name="kind"/>, as thunder_play counts them.</summary>
    public bool Try(Price price, ref int level, ref int pity, int kind)
    {
        price.Pay();
        bool done = Upgrading.Succeeds(level, Upgrading.Chance(level) + pity, Random);
        if (done)
        {
            level++;
            pity = 0;
            sound_script.instance.item_get_play();
            Celebrate();
        }
        else
        {
            sound_script.instance.thunder_play(kind);
            Say("combo.failed");
        }
        Pity = pity;
        World.Store.Flush();
        return done;
    }

    private void Celebrate()
    {
        said.Node.Active = false;
        burst.Play();
        glow.Play();
    }

    public void close() => Node.Active = false;

    protected override void Frame()
    {
        if (Time.Real > said_until) said.Node.Active = false;
    }
}
