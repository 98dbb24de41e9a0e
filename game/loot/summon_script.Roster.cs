/*
 * Fills the roster screen from two strings: the letters of the summons won, and the letter of the
 * equipped one. A letter's distance from 'a' is its place in kinds, and rows, buttons and marks
 * share that index. Opening lays out the rows and then draws the equipped summon; a click changes
 * the equipped letter first and redraws from it.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The roster: every summon that was won, in that order. The one that is called stands above the list.
public sealed partial class summon_script
{
    private const int none_new = -1;

    /// <summary>The summon gained last, until it was seen; -1 is none.</summary>
    public static int get_summon_num = none_new;

    [Node] private Rows summon_rows;
    [Node] private ItemRow[] summon_box = new ItemRow[kinds.Length];
    [Node] private Node[] summon_box_btn = new Node[kinds.Length], summon_box_on = new Node[kinds.Length];
    [Node] private Label summon_collect_text;
    [Node] private Picture summon_collect_bar;
    [Node] private FigureView[] summon_rig = new FigureView[5];
    [Node] private Flipbook summon_use_effect;
    [Node] private Particles summon_use_burst;

    public void summon_open()
    {
        summon_get_set();
        summon_now_set();
        // Bodies count from 1, so slot 0 is left out.
        foreach (var rig in summon_rig.AsSpan(1)) rig.Set("idle", loop: true);
        summon_equip_set();
        player_act.instance.player_hide(); // the circle lets the village through
    }

    /// <summary>Lays the roster out anew.</summary>
    public void summon_get_set()
    {
        // Zeros only fill the string up; without them the letters stand in the order of the
        // roster, so "ca0..." places row 2 and then row 0.
        string owned = summon_save_string.Replace("0", "");
        summon_collect_text.Text = Upgrading.Share(owned.Length, kinds.Length);
        summon_collect_bar.Fill = MathF.Min(1, owned.Length / (float)kinds.Length);
        summon_save_string = owned.PadRight(kinds.Length, '0');
        World.Log.Write("summon_save_string = " + summon_save_string);
        summon_name_set();
        summon_rows.Place(owned.Select(letter => letter - 'a').Where(num => num >= 0 && num < kinds.Length));
    }

    private void summon_name_set()
    {
        var texts = text_script.instance;
        for (int num = 0; num < kinds.Length; num++)
        {
            // This leaves name and skill in the shared text object, so they must be read before
            // the next number replaces them.
            texts.set_text_summon_name(num);
            summon_box[num].Show($"faces/{kinds[num].Look}", texts.summon_name_string, texts.summon_skill_string, $"lv.{kinds[num].Level}");
        }
    }

    private void summon_equip_set()
    {
        var now = summon_now;
        // Without an equipped summon the comparison fails for each body, and no figure shows.
        for (int body = 1; body < summon_rig.Length; body++) summon_rig[body].Node.Active = body == now?.Body;
        if (now != null)
        {
            summon_rig[now.Body].Skin = now.Skin;
            summon_rig[now.Body].ToSetupPose();
        }
        for (int num = 0; num < kinds.Length; num++)
        {
            bool called = kinds[num] == now;
            summon_box[num].Lit = summon_box_on[num].Active = called;
            summon_box_btn[num].Active = !called;
        }
        World.Store.Flush();
    }

    /// <summary>From now on this one comes when it is called.</summary>
    public void summon_use_click(int num)
    {
        sound_script.instance.armor_use_play();
        summon_use_effect.Play();
        summon_use_burst.Play();
        // A number outside the list keeps the present summon, though sound and effects have
        // already started.
        if (num >= 0 && num < kinds.Length)
        {
            summon_now_string = kinds[num].Letter.ToString();
            summon_box[num].Cell.New = false;
        }
        summon_now_set();
        summon_equip_set();
        get_summon_num = none_new;
    }
}
