using VL2.Database.EnergySkills;

namespace VL2.Database;

/// <summary>What a card says of its skill, and what it costs.</summary>
public sealed class SkillDescriptionInfo : DatabaseMonoItemInfo<SkillDescriptionInfo>
{
    /// <summary>Signs that tell what the card is good for.</summary>
    public CardBadgeInfo[] badges = [];

    /// <summary>In energy.</summary>
    public float cost;
    public SkillData? skillResource;
    public SkillResourceForSkins[]? skillResourceForSkins;

    public SkillData? GetSkillResource(int heroSkinIndex)
    {
        foreach (var own in skillResourceForSkins ?? [])
            if (own.skinId == heroSkinIndex) return own.resource;
        return skillResource;
    }

    /// <summary>Another look of the skill for one skin of the hero.</summary>
    public struct SkillResourceForSkins
    {
        public SkillData? resource;
        public int skinId;
    }
}

/// <summary>Something that several cards are good for, told by a sign on them.</summary>
public sealed class CardBadgeInfo : DatabaseItemInfo<CardBadgeInfo>;
