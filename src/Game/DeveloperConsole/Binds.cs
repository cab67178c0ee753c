using System.Xml.Serialization;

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
