/*
 * Exercises saving and loading of preferences in a real temporary folder, including damaged,
 * locked and half-written files. The usual path is Write, which opens a store and flushes and
 * settles each value, and then Gold, which reads the value back through a newly opened store. Each
 * save moves the former one to the backup, so Write(1, 2) leaves 2 in the main file and 1 in the
 * backup, and many expected numbers rest on that. A folder admits one open store at a time, so
 * each must be disposed before the next is opened. The last tests cover region-independent numbers
 * and amounts that stop at the limits of decimal.
 */
using System.Globalization;
using Xunit;

namespace AshenBloom.Engine.Tests;

public sealed class StoreTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees the files of another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("store-").FullName;
    private readonly List<string> _log = [];

    private string Main => Path.Combine(_folder, "save.xml");
    private string Backup => Path.Combine(_folder, "save.backup.xml");

    private SaveFolder Open() => new(_folder, _log.Add);

    private void Write(params int[] golds)
    {
        // Disposed on return, which frees the folder for the next Open.
        using var store = Open();
        foreach (int gold in golds)
        {
            store.Set("GOLD", gold);
            store.Flush();
            // Waiting here makes every value a save of its own, so the one before it is certain to
            // be in the backup.
            Assert.True(store.Settle());
        }
    }

    private int Gold()
    {
        using var store = Open();
        // -1 is never saved by these tests, so it can only mean that no value was found.
        return store.GetInt("GOLD", -1);
    }

    [Fact]
    public void Every_value_comes_back_as_it_was()
    {
        object[] values =
        [
            0, int.MinValue, 0.1f, 1e-45f, float.MaxValue, float.NaN, float.NegativeInfinity, -0f,
            "", " ", " a\r\nb\tc ", "100%", "%41 %zz %", "<a href=\"x\">&amp;</a>", "\0\u0001\u001F", "重生 🌸", "79228162514264337593543950335",
        ];
        using (var store = Open())
        {
            for (int i = 0; i < values.Length; i++)
            {
                // The value is part of its key, so keys go through the same odd characters; the
                // index keeps them apart.
                string key = $"{values[i]} {i}";
                if (values[i] is int whole) store.Set(key, whole);
                else if (values[i] is float real) store.Set(key, real);
                else store.Set(key, (string)values[i]);
            }
            // No Settle follows: the values come back only if Dispose lets the flushed write
            // finish.
            store.Flush();
        }
        using var again = Open();
        // Compared as boxed objects, so an int that came back as a float or a string would fail,
        // while NaN equals itself.
        Assert.Equal(values, values.Select((v, i) => again.Get($"{v} {i}")));
        Assert.Equal(values.Length, again.Keys.Count);
    }

    [Fact]
    public void The_file_has_the_form_that_copies_of_it_exchange()
    {
        var store = new PreferenceStore();
        store.Set("NAME", "Tavish");
        store.Set("GEM", 12);
        store.Set("HALF", 0.5f);
        string text = store.Export();
        // Indentation and comment lines are dropped before comparing. The entries come out sorted
        // by key, not in the order in which they were set.
        Assert.Equal("""<map><int name="GEM" value="12" /><float name="HALF" value="0.5" /><string name="NAME">Tavish</string></map>""",
            string.Concat(text.Split('\n').Select(l => l.Trim()).Where(l => !l.StartsWith("<!--"))));
        store.DeleteAll();
        store.Import("""<?xml version='1.0' encoding='utf-8' standalone='yes' ?><map><long name="OTHER" value="3"/><int name="GEM" value="13"/></map>""");
        Assert.Equal((13, 3), (store.GetInt("GEM"), store.GetInt("OTHER")));
        store.Import("<map><long name='GEM' value='5000000000'/><float name='GOLD' value='7.5'/><string name='HALF'>0,5</string></map>");
        // A number too large for int stops at int.MaxValue but keeps its digits as a string; 7.5
        // read as int loses its fraction, and "0,5" with a comma still reads as 0.5.
        Assert.Equal((int.MaxValue, "5000000000", "7.5", 7, 0.5f),
            (store.GetInt("GEM"), store.GetString("GEM"), store.GetString("GOLD"), store.GetInt("GOLD"), store.GetFloat("HALF")));
    }

    /// <summary>
    /// In order: empty, cut off, a value that is no number, no value at all, a foreign root, and an
    /// entity declared in a document type.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("<map><int name=\"GOLD\" value=\"7\"/>")]
    [InlineData("<map><int name=\"GOLD\" value=\"seven\"/></map>")]
    [InlineData("<map><int name=\"GOLD\"/></map>")]
    [InlineData("<html/>")]
    [InlineData("<!DOCTYPE map [<!ENTITY e \"x\">]><map><string name=\"GOLD\">&e;</string></map>")]
    public void A_damaged_file_gives_way_to_the_backup_and_is_kept(string damaged)
    {
        Write(1, 2);
        File.WriteAllText(Main, damaged);
        using (var store = Open())
        {
            Assert.Equal(1, store.GetInt("GOLD"));
            Assert.Contains("goes on from the one before", store.Damage);
        }
        // The bad file is set aside under another name with its content unchanged, so it can still
        // be examined.
        Assert.Equal(damaged, File.ReadAllText(Assert.Single(Directory.GetFiles(_folder, "*damaged*"))));
        Assert.Contains(_log, l => l.Contains("is damaged"));

        // The next save must not cost the good backup.
        Write(3);
        // Without the main file the store must fall back on the backup. It still holds 1, so
        // saving 3 did not push the damaged file into its place.
        File.Delete(Main);
        Assert.Equal(1, Gold());
    }

    [Fact]
    public void A_damaged_file_that_still_reads_is_found_out()
    {
        Write(1, 2345);
        string whole = File.ReadAllText(Main);
        // The changed digit leaves well-formed XML with a valid number, so only the checksum can
        // tell. The backup's 1 is the answer.
        File.WriteAllText(Main, whole.Replace("2345", "2945"));
        Assert.Equal(1, Gold());
        File.WriteAllText(Main, whole[..whole.IndexOf("<!--")].Replace("2345", "2945")); // from a time or a hand that knows no checksum
        Assert.Equal(2945, Gold());
    }

    [Fact]
    public void Whoever_loses_a_whole_save_is_told()
    {
        Write(1, 2);
        foreach (string file in (string[])[Main, Backup]) File.WriteAllText(file, "<map>");
        using (var store = Open()) Assert.Contains("A new game begins", store.Damage);
        // The first opening put both bad files aside, so the second finds nothing to complain
        // about.
        using (var store = Open()) Assert.Equal("", store.Damage);
        Assert.Equal(2, Directory.GetFiles(_folder, "*damaged*").Length);
    }

    [Fact]
    public void A_save_out_of_reach_is_never_written_over()
    {
        Write(7);
        // An exclusive handle makes the file unreadable without damaging it. Opening must throw
        // here: starting from the backup or from nothing would let the next save replace a good
        // file.
        using (new FileStream(Main, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Contains("can't be read", Assert.Throws<SaveException>(Open).Message);
        Assert.Equal(7, Gold());
    }

    [Fact]
    public void A_crash_between_two_files_loses_nothing()
    {
        Write(1, 2);
        File.Move(Main, Backup, overwrite: true);          // the old one put away, the new one not yet in place
        // A half-written new file must neither be read nor stop the next save, which Write(4)
        // proves.
        File.WriteAllText(Path.Combine(_folder, "save.new.xml"), "<map><int na");
        Assert.Equal(2, Gold());
        Write(4);
        Assert.Equal(4, Gold());
    }

    [Fact]
    public void A_second_game_is_kept_out_until_the_first_has_ended()
    {
        // The first store is still open inside the using; once it is disposed, the same folder
        // opens again.
        using (Open()) Assert.Contains("already running", Assert.Throws<SaveException>(Open).Message);
        Open().Dispose();
    }

    [Fact]
    public void A_store_that_cannot_write_says_so_keeps_its_values_and_writes_later()
    {
        using var store = Open();
        store.Set("GOLD", 5);
        Directory.CreateDirectory(Path.Combine(_folder, "save.new.xml")); // nothing can be written in its place
        store.Flush();
        // Settle reports the failed write through its result instead of throwing, and Trouble
        // holds the message.
        Assert.False(store.Settle());
        Assert.NotEqual("", store.Trouble);
        Assert.Equal(5, store.GetInt("GOLD"));

        Directory.Delete(Path.Combine(_folder, "save.new.xml"));
        store.Flush(); // nothing new was set, but the last values are still owed
        Assert.True(store.Settle());
        Assert.Contains("value=\"5\"", File.ReadAllText(Main));
    }

    [Fact]
    public void Many_flushes_end_with_the_newest_values()
    {
        // 501 flushes without waiting for any: whichever writes are really made, the last on disk
        // after Dispose must be 500.
        using (var store = Open())
            for (int i = 0; i <= 500; i++)
            {
                store.Set("GOLD", i);
                store.Flush();
            }
        Assert.Equal(500, Gold());
    }

    [Theory]
    [InlineData("12345.678", 12345.678)]
    [InlineData("12345,678", 12345.678)]
    [InlineData("1E+3", 1000)]
    [InlineData("", -1)]
    [InlineData("much", -1)]
    public void Numbers_read_the_same_in_every_region(string text, double value)
    {
        var before = CultureInfo.CurrentCulture;
        // German writes a decimal comma and groups digits with points, so parsing by the current
        // culture would misread "12345.678". Empty and unreadable texts give the fallback, -1.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            Assert.Equal((decimal)value, Plain.Decimal(text, -1));
            Assert.Equal((float)value, Plain.Float(text, -1));
            Assert.Equal("2.3", Plain.Text(13 * 0.1f + 1f));
        }
        finally { CultureInfo.CurrentCulture = before; }
    }

    [Fact]
    public void Large_amounts_stop_at_the_largest()
    {
        const decimal max = decimal.MaxValue, min = decimal.MinValue;
        // Plain decimal arithmetic throws on overflow; Big stops at the nearer limit instead, and
        // turns NaN into 0.
        Assert.Equal([max, min, max, min, max, min, 0],
            [Big.Add(max, 1), Big.Sub(min, 1), Big.Mul(max, 2), Big.Mul(max, -2), Big.From(float.PositiveInfinity), Big.From(-1e29f), Big.From(float.NaN)]);
        Assert.Equal(0.1m, Big.From(0.1f));
        // The literal becomes 2^96 as a float, one more than decimal.MaxValue. The next float
        // below it still fits and must convert to nearly the same amount.
        Assert.True(Big.From(MathF.BitDecrement(7.9228163e28f)) > 7.9e28m);
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
