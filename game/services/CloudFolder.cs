using System.Globalization;
using System.Text;
using System.Text.Json;

namespace AshenBloom.Game;

/// <summary>What a copy of the save tells about itself.</summary>
public sealed record CloudSave(string Name, string Summary, DateTime ModifiedAt, long PlayedTime, long ProgressValue);

/// <summary>
/// Copies of the save in a folder: beside the save, or one that other devices share. Each is two files of the same name,
/// the save and what it tells of itself. All of it runs beside the game, and throws an IOException where the folder fails.
/// </summary>
public sealed class CloudFolder(string folder)
{
    private const int largest = 1 << 24;
    private const string name = "yyyyMMdd-HHmmss-fff";

    /// <summary>The slots' names, the oldest first.</summary>
    public Task<string[]> List() => Task.Run(Slots);

    private string[] Slots() =>
        folder == "" || !Directory.Exists(folder) ? []
            : Directory.GetFiles(folder, "*.json").Select(file => Path.GetFileNameWithoutExtension(file)).Where(slot => TimeOf(slot) != null && File.Exists(At(slot, ".xml")))
                .Order(StringComparer.Ordinal).ToArray();

    private static DateTime? TimeOf(string slot) => DateTime.TryParseExact(slot, name, CultureInfo.InvariantCulture, default, out var time) ? time : null;

    /// <summary>Makes a new slot. It is the newest one, even if a clock ran ahead when another was made.</summary>
    public Task Save(CloudSave about, string save) => Task.Run(() =>
    {
        if (folder == "") throw new IOException("there is no cloud folder");
        var time = about.ModifiedAt.ToUniversalTime();
        if (Slots() is [.., var last] && TimeOf(last) >= time) time = TimeOf(last)!.Value.AddMilliseconds(1);
        Directory.CreateDirectory(folder);
        string slot = time.ToString(name, CultureInfo.InvariantCulture);
        // The second file makes the slot, so the first must be whole by then.
        File.WriteAllText(At(slot, ".xml"), save);
        File.WriteAllText(At(slot, ".json"), JsonSerializer.Serialize(about));
    });

    public Task<string> Read(string slot) => Task.Run(() =>
    {
        string file = At(slot, ".xml");
        if (new FileInfo(file).Length > largest) throw new IOException("it is too large for a save");
        return File.ReadAllText(file, Encoding.UTF8);
    });

    public Task Delete(string slot) => Task.Run(() =>
    {
        File.Delete(At(slot, ".json"));
        File.Delete(At(slot, ".xml"));
    });

    private string At(string slot, string ending) => Path.Combine(folder, slot + ending);
}
