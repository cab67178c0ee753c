using KX.Content.Data;

namespace Server.Economy;

/// <summary>An A/B test: some players have other values, so that the owner of a server sees their effect.</summary>
public sealed class Variant
{
    /// <summary>The name of the test, which is sent to the clients of its players.</summary>
    public required string name;

    /// <summary>How many percent of all players take part. Nobody is in two tests at once.</summary>
    public required int percent;
    public required Line[] lines;

    /// <summary>All tables as the players in the test have them.</summary>
    internal EconomyData? economy { get; set; }

    /// <summary>One value that is different.</summary>
    public sealed class Line
    {
        /// <summary>The path to the value: the file, and then each member name and list index, such as "gifts.welcome.0.gold".</summary>
        public required string at;
        public required DataNode value;

        internal string table => at.Split('.')[0];

        /// <summary>Returns the file with the changed value; null if the file doesn't have this value.</summary>
        internal DataNode? Change(DataNode file)
        {
            var way = at.Split('.')[1..];
            return way.Length > 0 && file.Find(way) != null ? file.With(way, value) : null;
        }
    }
}
