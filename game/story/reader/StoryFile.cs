/*
 * Turns the rows of a stage's text file into a StoryScene, and notes mistakes in the caller's list
 * instead of stopping at them. Each row is cut into words by Scan. ReadBeat parts them at commas,
 * passes them on command by command through the queue _words, and takes what follows the bar as
 * the wait. Commands gather in _beat, EndBeat closes them into _beats, and EndStep checks those
 * and closes them into _steps, so the three lists must be emptied from the inside out. StoryCast
 * decides which words are actors, speakers, animations or operations.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace AshenBloom.Game;

/// <summary>Reads a scene that is written like a screenplay.</summary>
/// <example><code>
/// scene 22 friend_2
///
/// 1  npc_friend_2_show_right, halt, left player pause talk_1 "It's you!  "
/// 2  right ? talk_1 "You wasted my time.  " | 1
///    npc_friend_2_go_right | 1
/// </code></example>
public sealed partial class StoryFile
{
    /// <summary>
    /// Seconds: NamePause follows the word "pause", LinePause follows a beat with speech whose row
    /// has no bar, and EndTextTick goes with the height after "end_text".
    /// </summary>
    private const float NamePause = 0.1f, LinePause = 0.5f, EndTextTick = 0.016f;

    private readonly string _name;
    private readonly StoryCast _cast;
    /// <summary>
    /// The caller's own list. A scene is returned even when rows were added here, so the caller has
    /// to look at it before using the scene.
    /// </summary>
    private readonly List<string> _faults;

    private readonly List<StoryStep> _steps = [];
    private readonly List<StoryBeat> _beats = [];
    private readonly List<StoryCommand> _beat = [];
    /// <summary>
    /// _row counts from 1 and includes blank rows, as an editor does. _lines counts the quoted
    /// lines of the current step and makes their keys; EndStep sets it back.
    /// </summary>
    private int _row, _stage, _step, _lines;

    // What is left of the command that is being read
    private readonly Queue<string> _words = new();

    private StoryFile(string name, StoryCast cast, List<string> faults) => (_name, _cast, _faults) = (name, cast, faults);

    /// <param name="faults">Gets a row for everything that is wrong.</param>
    public static StoryScene Read(string path, StoryCast cast, List<string> faults) =>
        new StoryFile(Path.GetFileName(path), cast, faults).Read(File.ReadAllLines(path));

    private StoryScene Read(string[] rows)
    {
        string tag = "";
        foreach (string row in rows)
        {
            _row++;
            var words = Scan(row);
            // Blank rows and rows with nothing but a remark end here, which also makes sure that
            // row[0] exists further down.
            if (words.Count == 0) continue;
            if (words[0] == "scene")
            {
                if (words.Count is 2 or 3 && int.TryParse(words[1], out _stage)) tag = words.ElementAtOrDefault(2) ?? "";
                else Fault("a scene has a stage number and a tag");
                continue;
            }
            // A row that starts at the margin opens a new step; an indented one adds a further
            // beat to the step that is open.
            if (row[0] != ' ')
            {
                // The former step must be closed before _step changes, because its number goes
                // into the StoryStep and into the faults.
                EndStep();
                int expected = _step + 1;
                // Counting goes on from the number that was written, so one slip gives one fault:
                // 1, 2, 4, 5 is reported at 4 and not again at 5. A word that is no number counts
                // as the expected step.
                if (!int.TryParse(words[0], out _step)) _step = expected;
                if (words[0] != $"{expected}") Fault($"step {expected} should stand here");
                words.RemoveAt(0);
            }
            ReadBeat(words);
        }
        // No further row closes the last step, so it is done here.
        EndStep();
        // Stage 22 has to be in 0022.story.
        if (_name != $"{_stage:0000}.story") Fault($"stage {_stage} belongs into {_stage:0000}.story");
        return new StoryScene(_stage, tag, _steps);
    }

    // A text in quotes, an argument in brackets, a sign, or a word
    [GeneratedRegex("""\G\s*("(?:[^"\\]|\\.)*"|\([^)]*\)|[,|>=]|[^\s,|>="()#]+|#.*|.)""")]
    private static partial Regex Word();

    /// <summary>
    /// Without TrimEnd the pattern's last choice, any single sign, would turn a blank at the row's
    /// end into a word. The same choice makes a quote that isn't closed a word of its own, which is
    /// reported later instead of being lost. A # inside quotes is part of the text and doesn't
    /// start a remark.
    /// </summary>
    private static List<string> Scan(string row) =>
        [.. Word().Matches(row.TrimEnd()).Select(match => match.Groups[1].Value).TakeWhile(word => word[0] != '#')];

    private void ReadBeat(List<string> words)
    {
        // Only the first bar counts; a second one lands among the words for ReadWait and is
        // reported there.
        int bar = words.IndexOf("|");
        int end = bar < 0 ? words.Count : bar;
        for (int at = 0; at < end;)
        {
            int comma = words.IndexOf(",", at, end - at);
            int stop = comma < 0 ? end : comma;
            // The queue holds just this command's words, so a reader that looks ahead can't run
            // into the next command.
            for (; at < stop; at++) _words.Enqueue(words[at]);
            at = stop + 1;
            ReadCommand();
            // The readers take what they know and leave the rest, so this one check finds every
            // surplus word. Clearing the queue afterwards keeps it out of the next command.
            if (_words.Count > 0) Fault($"\"{string.Join(' ', _words)}\" isn't understood here");
            _words.Clear();
        }
        if (bar >= 0) EndBeat(ReadWait(words[(bar + 1)..]));
        else EndBeat(_beat.Exists(command => command is SayLine or SayText) ? new StoryWait(LinePause) : null);
    }

    private StoryWait ReadWait(List<string> words)
    {
        if (words is ["end_text", var height]) return new StoryWait(EndTextTick, Number(height));
        if (words is [var seconds]) return new StoryWait(Number(seconds));
        // A wait of 0 is returned rather than null, or the same mistake would be reported again as
        // a missing wait.
        Fault("a wait is a number of seconds, or end_text and a height");
        return new StoryWait(0);
    }

    private void EndBeat(StoryWait? wait)
    {
        // Only a step's last beat has no wait; it is the last one if no other follows.
        if (_beats.Count > 0 && _beats[^1].Wait == null) Fault("the beat before this one needs a wait");
        // The commands are copied, as _beat is emptied and used again for the next beat.
        _beats.Add(new StoryBeat([.. _beat], wait));
        _beat.Clear();
    }

    private void EndStep()
    {
        if (_beats.Count > 0)
        {
            // A step must let the player go on exactly once. If no command does it, a last beat
            // with ShowNext is added, and the beat before it needs a wait. If one does, the last
            // beat must not wait. Step 2 of the example above has two beats that wait 1 second
            // each and gets the button as its third.
            int shown = _beats.Sum(beat => beat.Commands.Count(GoesOn));
            if (shown > 1) Fault($"step {_step} shows the next button {shown} times");
            if (shown == 0 && _beats[^1].Wait == null) Fault($"step {_step} needs a wait before its next button");
            if (shown == 1 && _beats[^1].Wait != null) Fault($"step {_step} waits for nothing at its end");
            if (shown == 0) _beats.Add(new StoryBeat([new ShowNext()], null));
            _steps.Add(new StoryStep(_step, [.. _beats]));
        }
        else if (_step > 0) Fault($"step {_step} is empty");
        _beats.Clear();
        _lines = 0;
    }

    /// <summary>Lets the player go on, or goes on by itself.</summary>
    public static bool GoesOn(StoryCommand command) => command is ShowNext or CallOperation { Name: "event_ok_btn_click" };

    private void ReadCommand()
    {
        // The order decides between equal names: the fixed words win over actors, and actors over
        // operations.
        switch (Take())
        {
            case "left": ReadSpeech(StorySide.Left); break;
            case "centre": ReadSpeech(StorySide.Left, centred: true); break;
            case "right": ReadSpeech(StorySide.Right); break;
            case "hide": _beat.Add(new HidePanels()); break;
            case "halt": _beat.Add(new Halt()); break;
            case "next": _beat.Add(new ShowNext()); break;
            case "icon": _beat.Add(new ShowIcon((int)Number(Take()))); break;
            case "armour": ShowArmour(Take()); break;
            case "colour":
                // The side has to be written, and any word but "right" means left. In "colour red"
                // the word red is used up as the side, and the colour is reported as missing.
                var side = Take() == "right" ? StorySide.Right : StorySide.Left;
                if (TakeColour() is { } colour) _beat.Add(new ColourText(side, colour));
                else Fault("a colour is white, cyan or red");
                break;
            case var name when _cast.IsActor(name): ReadAction(name); break;
            case var name: ReadOperation(name); break;
        }
    }

    // PANEL [high|low] [SPEAKER] [COLOUR] [pause] [talk_N] [fixed] ["LINE" | @KEY]
    private void ReadSpeech(StorySide side, bool centred = false)
    {
        // The parts must stand in the order shown above. Each is taken only if it is next in the
        // queue; a misplaced one stays there, and ReadBeat reports it.
        _beat.Add(new ShowPanel(side));
        if (centred) _beat.Add(new CentrePanel());
        if (side == StorySide.Left && Peek() is "high" or "low") _beat.Add(new RaisePanel(Take() == "high"));

        string speaker = "";
        if (_cast.IsSpeaker(Peek())) _beat.Add(new NameSpeaker(side, speaker = Take()));
        if (TakeColour() is { } colour) _beat.Add(new ColourText(side, colour));
        // This ends the beat in the middle of a command: panel and name come first, and 0.1
        // seconds later the sound and the line follow in a beat of their own. One row can so give
        // two beats.
        if (Took("pause")) EndBeat(new StoryWait(NamePause));
        if (Peek() is "talk_1" or "talk_2" or "talk_3") _beat.Add(new TalkSound(Take()[^1] - '0'));

        bool same = Took("fixed");
        if (Peek().StartsWith('@')) _beat.Add(new SayText(side, Take()[1..]));
        // A lone quote sign doesn't match, since the pattern needs two signs; it stays in the
        // queue and is reported.
        if (Peek() is not ['"', .., '"'] text) return;
        Take();
        if (speaker == "") Fault("a line needs a speaker");
        // The first line of step 3 in stage 22 gets the key 22.3, the second 22.3.2, the third
        // 22.3.3. A line put in before others therefore moves their keys.
        string key = ++_lines == 1 ? $"{_stage}.{_step}" : $"{_stage}.{_step}.{_lines}";
        _beat.Add(new SayLine(side, speaker, key, Unquote(text), same));
    }

    // Texts are quoted as in the files of the other languages.
    private string Unquote(string text)
    {
        // The text is read as a JSON string, quotes included, so \n and \" work while \' is a
        // fault and gives an empty line.
        try { return JsonSerializer.Deserialize<string>(text)!; }
        catch (JsonException)
        {
            Fault($"{text} has a sign that must be written otherwise");
            return "";
        }
    }

    // ACTOR attack > idle, ACTOR loop walk, ACTOR > idle, ACTOR turn ...
    private void ReadAction(string actor)
    {
        switch (Take())
        {
            case "turn": _beat.Add(new TurnActor(actor)); break;
            case "on": _beat.Add(new SwitchActor(actor, true)); break;
            case "off": _beat.Add(new SwitchActor(actor, false)); break;
            case "alpha": _beat.Add(new FadeActor(actor, Number(Take()))); break;
            case "x": Place(actor, "x", Take()); break;
            case "z": Place(actor, "z", Take()); break;
            case "loop": _beat.Add(new PlayAnimation(actor, TakeAnimation(actor), Loop: true)); break;
            // The first > was already taken as the verb, so its animation is queued here; the loop
            // below takes those that follow. "attack > idle > walk" plays the first and queues
            // two.
            case ">": _beat.Add(new QueueAnimation(actor, TakeAnimation(actor))); break;
            // Any other word is taken for an animation, so a mistyped verb is reported as
            // something the actor can't do.
            case var animation:
                CheckAnimation(actor, animation);
                _beat.Add(new PlayAnimation(actor, animation, Loop: false));
                break;
        }
        while (Took(">")) _beat.Add(new QueueAnimation(actor, TakeAnimation(actor)));
    }

    /// <summary>
    /// An actor's name, and perhaps a signed distance without a blank between: "hero-1.5" gives
    /// "hero" and "-1.5". Plain numbers such as "-3" don't match, because a small letter must come
    /// first.
    /// </summary>
    [GeneratedRegex(@"^([a-z]\w*)([+-].+)?$")]
    private static partial Regex Beside();

    private void Place(string actor, string axis, string place)
    {
        var beside = Beside().Match(place);
        // A plain number is a place by itself, with null for the neighbour. Beside an actor the
        // number is the distance, 0 if none is written.
        if (!beside.Success) _beat.Add(new PlaceActor(actor, axis, null, Number(place)));
        else if (!_cast.IsActor(beside.Groups[1].Value)) Fault($"there is no actor \"{beside.Groups[1].Value}\"");
        else _beat.Add(new PlaceActor(actor, axis, beside.Groups[1].Value, beside.Groups[2].Success ? Number(beside.Groups[2].Value) : 0));
    }

    private void ReadOperation(string name)
    {
        // Null means there was no sign =, while an empty value means nothing followed it. Both
        // fail for a field, but only null lets a plain operation pass.
        string? value = Took("=") ? Take() : null;
        string? argument = Peek().StartsWith('(') ? Take()[1..^1] : null;
        switch (_cast.Find(name))
        {
            case null:
                Fault($"there is no command, actor or operation \"{name}\"");
                // The rest belongs to the unknown name; left in the queue, it would be reported a
                // second time.
                _words.Clear();
                break;
            case { Kind: StoryOperationKind.Field } field when value is { Length: > 0 }:
                _beat.Add(new SetField(field.Component, name, value));
                break;
            case { Kind: StoryOperationKind.WithArgument } call when argument is { Length: > 0 }:
                _beat.Add(new CallOperation(call.Component, name, argument));
                break;
            case { Kind: StoryOperationKind.Plain } call when value == null && argument == null:
                _beat.Add(new CallOperation(call.Component, name, null));
                break;
            // Reached when the name is known but written in the wrong form; its kind tells which
            // form was needed.
            case { Kind: var kind }:
                Fault(name + (kind == StoryOperationKind.Field ? " needs a value" : kind == StoryOperationKind.WithArgument ? " needs an argument" : " stands alone"));
                break;
        }
    }

    /// <summary>The panels make room for the info banner with a new suit.</summary>
    private void ShowArmour(string number) => _beat.AddRange(
    [
        new HidePanels(),
        new CallOperation("player_act", "new_battle_home_show", null),
        new SetField("event_script", "event_info_y_pos", "60"),
        new ShowIcon((int)Number(number)),
        new CallOperation("sound_script", "item_get_play", null),
        new CallOperation("effect_script", "FX_item_get_play", null),
        new SetField("armor_script", "get_armor_num", number),
        new CallOperation("text_script", "set_text_armor_name", number),
        new CallOperation("event_script", "set_text_cloth_open", null),
    ]);

    /// <summary>
    /// An empty queue gives an empty word, so the readers can compare without a check for null.
    /// Take does the same, and a missing word is then reported by whoever needs it, such as Number.
    /// </summary>
    private string Peek() => _words.TryPeek(out string? word) ? word : "";

    private string Take() => _words.TryDequeue(out string? word) ? word : "";

    private bool Took(string word) => Peek() == word && _words.TryDequeue(out _);

    /// <summary>
    /// Null means that the next word is no colour; it stays in the queue.
    /// </summary>
    private StoryColour? TakeColour() =>
        Took("white") ? StoryColour.White : Took("cyan") ? StoryColour.Cyan : Took("red") ? StoryColour.Red : null;

    private string TakeAnimation(string actor)
    {
        string animation = Take();
        CheckAnimation(actor, animation);
        return animation;
    }

    private void CheckAnimation(string actor, string animation)
    {
        // Only reports. The callers add the command all the same, and reading goes on.
        if (!_cast.CanPlay(actor, animation)) Fault($"{actor} can't \"{animation}\"");
    }

    private float Number(string text)
    {
        // The invariant culture keeps 0.5 the same on a system that writes decimals with a comma.
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)) return number;
        Fault($"\"{text}\" is no number");
        return 0;
    }

    /// <summary>
    /// The row is the one read last. What EndStep finds therefore carries the row at which the next
    /// step begins, or the last row of the file.
    /// </summary>
    private void Fault(string text) => _faults.Add($"{_name}:{_row}: {text}");
}
