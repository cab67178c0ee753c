namespace Server.Economy;

/// <summary>What comes by itself to whoever looks in.</summary>
public sealed class Gifts
{
    public required Daily daily;

    /// <summary>What the first days of play bring, which needn't follow each other.</summary>
    public required Reward[] welcome;

    public sealed class Daily
    {
        /// <summary>For how many days each day's chests wait.</summary>
        public required int keptDays;

        /// <summary>How many of a day's chests can be had twice.</summary>
        public required int doubledADay;
        [NeverNone] public required Reward[] chests;
    }
}
