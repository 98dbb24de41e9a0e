using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

// The first lesson in fighting: the bar opens the view on the real buttons, and a hand points at what is told.
public sealed partial class event_script
{
    private const float lesson_bar = -1130;

    private static readonly int[] bounce = [8, 7, 6, 5, 4, 3, 2, 1, 1, 1, 1];

    [Node] private Node tutorial_arrow_obj, tutorial_arrow_left_obj, tutorial_arrow_right_obj, btn_left_tutorial_obj, btn_right_tutorial_obj;
    [Node] private Node[] tutorial_box_obj = new Node[4];
    [Node] private Picture command_now_tutorial_Image;

    /// <summary>1: the commands, 2: the monster's attack, 3: the fever, 0: enough.</summary>
    public void tutorial(int lesson)
    {
        for (int i = 1; i < tutorial_box_obj.Length; i++) tutorial_box_obj[i].Active = i == lesson;
        tutorial_arrow_left_obj.Active = tutorial_arrow_right_obj.Active = btn_left_tutorial_obj.Active = btn_right_tutorial_obj.Active = lesson == 1;
        (command_now_tutorial_Image.Alpha, command_now_tutorial_Image.Index) = (lesson == 1 ? 1 : 0, game_manager.command_now_num);

        battle_ui_script.intro_monster_damage_bar_minus = lesson == 2;
        if (lesson == 3) battle_ui_script.monstart_attack_x_pos = battle_ui_script.timer_start;
        battle_ui_script.intro_fever_bar_plus = lesson == 3;

        bar_place(lesson == 0 ? story_bar : lesson_bar);
        if (lesson > 0) Run(tutorial_arrow_start());
        else tutorial_arrow_obj.Active = false;
    }

    /// <summary>The hand jumps once.</summary>
    public IEnumerator tutorial_arrow_start()
    {
        sound_script.instance.item_get_play();
        if (tutorial_box_obj[2].Active) (tutorial_arrow_obj.X, tutorial_arrow_obj.Y) = (135, -225);
        if (tutorial_box_obj[3].Active) (tutorial_arrow_obj.X, tutorial_arrow_obj.Y) = (0, -110);
        tutorial_arrow_obj.Y += 40;
        tutorial_arrow_obj.Active = true;
        yield return wait_003;
        for (int i = 0; i < bounce.Length; i++)
        {
            tutorial_arrow_obj.Y -= bounce[i];
            if (i < bounce.Length - 1) yield return wait_003;
        }
    }
}
