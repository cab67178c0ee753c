namespace Server.Economy;

/// <summary>Gifts for players who open the game.</summary>
public sealed class Gifts
{
    public required Daily daily;

    /// <summary>The gifts for the first days of play, which needn't be consecutive.</summary>
    public required Reward[] welcome;

    public sealed class Daily
    {
        /// <summary>For how many days the chests of a day can be taken, that day included.</summary>
        public required int keptDays;

        /// <summary>How many chests a player can double in a day.</summary>
        public required int doubledADay;
        [NotEmpty] public required Reward[] chests;
    }
}
