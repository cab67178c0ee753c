using System.Text;

namespace KX;

public static class TUtilities
{
    public static string GetTPath() => "";

    /// <summary>
    /// Each UTF-8 byte of the text XORed with <paramref name="k"/>, as a character of its own. It only makes a text
    /// unreadable at a glance; it keeps no secret.
    /// </summary>
    public static string Convert(string str, int k)
        => string.Concat(Encoding.UTF8.GetBytes(str).Select(code => checked((char)(code ^ k))));

    /// <summary>White space around the path does not count.</summary>
    public static string ReadAllText(string path) => File.ReadAllText(path.Trim());

    /// <inheritdoc cref="ReadAllText"/>
    public static byte[] ReadAllBytes(string path) => File.ReadAllBytes(path.Trim());
}
