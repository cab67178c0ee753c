using KX.Content;

namespace VL2.Database;

/// <summary>A skill of the player's own tree, which works for all of their heroes.</summary>
public sealed class PassiveSkillInfo : DatabaseItemInfo<PassiveSkillInfo>
{
    public PassiveSkill skill;

    /// <summary>The first one is for those who haven't learned it.</summary>
    public FactorLevel[] factorLevels = [];
    public PassiveSkillStrength strength;

    /// <summary>A smaller factor is better.</summary>
    public bool invertDeltaSign;

    public int maxLevel => factorLevels.Length - 1;

    /// <summary>A level beyond the last counts as the last.</summary>
    public float GetFactor(int level) => factorLevels.Length == 0 ? 1 : factorLevels[int.Clamp(level, 0, maxLevel)].value;

    public struct FactorLevel
    {
        public LocalizationKey keyCaption;
        public LocalizationKey keyCaptionDelta;
        public float value;
    }
}

/// <summary>How much of a difference a skill makes. Its frame tells it.</summary>
public enum PassiveSkillStrength
{
    Common,
    Strong,
    Legendary,
}
