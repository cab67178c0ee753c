using Server.People;
using VL2.Database.Values;

namespace Server.Economy;

public sealed class Chests
{
    /// <summary>What each league adds to the gold in a chest.</summary>
    [Limits(0, 100_000)] public required int leagueGoldPercent;
    public required Chest[] all;

    public Chest Get(ChestKind kind) => all.First(chest => chest.kind == kind);

    public (int min, int max) GetGold(Chest chest, int league)
    {
        var others = chest.content.CountOf<Gold>();
        return (Raise(chest.goldMin + others), Raise(chest.goldMax + others));

        // chance needs a number above the highest
        int Raise(int gold) => (int)Math.Min(int.MaxValue - 1, gold + (long)gold * league * leagueGoldPercent / 100);
    }

    public sealed class Chest
    {
        public required ChestKind kind;

        /// <summary>What it costs. 0 when it isn't sold for gems.</summary>
        public int gems;

        /// <summary>How many hundredths of an event's road come along for somebody who buys it.</summary>
        public int roadPercent;
        public int goldMin;
        public int goldMax;

        /// <summary>How many copies of cards are in it, and of how many different cards.</summary>
        public int copies;
        [NeverNone] public int cards;

        /// <summary>How often a card is among them that the player doesn't have yet.</summary>
        public int newCardPercent;

        /// <summary>What is always in it.</summary>
        public required Reward content;
    }
}

/// <summary>All chests, with the numbers by which players and servers know them.</summary>
public enum ChestKind
{
    None = 0,
    Pouch = 11,
    Satchel = 12,
    Trunk = 13,
    Coffer = 14,
    Toolbox = 15,
}
