using System.Security.Cryptography;
using System.Text;
using KX.Engine;

namespace KX;

/// <summary>
/// The list of all preferences: three lines for each, its key in Base64, its type and its value. The value of a text is
/// the name of the file that holds it.
/// </summary>
public static class PreferenceManifest
{
    /// <summary>Older versions of the game would lose or misread what only this one knows. They tell the player, and leave all as it is.</summary>
    public static readonly int Form = ProductInfo.VERSION.number;

    /// <summary>The first entry says in which form all is. Games from before there were such numbers take it for a preference, and keep it.</summary>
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

    /// <summary>0 if it doesn't say so.</summary>
    public static int ReadForm(string manifest)
    {
        var entry = EntriesOf(manifest).FirstOrDefault(lines => lines[0] == FormKey);
        return PreferenceType.TryParse(entry?[2], out int form) ? form : 0;
    }

    /// <summary>Gives all entries before the one that can't be read.</summary>
    public static IEnumerable<(string key, string type, string value)> Read(string manifest)
    {
        foreach (var lines in EntriesOf(manifest))
            if (lines[0] != FormKey) yield return (Decode(lines[0]), lines[1], lines[2]);
        if (!IsWhole(manifest)) throw new FormatException("The last entry is cut off");
    }

    public static bool IsWhole(string manifest) => manifest.Split('\n') is [.., ""] lines && lines.Length % 3 == 1;

    /// <summary>The files that the manifest's texts are in.</summary>
    public static IEnumerable<string> NamesIn(string manifest)
        => EntriesOf(manifest).Where(lines => lines[1] == PreferenceType.Text).Select(lines => lines[2]);

    public static string NameOf(string key) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key)));

    public static string Decode(string base64) => Encoding.UTF8.GetString(Convert.FromBase64String(base64));

    /// <summary>All entries without a last one that is cut off: even its last line may be incomplete.</summary>
    private static IEnumerable<string[]> EntriesOf(string manifest) => manifest.Split('\n')[..^1].Chunk(3).Where(lines => lines.Length == 3);
}
