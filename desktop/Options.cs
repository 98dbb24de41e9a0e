/*
 * Turns the command line into the record that Program starts from. Read begins with the defaults
 * and swaps the record for a changed copy at each option, so a later option overrides an earlier
 * one. A wrong argument ends it with an ArgumentException whose message Program prints as it is.
 */
using AshenBloom.Engine;
using AshenBloom.Game;

namespace AshenBloom;

/// <summary>What was asked for at the start.</summary>
internal sealed record Options
{
    public const string Help = """
        Ashen Bloom

          --save DIR        keep the save in this folder
          --language CODE   play in this language: KOREA, ENGLISH, JAPAN, RUSIA, TAIWAN, CHINA, POLAND, ITALY,
                            FRANCE, GERMANY, PORTUGAL, INDONESIA, SPAIN, TURKEY or EGYPT
          --software        draw without the graphics card
          --opengl          draw with OpenGL even if there is no graphics card
          --fps             show frames a second in the window's title
          --developer       show developer controls
          --version         tell the version and end
          --help            show this and end
        """;

    public string Save { get; init; } = SaveFolder.Usual;
    /// <summary>
    /// Null leaves the language in the save untouched.
    /// </summary>
    public string? Language { get; init; }
    public bool Software { get; init; }
    public bool OpenGl { get; init; }
    public bool Fps { get; init; }
    public bool Developer { get; init; }

    /// <summary>Something to tell instead of playing.</summary>
    public string? Answer { get; init; }

    /// <exception cref="ArgumentException">Says what is wrong, for the player.</exception>
    public static Options Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            // Moves i on to the value, so that the loop doesn't take it for an option. As i has
            // moved before the check, args[i - 1] is the option itself: for "--save --fps" i goes
            // from 0 to 1 and the message names --save.
            string Value(string what) => ++i < args.Length && !args[i].StartsWith("--", StringComparison.Ordinal)
                ? args[i] : throw new ArgumentException($"{args[i - 1]} needs {what} after it.");
            // Reading goes on after --help or --version, so a wrong option behind them still
            // throws.
            options = args[i] switch
            {
                "--save" => options with { Save = Value("a folder") },
                "--language" => options with { Language = Texts.LanguageCode(Value("a language code")) },
                "--software" => options with { Software = true },
                "--opengl" => options with { OpenGl = true },
                "--fps" => options with { Fps = true },
                "--developer" => options with { Developer = true },
                "--help" or "-h" => options with { Answer = Help },
                "--version" => options with { Answer = typeof(Options).Assembly.GetName().Version!.ToString(3) },
                var other => throw new ArgumentException($"There is no option \"{other}\"; --help shows all."),
            };
        }
        return options;
    }
}
