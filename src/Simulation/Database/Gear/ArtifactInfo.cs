namespace VL2.Database;

/// <summary>
/// A piece that changes a card or a talent instead of a number. Heroes wear one weapon, one shield and one amulet at most.
/// </summary>
public sealed class ArtifactInfo : HeroInventoryItemInfo
{
    public ArtifactInfo() => (itemType, weight) = (HeroInventoryItemType.Ultimate, 0);

    public ArtifactSlotType slotType;

    /// <summary>They count as long as its hero wears it.</summary>
    public CustomRule[] rules = [];
}

public enum ArtifactSlotType : byte
{
    None,

    /// <summary>For skills against others.</summary>
    Weapon,

    /// <summary>For skills that help.</summary>
    Shield,

    /// <summary>For talents.</summary>
    Amulet,
}
