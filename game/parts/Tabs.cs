namespace AshenBloom.Game;

/// <summary>Tabs that switch pages. Its children are the tabs; the pages are named at it: <c>&lt;Tabs pages="suits_page hats_page"/></c>.</summary>
public sealed class Tabs : Part
{
    private string[] pages = [];

    private Picture[] tabs;

    public int Open { get; private set; } = -1;

    /// <summary>Another page shows; told also for the first.</summary>
    public event Action<int>? Opened;

    protected override void Wake()
    {
        tabs = [.. Node.Children.Select(n => n.Get<Picture>()).OfType<Picture>()];
        for (int i = 0; i < tabs.Length; i++)
        {
            int tab = i;
            var button = tabs[i].Node.Get<Button>() ?? tabs[i].Node.Add(new Button());
            button.Pressed += () =>
            {
                sound_script.instance?.score_up_play();
                Turn(tab);
            };
        }
        Turn(0);
    }

    public void Turn(int page)
    {
        Open = page;
        for (int i = 0; i < tabs.Length; i++)
        {
            tabs[i].Index = i == page ? 1 : 0;
            // Its name, and beside it a count
            string style = i == page ? "body" : "number";
            foreach (var text in tabs[i].Node.Children.Select(n => n.Get<Label>()).OfType<Label>())
            {
                text.Style = style;
                if (i == page) style = "soft";
            }
        }
        for (int i = 0; i < pages.Length; i++) World.Root.Find(pages[i])!.Active = i == page;
        Opened?.Invoke(page);
    }
}
