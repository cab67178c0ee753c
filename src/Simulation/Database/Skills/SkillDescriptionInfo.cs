using VL2.Database.EnergySkills;

namespace VL2.Database;

/// <summary>The texts and pictures on the card of a skill, and its cost.</summary>
public sealed class SkillDescriptionInfo : DatabaseMonoItemInfo<SkillDescriptionInfo>
{
    /// <summary>Badges that show what the card is good for.</summary>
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

    /// <summary>The skill data for one skin of the hero, used instead of the usual data.</summary>
    public struct SkillResourceForSkins
    {
        public SkillData? resource;
        public int skinId;
    }
}

/// <summary>A badge for something that several cards are good for.</summary>
public sealed class CardBadgeInfo : DatabaseItemInfo<CardBadgeInfo>;
