/*
 * Reads a comma-separated table of weapons into records, one for each row after the first. ReadAll
 * takes the first line as column names and finds cells by them, so the order of most columns is
 * free. An empty number becomes 1 and an empty colour SKColor.Empty, which the drawing code takes
 * as none.
 */
using System.Globalization;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>One row of swords.csv; the columns are explained in assets/figures/README.md.</summary>
public sealed record WeaponLook(
    string Hand, string Name, string Blade, float Wide, float Long, SKColor Metal, string Guard, string End, SKColor Trim,
    float Grip, SKColor Wrap, SKColor Gem, SKColor Glow, string[] Marks, string Aura)
{
    public bool HasShaft => Grip > 45;

    public static WeaponLook[] ReadAll(string path)
    {
        // Cells are cut at every comma, quoted or not, so no text may hold one.
        var lines = File.ReadLines(path).Where(l => l.Length > 0).Select(l => l.Split(',')).ToList();
        var columns = lines[0];
        WeaponLook Read(string[] cells)
        {
            string Text(string column) => cells[Array.IndexOf(columns, column)];
            float Number(string column) => Text(column) == "" ? 1 : float.Parse(Text(column), CultureInfo.InvariantCulture);
            SKColor Colour(string column) => Text(column) == "" ? SKColor.Empty : SKColor.Parse(Text(column));
            return new WeaponLook(Text("hand"), Text("name"), Text("blade"), Number("wide"), Number("long"), Colour("metal"),
                Text("guard"), Text("end"), Colour("trim"), Number("grip"), Colour("wrap"), Colour("gem"), Colour("glow"),
                Text("marks").Split(' ', StringSplitOptions.RemoveEmptyEntries), Text("aura"));
        }
        // The sword of a damaged row looks like another one, so that it costs neither its place in the list nor the other rows.
        WeaponLook? last = null;
        return [.. lines.Skip(1).Select(cells =>
        {
            // Of A, a damaged B and C, B gets A's values but keeps its own first cell as Hand.
            // With no good row before it there is nothing to copy, and the fault goes to the
            // caller.
            try { return last = Read(cells); }
            catch (Exception fault) when (last != null)
            {
                Assets.Report($"{cells[0]} in {Path.GetFileName(path)} can't be read: {fault.Message}");
                return last with { Hand = cells[0] };
            }
        })];
    }
}
