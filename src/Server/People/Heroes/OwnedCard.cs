using Server.Economy;

namespace Server.People;

/// <summary>A card that a player has, with the copies that they have gathered for its next levels.</summary>
public sealed class OwnedCard
{
    public int clientId;
    public int level = 1;
    public int copies;

    /// <summary>The levels above the current one.</summary>
    public IEnumerable<Cards.Level> GetLevels(EconomyData economy) => economy.cards.GetLevels(clientId).Skip(level - 1);

    /// <summary>Whether copies are missing for the next level.</summary>
    public bool NeedsMore(EconomyData economy) => CountMissing(economy) > 0;

    /// <summary>How many more copies the card needs for its next level.</summary>
    public int CountMissing(EconomyData economy) => Math.Max(0, (GetLevels(economy).FirstOrDefault()?.copies ?? 0) - copies);

    /// <summary>How many more copies the card needs to reach its highest level.</summary>
    public int CountNeeded(EconomyData economy) => Math.Max(0, GetLevels(economy).Sum(step => step.copies) - copies);
}
