using System.Xml;
using System.Xml.Serialization;
using KX.Engine;

namespace VL2.DeveloperConsole;

/// <summary>Named scripts of commands, as stored in XML files.</summary>
[XmlRoot("Data")]
public sealed class CommandScripts
{
    public List<Item> items { get; set; } = [];

    public Item? Find(string name) => items.Find(item => item.IsNamed(name));

    /// <summary>Adds all scripts. A script with an existing name replaces the old script at its position.</summary>
    public void Merge(CommandScripts others)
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

        /// <summary>Whether the script runs as soon as its file is imported.</summary>
        public bool autostart { get; set; }

        public bool IsNamed(string other) => name.Trim().Equals(other.Trim(), StringComparison.OrdinalIgnoreCase);
    }
}

/// <summary>Reads and writes script files in the game's data folder.</summary>
internal static class CommandScriptFile
{
    private static readonly XmlSerializer form = new(typeof(CommandScripts));

    /// <exception cref="FormatException">The name can't be used for a file.</exception>
    public static string GetPath(string fileName)
    {
        var isPlain = fileName.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.') && !fileName.StartsWith('.');
        if (!isPlain || fileName == "") throw new FormatException($"`{fileName}` can't be the name of a file: take letters, digits, - and _");
        return Path.Combine(DataFolder.Path, $"{fileName.ToLowerInvariant()}.xml");
    }

    /// <returns>The path of the file.</returns>
    public static string Write(string fileName, CommandScripts commandScripts)
    {
        var path = GetPath(fileName);
        using var text = new MemoryStream();
        form.Serialize(text, commandScripts);
        AtomicFile.Write(path, text.ToArray());
        return path;
    }

    /// <exception cref="FormatException">The file is damaged.</exception>
    public static CommandScripts Read(string path) => Parse(File.ReadAllText(path));

    /// <exception cref="FormatException">The text is damaged.</exception>
    public static CommandScripts Parse(string text)
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(text));
            return (CommandScripts)form.Deserialize(reader)!;
        }
        catch (InvalidOperationException error)
        {
            throw new FormatException($"These are no commands: {error.InnerException?.Message ?? error.Message}");
        }
    }
}
