using VL2.Database;
using VL2.Database.Values;

namespace Server.Economy;

public sealed class Cards
{
    public required Card[] all;
    [NotEmpty] public required Rarity[] rarities;

    public int topLevel => rarities[0].levels.Length + 1;

    /// <summary>The levels of a card. Empty for a card that a newer version has removed from the game.</summary>
    public Level[] GetLevels(int clientId) => Array.Find(all, card => card.clientId == clientId) is { } card ? Get(card.rarity).levels : [];

    /// <summary>The cards that chests can bring to players of a league who don't have them yet.</summary>
    public IEnumerable<Card> GetFromChests(int league)
        => all.Where(card => card.hero == 0 && Get(card.rarity).fromLeague <= league);

    private Rarity Get(CardRarity rarity) => rarities.First(row => row.rarity == rarity);

    public sealed class Card
    {
        /// <summary>The number of the card in <c>content/data/skills</c>.</summary>
        public required int clientId;
        public required CardRarity rarity;

        /// <summary>The hero with whom the player gets the card; 0 for cards from chests.</summary>
        public int hero;
    }

    public sealed class Rarity
    {
        public required CardRarity rarity;

        /// <summary>The lowest league in which chests bring new cards of this rarity.</summary>
        public required int fromLeague;

        /// <summary>What it takes to get from level 1 to 2, from level 2 to 3, and so on.</summary>
        public required Level[] levels;
    }

    public sealed class Level
    {
        [Limits(0, 10_000_000)] public required int copies;
        public required int gold;

        /// <summary>What the player gets for the new level.</summary>
        public required int runes;
    }
}
