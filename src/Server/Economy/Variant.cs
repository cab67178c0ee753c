using KX.Content.Data;

namespace Server.Economy;

/// <summary>A test: some people have other values, so that whoever runs a server sees what these change.</summary>
public sealed class Variant
{
    /// <summary>Games know by it that their players take part.</summary>
    public required string name;

    /// <summary>Of all people. Nobody takes part in two tests at once.</summary>
    public required int percent;
    public required Line[] lines;

    /// <summary>All tables as these people have them.</summary>
    internal EconomyData? economy { get; set; }

    /// <summary>One value that is different.</summary>
    public sealed class Line
    {
        /// <summary>Where it stands: the file, and then each name on the way and each place in a list, such as "gifts.welcome.0.gold".</summary>
        public required string at;
        public required DataNode value;

        internal string table => at.Split('.')[0];

        /// <returns>Whether there is such a value in the file.</returns>
        internal bool Change(DataNode file)
        {
            var (node, way) = (file, at.Split('.')[1..]);
            for (var i = 0; i < way.Length; i++)
            {
                var isLast = i == way.Length - 1;
                if (node.kind == DataNode.Kind.List && int.TryParse(way[i], out var place) && place >= 0 && place < node.items.Count)
                    node = isLast ? node.items[place] = value : node.items[place];
                else if (node.members.FindIndex(member => member.name == way[i]) is >= 0 and var member)
                    node = isLast ? (node.members[member] = (way[i], value)).value : node.members[member].value;
                else return false;
            }
            return way.Length > 0;
        }
    }
}
