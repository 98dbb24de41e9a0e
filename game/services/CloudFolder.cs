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
    private const int largest = 1 << 20;

    /// <summary>The slots' names, the oldest first.</summary>
    public Task<string[]> List() => Task.Run(() =>
        folder == "" || !Directory.Exists(folder) ? []
            : Directory.GetFiles(folder, "*.json").Select(file => Path.GetFileNameWithoutExtension(file)).Where(slot => File.Exists(At(slot, ".xml")))
                .Order(StringComparer.Ordinal).ToArray());

    public Task Save(CloudSave about, string save) => Task.Run(() =>
    {
        if (folder == "") throw new IOException("there is no cloud folder");
        Directory.CreateDirectory(folder);
        string slot = about.ModifiedAt.ToUniversalTime().ToString("yyyyMMdd-HHmmss-fff", CultureInfo.InvariantCulture);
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
