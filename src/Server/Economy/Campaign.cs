namespace Server.Economy;

public sealed class Campaign : Row
{
    /// <summary>For each star of a map, and so for each difficulty.</summary>
    public required Reward[] stars;

    /// <summary>In each group, for all stars there.</summary>
    public required Chest[] chests;
    public required Group[] groups;

    public sealed class Chest
    {
        public required int stars;
        public required Reward[] rewards;
    }

    public sealed class Group
    {
        public required int maps;

        /// <summary>Opens with so many stars of the groups before, or for its price.</summary>
        public int stars;
        public Price? price;
    }
}
