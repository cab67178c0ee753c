using System.Security.Cryptography;
using System.Text;

namespace KX;

/// <summary>
/// The list of all preferences: three lines for each, its key in Base64, its type and its value. The value of a text is
/// the name of the file that holds it.
/// </summary>
public static class PreferenceManifest
{
    public static string Write(IEnumerable<KeyValuePair<string, Preference>> entries)
    {
        var text = new StringBuilder();
        foreach (var (key, (type, value)) in entries)
        {
            text.Append(Convert.ToBase64String(Encoding.UTF8.GetBytes(key))).Append('\n');
            text.Append(type).Append('\n');
            text.Append(type == PreferenceType.Text ? NameOf(key) : value).Append('\n');
        }
        return text.ToString();
    }

    public static IEnumerable<(string key, string type, string value)> Read(string manifest)
    {
        var lines = manifest.Split('\n');
        for (var i = 0; i < lines.Length - 1; i += 3)
        {
            if (i + 2 >= lines.Length) throw new FormatException($"The entry in line {i + 1} is cut off");
            yield return (Decode(lines[i]), lines[i + 1], lines[i + 2]);
        }
    }

    /// <summary>The files that the manifest's texts are in.</summary>
    public static IEnumerable<string> NamesIn(string manifest)
        => Read(manifest).Where(entry => entry.type == PreferenceType.Text).Select(entry => entry.value);

    public static string NameOf(string key) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(key)));

    public static string Decode(string base64) => Encoding.UTF8.GetString(Convert.FromBase64String(base64));
}
