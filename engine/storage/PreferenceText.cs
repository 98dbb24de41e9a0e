using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;

namespace AshenBloom.Engine;

/// <summary>
/// The store's values as text: &lt;map&gt;&lt;int name="K" value="1"/&gt;&lt;string name="K"&gt;text&lt;/string&gt;&lt;/map&gt;. A comment at its end holds
/// its checksum, since a damaged text may well be readable. Texts without one are taken as they are.
/// </summary>
public static partial class PreferenceText
{
    public static string Write(IEnumerable<KeyValuePair<string, object>> values)
    {
        var text = new StringWriter(CultureInfo.InvariantCulture);
        // Entitize keeps line breaks as they are.
        using (var xml = XmlWriter.Create(text, new XmlWriterSettings { Indent = true, NewLineHandling = NewLineHandling.Entitize, OmitXmlDeclaration = true }))
        {
            xml.WriteStartElement("map");
            foreach (var (key, value) in values.OrderBy(v => v.Key, StringComparer.Ordinal))
            {
                xml.WriteStartElement(value switch { int => "int", float => "float", _ => "string" });
                xml.WriteAttributeString("name", Escape(key));
                if (value is string s) xml.WriteString(Escape(s));
                else xml.WriteAttributeString("value", Convert.ToString(value, CultureInfo.InvariantCulture));
                xml.WriteEndElement();
            }
            xml.WriteEndElement();
        }
        return $"{text}\n<!--{Checksum(text.ToString())}-->\n";
    }

    /// <param name="foreign">From elsewhere: only whole numbers and texts count, and what is no number is left out.</param>
    public static Dictionary<string, object> Read(string text, bool foreign = false)
    {
        var values = new Dictionary<string, object>();
        if (Sealed().Match(text) is { Success: true } end && end.Groups[1].Value != Checksum(text[..end.Index])) throw new FormatException("its checksum is wrong");
        try
        {
            using var xml = XmlReader.Create(new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
            xml.MoveToContent();
            if (xml.Name != "map") throw new FormatException($"this is no save but <{xml.Name}>");
            bool empty = xml.IsEmptyElement;
            xml.Read();
            while (!empty && xml.MoveToContent() != XmlNodeType.EndElement)
            {
                string kind = xml.Name, name = Unescape(xml.GetAttribute("name") ?? throw new FormatException($"a value of kind <{kind}> has no name"));
                string? value = xml.GetAttribute("value");
                string content = xml.ReadElementContentAsString();
                // The game knows three kinds; other programs' copies hold more.
                if (foreign && (kind is not ("int" or "string") || (kind == "int" && !int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out _)))) continue;
                if (kind == "int") values[name] = int.Parse(value!, CultureInfo.InvariantCulture);
                else if (kind == "float") values[name] = float.Parse(value!, CultureInfo.InvariantCulture);
                else if (kind == "string") values[name] = Unescape(content);
                else if (kind == "boolean") values[name] = value == "true" ? 1 : 0;
                else if (value != null) values[name] = value;
            }
            // What follows the last tag must be well formed, too.
            while (xml.Read()) { }
        }
        catch (Exception e) when (e is XmlException or ArgumentNullException or OverflowException)
        {
            throw new FormatException(e.Message, e);
        }
        return values;
    }

    private static string Checksum(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 8));

    [GeneratedRegex(@"\n<!--(\w+)-->\s*$")]
    private static partial Regex Sealed();

    // XML can't hold every character; the ones it lacks are written %HH, and so is a "%" that would read as such.
    private static string Escape(string text)
    {
        StringBuilder? escaped = null;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            bool pair = i + 1 < text.Length && char.IsSurrogatePair(c, text[i + 1]);
            bool plain = pair || (c == '%' ? !Escaped().IsMatch(text.AsSpan(i, Math.Min(3, text.Length - i))) : XmlConvert.IsXmlChar(c));
            if (!plain) escaped ??= new StringBuilder(text, 0, i, text.Length + 8);
            if (plain) escaped?.Append(c);
            else if (c < 0x80) escaped!.Append('%').Append(((int)c).ToString("X2"));
            else escaped!.Append('\uFFFD'); // half a character, which no text should have
            if (pair) escaped?.Append(text[i + 1]);
            if (pair) i++;
        }
        return escaped?.ToString() ?? text;
    }

    private static string Unescape(string text) =>
        text.Contains('%') ? Escaped().Replace(text, m => ((char)Convert.ToInt32(m.Value[1..], 16)).ToString()) : text;

    [GeneratedRegex("%[0-9A-Fa-f]{2}")]
    private static partial Regex Escaped();
}
