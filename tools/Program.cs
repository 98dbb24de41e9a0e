using AshenBloom.Tools;

// Each tool is one class; the first word picks it, the rest are its own arguments.
var commands = new Dictionary<string, (Action<string[]> Run, string Help)>
{
    ["sheet"] = (SheetCommand.Run, SheetCommand.Help),
    ["pieces"] = (PiecesCommand.Run, PiecesCommand.Help),
    ["places"] = (PlacesCommand.Run, PlacesCommand.Help),
    ["story"] = (TaleCommand.Run, TaleCommand.Help),
    ["curve"] = (CurveCommand.Run, CurveCommand.Help),
    ["shot"] = (ShotCommand.Run, ShotCommand.Help),
    ["whim"] = (WhimCommand.Run, WhimCommand.Help),
};

if (args.Length == 0 || !commands.TryGetValue(args[0], out var command))
{
    foreach (var (_, help) in commands.Values) Console.WriteLine(help);
    return 1;
}
try
{
    command.Run(args[1..]);
}
catch (ArgumentException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}
return Environment.ExitCode;
