using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace AshenBloom.Game;

/// <summary>A row of a table: its id and its texts.</summary>
public sealed record TableRow(string Id, Dictionary<string, string> Texts)
{
    /// <summary>Empty where the field is missing or no text.</summary>
    public string this[string field] => Texts.GetValueOrDefault(field) ?? "";
}

/// <summary>
/// The tables of whoever runs the game, in one file: {"email": [{"objectId": "…", "itemId": "…"}]}. A missing file is an empty
/// one; a damaged one throws an InvalidDataException. Runs beside the game.
/// </summary>
public sealed class Tables(string file)
{
    private const int largest = 1 << 24;

    /// <summary>Without the file nothing can be said: it throws an IOException.</summary>
    public bool Needed { get; init; }

    private static readonly JsonSerializerOptions readable = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public Task<TableRow[]> Find(string table) => Task.Run(() => Read(Text()).GetValueOrDefault(table) ?? []);

    public async Task<TableRow?> Get(string table, string id) => (await Find(table)).FirstOrDefault(row => row.Id == id);

    /// <summary>Takes out this row; everything else stays as its writer has it.</summary>
    public Task Delete(string table, string id) => Task.Run(() =>
    {
        var tables = JsonNode.Parse(Text());
        if (tables?[table] is not JsonArray rows || rows.RemoveAll(row => row is JsonObject && $"{row["objectId"]}" == id) == 0) return;
        File.WriteAllText(file + ".new", tables.ToJsonString(readable));
        File.Move(file + ".new", file, overwrite: true);
    });

    private string Text()
    {
        if (!File.Exists(file)) return Needed ? throw new IOException("the tables can't be reached") : "{}";
        if (new FileInfo(file).Length > largest) throw new InvalidDataException("the tables are too large");
        return File.ReadAllText(file);
    }

    internal static Dictionary<string, TableRow[]> Read(string text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            return json.RootElement.EnumerateObject().Where(table => table.Value.ValueKind == JsonValueKind.Array)
                .DistinctBy(table => table.Name).ToDictionary(table => table.Name, table => table.Value.EnumerateArray().Select(Row).OfType<TableRow>().ToArray());
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new InvalidDataException($"the tables are damaged: {e.Message}");
        }
    }

    private static TableRow? Row(JsonElement row)
    {
        if (row.ValueKind != JsonValueKind.Object) return null;
        var texts = new Dictionary<string, string>();
        foreach (var field in row.EnumerateObject())
            if (field.Value.ValueKind == JsonValueKind.String) texts[field.Name] = field.Value.GetString()!;
        texts.Remove("objectId", out var id);
        return new(id ?? "", texts);
    }
}
