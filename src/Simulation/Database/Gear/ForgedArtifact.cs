namespace VL2.Database;

/// <summary>
/// An artifact that a player has forged. It improves one number of a card or a talent. Unlike other gear, it has no file of its own in
/// <c>content/data</c>.
/// </summary>
public sealed record ForgedArtifact
{
    /// <summary>The id of each player's first forged artifact. All other gear has lower ids.</summary>
    public const int FirstNumber = 900_000_000;

    public int clientId;
    public HeroInventoryItemRarity rarity;
    public ArtifactSlotType slotType;

    /// <summary>The id of the card that is improved; for an amulet, of the talent.</summary>
    public int card;
    public ForgedUpgradeType upgrade;

    /// <summary>The factor for the number that the artifact improves.</summary>
    public float factor = 1;
}

/// <summary>The numbers of a card or a talent that a forged artifact can improve.</summary>
public enum ForgedUpgradeType : byte
{
    Cooldown,
    Duration,
    Range,
}
