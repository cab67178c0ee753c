using KX.Content;
using VL2.Database.EnergySkills;

namespace VL2.Database;

/// <summary>What a card says of its skill, and what it costs.</summary>
public sealed class SkillDescriptionInfo : DatabaseMonoTagItemInfo<SkillDescriptionInfo>
{
    public CardBadgeInfo[] badges = [];
    public LocalizationKey keyNotFound;
    public LocalizationKey keyNotFoundBoosters;
    public string? youtubeVideoUrl;
    public string? builtinVideoResource;

    /// <summary>In energy.</summary>
    public float cost;
    public PictureId cardBack;
    public PictureId cardFront;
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

/// <summary>A small mark on a card.</summary>
public sealed class CardBadgeInfo : DatabaseItemInfo<CardBadgeInfo>;
