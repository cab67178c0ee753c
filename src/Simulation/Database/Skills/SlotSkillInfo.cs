using KX.Content;

namespace VL2.Database;

/// <summary>One level of a skill, as it lies in a slot.</summary>
public sealed class SlotSkillInfo : DatabaseServerMonoTagItem<SlotSkillInfo>
{
    public List<UpgradeDescription> upgradeDescriptions = [];
    public SkillDescriptionInfo? skillDescription;
    public List<HeroTalentSkillHeader.SkillVariant>? variants;

    /// <summary>A line on the card that tells what the level improves.</summary>
    public struct UpgradeDescription
    {
        public PictureId icon;
        public LocalizationKey keyCaption;
        public LocalizationKey keyValue;
        public LocalizationKey keyValueNoChange;
        public GameDataFloat gdValue;

        public readonly bool IsValid => !icon.isEmpty;
    }
}
