using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Everything that one grant produced.</summary>
public sealed class DropItemResponseTO : ModelTO
{
    public int chestId;
    public int gold;
    public int gems;
    public int runes;
    public int spareParts;
    public int liveActivitiesTokens;
    public CurrencyTO[]? currencies;
    public int glyphs;
    public ChallengePoint[]? challengeTokens;
    public ChallengePoint[]? challengePoints;
    public SoulTO[]? souls;
    public SkinRaceUnitPart[]? unitParts;
    public CardTO[]? cards;
    public CardTO[]? boosters;
    public EmotionTO[]? emotions;
    public InventoryItemTO[]? inventoryItems;
    public Extra? extra;
    public int[]? heroes;
    public int[]? avatars;
    public int[]? borders;
    public CargoTO[]? slots;
    public ArtifactItemTO[]? artifacts;
    public int[]? shards;
    public int metaQuestDailyTokens;
    public int metaQuestWeeklyTokens;

    /// <summary>A skill card in a drop.</summary>
    public sealed class CardTO : ModelTO
    {
        public int skillId;
        public int count;
        public int burntCount;
    }

    /// <summary>Hero souls in a drop.</summary>
    public sealed class SoulTO : ModelTO
    {
        public int heroId;
        public int count;
    }

    /// <summary>An emotion in a drop.</summary>
    public sealed class EmotionTO : ModelTO
    {
        public int id;
    }

    /// <summary>A hero-inventory item in a drop.</summary>
    public sealed class InventoryItemTO : ModelTO
    {
        public int id;
        public int count;
    }

    /// <summary>Extra bonus of a drop.</summary>
    public sealed class Extra : ModelTO
    {
        public int gold;
        public CardTO? card;
    }
}
