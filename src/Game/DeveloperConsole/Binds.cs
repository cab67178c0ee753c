using System.Xml;
using System.Xml.Serialization;
using KX.Engine;

namespace VL2.DeveloperConsole;

/// <summary>Lists of commands by their names, as their files have them.</summary>
[XmlRoot("Data")]
public sealed class Binds
{
    public List<Item> items { get; set; } = [];

    public Item? Find(string name) => items.Find(item => item.IsNamed(name));

    /// <summary>Takes over all lists. One with the name of another replaces it, and stays in its place.</summary>
    public void Merge(Binds others)
    {
        foreach (var other in others.items)
        {
            var known = items.FindIndex(item => item.IsNamed(other.name));
            if (known < 0) items.Add(other);
            else items[known] = other;
        }
    }

    public sealed class Item
    {
        public string name { get; set; } = "";

        public List<string> commands { get; set; } = [];

        /// <summary>Whether the list runs as soon as it is read.</summary>
        public bool autostart { get; set; }

        public bool IsNamed(string other) => name.Trim().Equals(other.Trim(), StringComparison.OrdinalIgnoreCase);
    }
}

/// <summary>
/// Reads and writes files of commands in the game's own folder. What lies anywhere else, such as in a folder that somebody has just unpacked, never
/// runs by itself.
/// </summary>
internal static class BindFile
{
    private static readonly XmlSerializer form = new(typeof(Binds));

    /// <exception cref="FormatException">The name could lead out of the folder.</exception>
    public static string GetPath(string fileName)
    {
        var isPlain = fileName.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.') && !fileName.StartsWith('.');
        if (!isPlain || fileName == "") throw new FormatException($"`{fileName}` can't be the name of a file: take letters, digits, - and _");
        return Path.Combine(DataFolder.Path, $"{fileName.ToLowerInvariant()}.xml");
    }

    /// <returns>Where the file is now.</returns>
    public static string Write(string fileName, Binds binds)
    {
        var path = GetPath(fileName);
        using var text = new MemoryStream();
        form.Serialize(text, binds);
        SafeFile.Write(path, text.ToArray());
        return path;
    }

    /// <exception cref="FormatException">The file is damaged.</exception>
    public static Binds Read(string path) => Parse(File.ReadAllText(path));

    /// <exception cref="FormatException">The text is damaged.</exception>
    public static Binds Parse(string text)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text));
            return (Binds)form.Deserialize(reader)!;
        }
        catch (InvalidOperationException error)
        {
            throw new FormatException($"These are no commands: {error.InnerException?.Message ?? error.Message}");
        }
    }
}
