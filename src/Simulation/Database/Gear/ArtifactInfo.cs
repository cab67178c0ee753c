using VL2.Database.CustomRules;

namespace VL2.Database;

/// <summary>A piece of gear that changes, replaces or adds a skill. A hero can wear one weapon, one shield and one amulet.</summary>
public sealed class ArtifactInfo : HeroInventoryItemInfo
{
    public ArtifactInfo() => (itemType, weight) = (HeroInventoryItemType.Ultimate, 0);

    public ArtifactSlotType slotType;

    /// <summary>What the artifact changes as long as its hero wears it.</summary>
    public CustomRule[] rules = [];

    /// <summary>Whether the artifact changes any of these cards and talents, or adds a card of its own.</summary>
    public bool IsGoodFor(IEnumerable<SlotSkillInfo> skills) => Array.Exists(rules, rule => rule.addedCard != null) || skills.Any(Changes);

    public bool Changes(SlotSkillInfo skill)
        => Array.Exists(rules, rule => rule.GetSkillUpgrades(skill).Length > 0 || rule.ReplaceCard(skill) != skill);

    /// <summary>The parts of the rules that change only what players see and hear.</summary>
    public IEnumerable<CustomRule> looks => rules.OfType<ModSkill>().Select(rule => rule.KeepLooks()).Where(rule => rule.mods.Length > 0);
}

public enum ArtifactSlotType : byte
{
    None,

    /// <summary>An artifact for skills that harm their targets.</summary>
    Weapon,

    /// <summary>An artifact for skills that don't harm their targets.</summary>
    Shield,

    /// <summary>An artifact for talents.</summary>
    Amulet,
}
