using KX.Content.Data;

namespace Server.Economy;

/// <summary>A test: some people have other values, so that whoever runs a server sees what these change.</summary>
public sealed class Variant
{
    /// <summary>The name by which games know that their players take part.</summary>
    public required string name;

    /// <summary>How many hundredths of all people take part. Nobody is in two tests at once.</summary>
    public required int percent;
    public required Line[] lines;

    /// <summary>All tables as these people have them.</summary>
    internal EconomyData? economy { get; set; }

    /// <summary>One value that is different.</summary>
    public sealed class Line
    {
        /// <summary>
        /// Where the value stands: the file, and then each name on the way and each place in a list, such as "gifts.welcome.0.gold".
        /// </summary>
        public required string at;
        public required DataNode value;

        internal string table => at.Split('.')[0];

        /// <summary>The file with the changed value. None if there is no such value in it.</summary>
        internal DataNode? Change(DataNode file)
        {
            var way = at.Split('.')[1..];
            return way.Length > 0 && file.Find(way) != null ? file.With(way, value) : null;
        }
    }
}
