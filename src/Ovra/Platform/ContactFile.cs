using System.Text;
using System.Text.RegularExpressions;

namespace Ovra.Platform;

/// <summary>People as phones and mail programs exchange them: vCard files of any version.</summary>
public static partial class ContactFile
{
    [GeneratedRegex(@"\r?\n[ \t]")]
    private static partial Regex Fold();

    [GeneratedRegex(@"=\r?\n")]
    private static partial Regex SoftBreak();

    /// <summary>The text of such a file: UTF-8 or, by its mark, UTF-16; whatever is neither was written by an older program.</summary>
    public static string Text(byte[] file)
    {
        using var reader = new StreamReader(
            new MemoryStream(file),
            new UTF8Encoding(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true),
            detectEncodingFromByteOrderMarks: true
        );
        try
        {
            return reader.ReadToEnd();
        }
        catch (DecoderFallbackException)
        {
            return Encoding.Latin1.GetString(file);
        }
    }

    /// <summary>Everybody with at least one phone number. Who has no name is called by the number.</summary>
    public static List<Contact> Read(string file)
    {
        var people = new List<Contact>();
        string name = "",
            parts = "";
        var phones = new List<string>();
        // Old files end their lines with a return alone.
        file = file.Replace("\r\n", "\n").Replace('\r', '\n');
        foreach (var line in SoftBreak().Replace(Fold().Replace(file, ""), "").Split('\n'))
        {
            var colon = line.IndexOf(':');
            if (colon < 0)
                continue;
            var head = line[..colon].ToUpperInvariant().Split(';');
            var value = Plain(line[(colon + 1)..], head.Any(h => h.EndsWith("QUOTED-PRINTABLE")));
            // Some programs number their lines: "item1.TEL".
            switch (head[0][(head[0].IndexOf('.') + 1)..])
            {
                case "BEGIN":
                    name = "";
                    parts = "";
                    phones = [];
                    break;
                case "FN":
                    name = Unescaped(value);
                    break;
                // Family name; given name; more.
                case "N":
                    parts = string.Join(' ', value.Split(';').Take(2).Reverse().Select(Unescaped).Where(p => p != ""));
                    break;
                case "TEL" when value.Replace("tel:", "", StringComparison.OrdinalIgnoreCase).Trim() is { Length: > 0 } phone:
                    phones.Add(phone);
                    break;
                case "END" when phones.Count > 0:
                    people.Add(
                        new Contact(
                            name != "" ? name
                                : parts != "" ? parts
                                : phones[0],
                            phones
                        )
                    );
                    break;
            }
        }
        return people;
    }

    public static string Write(IEnumerable<Contact> people)
    {
        static string Escaped(string text) => text.Replace("\\", "\\\\").Replace("\n", "\\n").Replace(",", "\\,").Replace(";", "\\;");
        var file = new StringBuilder();
        foreach (var person in people)
        {
            file.Append("BEGIN:VCARD\r\nVERSION:4.0\r\nFN:").Append(Escaped(person.Name)).Append("\r\n");
            foreach (var phone in person.Phones)
                file.Append("TEL:").Append(phone).Append("\r\n");
            file.Append("END:VCARD\r\n");
        }
        return file.ToString();
    }

    static string Unescaped(string text) =>
        Regex.Replace(text, @"\\(.)", m => m.Groups[1].Value is "n" or "N" ? " " : m.Groups[1].Value).Trim();

    static string Plain(string value, bool quoted)
    {
        if (!quoted)
            return value;
        var bytes = new List<byte>();
        for (var i = 0; i < value.Length; i++)
        {
            if (
                value[i] == '='
                && i + 2 < value.Length
                && byte.TryParse(value.AsSpan(i + 1, 2), System.Globalization.NumberStyles.HexNumber, null, out var code)
            )
            {
                bytes.Add(code);
                i += 2;
            }
            else
                bytes.AddRange(Encoding.UTF8.GetBytes(value[i].ToString()));
        }
        return Encoding.UTF8.GetString([.. bytes]);
    }
}
