namespace Server.Economy;

/// <summary>What comes by itself to whoever looks in.</summary>
public sealed class Gifts
{
    public required Daily daily;

    /// <summary>On the first days of play, which needn't follow each other.</summary>
    public required Reward[] welcome;

    public sealed class Daily
    {
        /// <summary>Each day's chests wait so many days.</summary>
        public required int keptDays;

        /// <summary>So many of a day's chests can be had twice.</summary>
        public required int doubledADay;
        [NeverNone] public required Reward[] chests;
    }
}
