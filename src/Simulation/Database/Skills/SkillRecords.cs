namespace VL2.Database
{
    public enum SkillSlotType;

    public sealed class SlotSkillInfo : DataAsset;

    public sealed class HeroEquipSkillHeader : DatabaseItem<HeroEquipSkillHeader>;

    public sealed class HeroTalentSkillHeader : DatabaseItem<HeroTalentSkillHeader>;

    public sealed class SkillEffectInfo : DataAsset;
}

namespace VL2.Database.EnergySkills
{
    public sealed class SkillData : DatabaseItem<SkillData>;

    public sealed class SkillDatabase : DataAsset;
}
