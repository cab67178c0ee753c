using VL2.Database.CustomRules;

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

    /// <summary>What of that others see and hear, and nothing else.</summary>
    public IEnumerable<CustomRule> looks => rules.OfType<ModSkill>().Select(rule => rule.KeepLooks()).Where(rule => rule.mods.Length > 0);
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
