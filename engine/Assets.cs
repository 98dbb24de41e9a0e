namespace AshenBloom.Engine;

/// <summary>Finds the files of the game: beside the program, or in the source tree while developing.</summary>
public static class Assets
{
    public static string Root { get; set; } = Find();

    /// <summary>Hears of missing and broken files, once each, from any thread.</summary>
    public static Action<string> Report { get; set; } = Console.Error.WriteLine;

    public static string File(string name) => Path.Combine(Root, name);

    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "assets", "ui"))) return Path.Combine(folder.FullName, "assets");
        return Path.Combine(AppContext.BaseDirectory, "assets");
    }
}
