/*
 * Runs the fighting lessons inside the prologue's dialogue. tutorial switches boxes, buttons, bars
 * and the "Next" button to one lesson, or with 0 back to the usual look, and starts the hand's
 * jump. While the lesson's buttons are shown, lesson_frame turns arrow keys into tries each frame
 * and keeps the hands on the side that game_manager.command_now_num asks for. tutorial_tap judges
 * a try and passes a right one to the real fight code.
 */
using System.Numerics;

namespace AshenBloom.Game;

// The first lesson in fighting: the bar opens the view on the real buttons, a hand points at what is told, and the player tries it.
public sealed partial class event_script
{
    private const float lesson_bar = -1130, hand_beat = 6, hand_way = 12;

    // "Next" finds room between the two buttons, and is none of them.
    private static readonly NextLook next_usual = new(-292, new(420, 132), "ember", Text: -16), next_lesson = new(-500, new(204, 104), "leaf", Text: 0);

    /// <summary>
    /// The label gets this part of the button's width: 420 gives 268.8, and 204 gives 130.56.
    /// </summary>
    private const float next_text_share = 0.64f;

    private sealed record NextLook(float Y, Vector2 Size, string Colours, float Text);

    private static readonly int[] bounce = [8, 7, 6, 5, 4, 3, 2, 1, 1, 1, 1];

    [Node] private Node tutorial_arrow_obj, tutorial_arrow_left_obj, tutorial_arrow_right_obj, btn_left_tutorial_obj, btn_right_tutorial_obj;
    [Node] private Node[] tutorial_box_obj = new Node[4];
    [Node] private Picture command_now_tutorial_Image;
    [Node] private Node home_btn, auto_btn;
    [Node] private Label event_next_text;

    /// <summary>1: the commands, 2: the monster's attack, 3: the fever, 0: enough.</summary>
    public void tutorial(int lesson)
    {
        // Slot 0 is left out, so lesson 0 matches no box and closes them all.
        for (int i = 1; i < tutorial_box_obj.Length; i++) tutorial_box_obj[i].Active = i == lesson;
        tutorial_arrow_left_obj.Active = tutorial_arrow_right_obj.Active = btn_left_tutorial_obj.Active = btn_right_tutorial_obj.Active = lesson == 1;
        command_now_tutorial_Image.Alpha = lesson == 1 ? 1 : 0;
        game_manager.damage_total = monster_script.monster_hp * first_fight_blow;

        battle_ui_script.intro_monster_damage_bar_minus = lesson == 2;
        // Outside lesson 2 the attack bar goes back to its start, so an attack half shown doesn't
        // linger into the next lesson.
        if (lesson != 2) battle_ui_script.monstart_attack_x_pos = battle_ui_script.timer_start;
        battle_ui_script.intro_fever_bar_plus = lesson == 3;

        bar_place(lesson == 0 ? story_bar : lesson_bar);
        next_show(lesson == 0 ? next_usual : next_lesson);
        if (lesson > 0) Run(tutorial_arrow_start());
        else tutorial_arrow_obj.Active = false;
    }

    private void next_show(NextLook look)
    {
        var button = event_next_btn.Get<Picture>()!;
        (event_next_btn.Y, button.Size, button.Colours) = (look.Y, look.Size, look.Colours);
        event_next_text.Node.X = look.Text;
        event_next_text.Size = new(look.Size.X * next_text_share, 0);
        // Records compare by value, so the chevron shows for any look equal to the usual one.
        event_next_chevron.Active = look == next_usual;
    }

    /// <summary>A try: the right button strikes as in a fight, the wrong one does no harm yet.</summary>
    public void tutorial_tap(int side)
    {
        // Command 2 accepts either side. With command 0, side 0 strikes, while side 1 only shakes
        // the command and returns.
        if (game_manager.command_now_num != side && game_manager.command_now_num != 2)
        {
            player.command_shake();
            return;
        }
        // Commands are open only for the length of this one strike; closing them again keeps the
        // fight halted between tries.
        game_manager.command_start = true;
        if (side == 0) game_manager.instance.left_tab();
        else game_manager.instance.right_tab();
        game_manager.command_start = false;
    }

    private void lesson_frame()
    {
        // Those buttons are active in lesson 1 only, so the arrow keys do nothing here in the
        // other lessons.
        if (!btn_left_tutorial_obj.Shown) return;
        if (World.Keys.Pressed(Key.Left)) tutorial_tap(0);
        if (World.Keys.Pressed(Key.Right)) tutorial_tap(1);

        // The hand beats on the button whose turn it is.
        int side = command_now_tutorial_Image.Index = game_manager.command_now_num;
        // The absolute sine keeps the height between -530 and -518, so the hand bounces off its
        // lowest point instead of swinging through it.
        float beat = MathF.Abs(MathF.Sin((float)Time.Now * hand_beat)) * hand_way - 530;
        (tutorial_arrow_left_obj.Y, tutorial_arrow_right_obj.Y) = (beat, beat);
        (tutorial_arrow_left_obj.Alpha, tutorial_arrow_right_obj.Alpha) = (side == 1 ? 0 : 1, side == 0 ? 0 : 1);
        (btn_left_tutorial_obj.Alpha, btn_right_tutorial_obj.Alpha) = (side == 1 ? 0 : 1, side == 0 ? 0 : 1);
    }

    /// <summary>The hand jumps once.</summary>
    public IEnumerator tutorial_arrow_start()
    {
        sound_script.instance.item_get_play();
        // The boxes decide the place, so they must be set before this coroutine starts; lesson 1
        // keeps the arrow's last position.
        if (tutorial_box_obj[2].Active) (tutorial_arrow_obj.X, tutorial_arrow_obj.Y) = (135, -225);
        if (tutorial_box_obj[3].Active) (tutorial_arrow_obj.X, tutorial_arrow_obj.Y) = (0, -110);
        tutorial_arrow_obj.Y += 40;
        tutorial_arrow_obj.Active = true;
        yield return wait_003;
        // The steps add up to 39 and shrink towards the end, so the fall slows down: in lesson 2
        // the arrow goes from -185 to -224.
        for (int i = 0; i < bounce.Length; i++)
        {
            tutorial_arrow_obj.Y -= bounce[i];
            if (i < bounce.Length - 1) yield return wait_003;
        }
    }
}
