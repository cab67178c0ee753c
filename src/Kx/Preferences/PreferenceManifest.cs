using System.Security.Cryptography;
using System.Text;
using KX.Engine;

namespace KX;

/// <summary>
/// The list of all preferences. Each has three lines: its key in Base64, its type and its value. The value of a text is the name of the file that
/// holds it.
/// </summary>
public static class PreferenceManifest
{
    /// <summary>
    /// The format version of the saves, which is the release number of the game. An older version of the game leaves newer saves unchanged, because
    /// it could lose or misread values.
    /// </summary>
    public static readonly int Form = ProductInfo.ReleaseNumber;

    /// <summary>The key of the first entry, which contains the format version. It is "Form" in Base64.</summary>
    private const string FormKey = "Rm9ybQ==";

    public static string Write(IEnumerable<KeyValuePair<string, Preference>> entries)
    {
        var text = new StringBuilder($"{FormKey}\n{PreferenceType.Int}\n{Form}\n");
        foreach (var (key, (type, value)) in entries)
        {
            text.Append(Convert.ToBase64String(Encoding.UTF8.GetBytes(key))).Append('\n');
            text.Append(type).Append('\n');
            text.Append(type == PreferenceType.Text ? NameOf(key) : value).Append('\n');
        }
        return text.ToString();
    }

    /// <summary>0 if the manifest has no format version.</summary>
    public static int ReadFormatVersion(string manifest)
    {
        var entry = EntriesOf(manifest).FirstOrDefault(lines => lines[0] == FormKey);
        return PreferenceType.TryParse(entry?[2], out int form) ? form : 0;
    }

    /// <summary>Returns the entries, and throws at the first one that can't be read.</summary>
    public static IEnumerable<(string key, string type, string value)> Read(string manifest)
    {
        foreach (var lines in EntriesOf(manifest))
            if (lines[0] != FormKey) yield return (Decode(lines[0]), lines[1], lines[2]);
        if (!IsComplete(manifest)) throw new FormatException("The last entry is cut off");
    }

    public static bool IsComplete(string manifest) => manifest.Split('\n') is [.., ""] lines && lines.Length % 3 == 1;

    /// <summary>The names of the files that contain the texts.</summary>
    public static IEnumerable<string> NamesIn(string manifest)
        => EntriesOf(manifest).Where(lines => lines[1] == PreferenceType.Text).Select(lines => lines[2]);

    public static string NameOf(string key) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key)));

    public static string Decode(string base64) => Encoding.UTF8.GetString(Convert.FromBase64String(base64));

    /// <summary>All complete entries. The last line may be incomplete, and is ignored.</summary>
    private static IEnumerable<string[]> EntriesOf(string manifest) => manifest.Split('\n')[..^1].Chunk(3).Where(lines => lines.Length == 3);
}
