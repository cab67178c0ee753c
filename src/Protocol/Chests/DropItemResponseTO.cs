using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>Everything that one grant produced.</summary>
public sealed class DropItemResponseTO : ModelTO, IAfterRead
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

    /// <summary>Who has sent it; null if nobody has.</summary>
    public string? from;

    /// <summary>Boosters are cards, too.</summary>
    void IAfterRead.OnRead()
    {
        cards = boosters ?? cards;
        currencies ??= CurrencyTO.List(gold, gems, runes, spareParts, liveActivitiesTokens);
    }

    /// <summary>A skill card in a drop.</summary>
    public sealed class CardTO : ModelTO, ICargoItem<CardTO>
    {
        public int skillId;
        public int count;
        public int burntCount;

        public bool IsEquals(CardTO other) => skillId == other.skillId;

        public void Add(CardTO other) => count += other.count;
    }

    /// <summary>Hero souls in a drop.</summary>
    public sealed class SoulTO : ModelTO, ICargoItem<SoulTO>
    {
        public int heroId;
        public int count;

        public bool IsEquals(SoulTO other) => heroId == other.heroId;

        public void Add(SoulTO other) => count += other.count;
    }

    /// <summary>An emotion in a drop.</summary>
    public sealed class EmotionTO : ModelTO, ICargoItem<EmotionTO>
    {
        public int id;

        public bool IsEquals(EmotionTO other) => id == other.id;

        public void Add(EmotionTO other) { }
    }

    /// <summary>A hero-inventory item in a drop.</summary>
    public sealed class InventoryItemTO : ModelTO, ICargoItem<InventoryItemTO>
    {
        public int id;
        public int count;

        public bool IsEquals(InventoryItemTO other) => id == other.id;

        public void Add(InventoryItemTO other) => count += other.count;
    }

    /// <summary>Extra bonus of a drop.</summary>
    public sealed class Extra : ModelTO
    {
        public int gold;
        public CardTO? card;
    }
}
