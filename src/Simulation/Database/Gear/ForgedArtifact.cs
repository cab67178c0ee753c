namespace VL2.Database;

/// <summary>An artifact that somebody has made in their forge: it changes one number of one card. No record knows it.</summary>
public sealed record ForgedArtifact
{
    /// <summary>The number of each person's first forged artifact. No record has so high a number.</summary>
    public const int FirstNumber = 900_000_000;

    public int clientId;
    public HeroInventoryItemRarity rarity;
    public ArtifactSlotType slotType;

    /// <summary>The card that becomes better, by its number; for an amulet the talent.</summary>
    public int card;
    public ForgedUpgrade upgrade;

    /// <summary>By how much the number of the card is multiplied.</summary>
    public float factor = 1;
}

/// <summary>The numbers of a card that a forge can make better.</summary>
public enum ForgedUpgrade : byte
{
    Cooldown,
    Duration,
    Range,
}
