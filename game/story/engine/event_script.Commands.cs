/*
 * Carries out the commands of a scene, one per call of act. Panels, texts, actors and animations
 * have cases of their own, and actors are found by name through npc_script. Other calls and fields
 * are named as text in the scenes and reached by reflection, so renaming such a member elsewhere
 * breaks a scene without a compile error; Knows makes the same lookup to check the names
 * beforehand.
 */
using System.Globalization;
using System.Reflection;

namespace AshenBloom.Game;

// What the scenes' commands do.
public sealed partial class event_script
{
    private static readonly SkiaSharp.SKColor white = new(255, 255, 255), cyan = new(128, 255, 255), red = new(255, 112, 104);

    /// <summary>
    /// Scenes may name private members too, and static ones as well as those of the instance.
    /// </summary>
    private const BindingFlags members = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <param name="wait">Seconds until the next beat, which shows what a blow has done.</param>
    private void act(StoryCommand command, float wait)
    {
        // The first match wins, so a narrow pattern such as the left panel must stand above the
        // general one for its type.
        switch (command)
        {
            case ShowPanel { Side: StorySide.Left }: pop_left_on(); break;
            case ShowPanel: pop_right_on(); break;
            case HidePanels: panels_show(left: false, right: false); break;
            case CentrePanel: pop_left_pos_x_center(); break;
            case RaisePanel { High: true }: pop_left_up(); break;
            case RaisePanel: pop_left_down(); break;
            case NameSpeaker name:
                // The name must be set before it is read on the next line, and the speaker before
                // the bubbles are placed; the 1 moves them the whole way at once.
                text_script.instance.name_string_set(speaker = name.Speaker);
                name_write(name.Side, text_script.instance.name_string);
                bubbles_place(1);
                break;
            case ColourText text: line_of(text.Side).Colour = text.Colour switch { StoryColour.Cyan => cyan, StoryColour.Red => red, _ => white }; break;
            case TalkSound talk: sound_script.instance.talk_play(talk.Number); break;
            case SayLine line: say(line.Side, book.Find(line, text_script.language_string)); break;
            case SayText text: say(text.Side, Texts.Find(text.Key)); break;
            case Halt:
                player.all_idle();
                player_act.player_go_right_bool = false;
                break;
            case PlayAnimation play:
                // Only the hero leaps, and before his blow starts, by the distance to the foe.
                if (play.Actor == "player" && play.Animation.StartsWith("attack", StringComparison.Ordinal)) player.leap_at(npc_script.instance.FoeAway);
                animate(actor(play.Actor).Figure, play, wait);
                break;
            case QueueAnimation queue: actor(queue.Actor).Figure.Queue(queue.Animation, loop: true); break;
            case TurnActor turn: actor(turn.Actor).Turn(); break;
            case PlaceActor place: move(actor(place.Actor).Node, place); break;
            case FadeActor fade: actor(fade.Actor).Figure.Alpha = fade.Alpha; break;
            case SwitchActor turn: actor(turn.Actor).Node.Active = turn.On; break;
            // Has to stay above the general call, which would look for a method of that name by
            // reflection.
            case CallOperation { Component: nameof(npc_script) } walk: npc_script.instance.Act(walk.Name); break;
            case CallOperation call: operate(call); break;
            case SetField field: set(field); break;
            case ShowIcon icon: icon_show(info_icon_armor_Image, icon.Number); break;
            case ShowNext: event_next_btn_open(); break;
            // A new kind of command needs a case here, or its scene stops with this exception.
            default: throw new NotSupportedException(command.ToString());
        }
    }

    private static Actor actor(string name) => npc_script.instance.Find(name);

    // A blow that the next beat answers has landed by then.
    private static void animate(FigureView figure, PlayAnimation play, float wait)
    {
        // With the hit mark at 0.8 seconds and the next beat after 0.5, the blow is struck with
        // 0.5; a mark at 0.3 is early enough and plays as it is. Loops, and moves without a wait,
        // are left alone.
        if (!play.Loop && wait > 0 && figure.FindMark(play.Animation, "hit") > wait) figure.Strike(play.Animation, wait);
        else figure.Set(play.Animation, play.Loop);
    }

    private static void move(Node node, PlaceActor place)
    {
        // Without a neighbour the start is zero, so the value is a place in the world; beside
        // someone at x 2, a value of 1.5 gives 3.5.
        var beside = place.Beside == null ? default : actor(place.Beside).Node.WorldPlace;
        if (place.Axis == "x") node.WorldX = beside.X + place.Value;
        else node.WorldZ = beside.Z + place.Value;
    }

    private void operate(CallOperation call)
    {
        // A missing method is logged and the scene goes on, but an unknown component throws in the
        // lookup.
        if (method(call.Component, call.Name, call.Argument != null) is not { } operation)
        {
            World.Log.Write($"The story calls {call.Component}.{call.Name}, which isn't there.");
            return;
        }
        object?[] values = call.Argument == null ? [] : [read(call.Argument, operation.GetParameters()[0].ParameterType)];
        // An iterator method does nothing until it is run, so its steps are handed on; act doesn't
        // wait for them. The flag lets the operation's own exceptions through unwrapped.
        if (operation.Invoke(component(call.Component).Owner, BindingFlags.DoNotWrapExceptions, null, values, null) is IEnumerator steps) Run(steps);
    }

    private void set(SetField field)
    {
        // The name alone decides here, whatever the component; this is no field of a game class.
        if (field.Name == "time_scale") Time.Scale = float.Parse(field.Value, CultureInfo.InvariantCulture);
        else
        {
            var place = component(field.Component).Type.GetField(field.Name, members)!;
            place.SetValue(component(field.Component).Owner, read(field.Value, place.FieldType));
        }
    }

    /// <summary>
    /// Matches by name and number of parameters, not by their type; of two overloads with one
    /// parameter the first found is taken.
    /// </summary>
    private static MethodInfo? method(string owner, string name, bool argument) =>
        Array.Find(component(owner).Type.GetMethods(members), m => m.Name == name && m.GetParameters().Length == (argument ? 1 : 0));

    /// <summary>The game has what the lists promise to the scenes.</summary>
    internal static bool Knows(StoryOperation operation) => operation switch
    {
        { Component: "engine" } => true,
        { Component: nameof(npc_script), Kind: StoryOperationKind.Plain } => npc_script.Knows(operation.Name),
        { Kind: StoryOperationKind.Field } => component(operation.Component).Type.GetField(operation.Name, members) != null,
        _ => method(operation.Component, operation.Name, operation.Kind == StoryOperationKind.WithArgument) != null,
    };

    private static (Type Type, object? Owner) component(string name)
    {
        var type = typeof(event_script).Assembly.GetType($"{typeof(event_script).Namespace}.{name}", throwOnError: true)!;
        // The direct base class must declare a public static field "instance". Its value is read
        // anew at each call, and static members ignore it.
        return (type, type.BaseType!.GetField("instance")!.GetValue(null));
    }

    /// <summary>
    /// Numbers in scenes are written with a point, whatever the player's system uses. Enums can't
    /// be read this way: ChangeType throws on them.
    /// </summary>
    private static object read(string text, Type type) => Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
}
