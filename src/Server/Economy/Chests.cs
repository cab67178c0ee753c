using Server.People;
using VL2.Database.Values;

namespace Server.Economy;

public sealed class Chests
{
    /// <summary>By how many percent each league raises the gold in a chest.</summary>
    [Limits(0, 100_000)] public required int leagueGoldPercent;
    public required Newcomers newcomers;
    public required Chest[] all;

    public Chest Get(ChestKind kind) => all.First(chest => chest.kind == kind);

    public (int min, int max) GetGold(Chest chest, int league)
    {
        var others = chest.content.CountOf<Gold>();
        return (Raise(chest.goldMin + others), Raise(chest.goldMax + others));

        // leaves room for the upper bound of Random.Next, which is one higher
        int Raise(int gold) => (int)Math.Min(int.MaxValue - 1, gold + (long)gold * league * leagueGoldPercent / 100);
    }

    /// <summary>What chests bring in addition during a player's first victories.</summary>
    public sealed class Newcomers
    {
        /// <summary>The number of these victories: about as many as the first evening has.</summary>
        public required int victories;

        /// <summary>How many more copies of cards each chest contains.</summary>
        [Limits(0, 1000)] public required int copies;

        /// <summary>After how many victories the player has surely got the first new card from a chest, the second one, and so on.</summary>
        public required int[] newCards;
    }

    public sealed class Chest
    {
        public required ChestKind kind;

        /// <summary>The price in gems; 0 if it isn't sold for gems.</summary>
        public int gems;

        /// <summary>The progress on the road of a running event that a buyer gets as well, in percent of the road.</summary>
        public int roadPercent;
        public int goldMin;
        public int goldMax;

        /// <summary>How many copies of cards it contains, and of how many different cards.</summary>
        public int copies;
        [NotEmpty] public int cards;

        /// <summary>The chance in percent that one of the cards is new to the player.</summary>
        public int newCardPercent;

        /// <summary>What the chest always contains.</summary>
        public required Reward content;
    }
}

/// <summary>All chests, with the numbers by which clients and servers know them.</summary>
public enum ChestKind
{
    None = 0,
    Pouch = 11,
    Satchel = 12,
    Trunk = 13,
    Coffer = 14,
    Toolbox = 15,
}
