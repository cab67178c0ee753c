namespace VL2.Database;

/// <summary>A skill of the player's own tree, which works for all of their heroes.</summary>
public sealed class PassiveSkillInfo : DatabaseItemInfo<PassiveSkillInfo>
{
    public PassiveSkill skill;

    /// <summary>From the first on that somebody can learn.</summary>
    public FactorLevel[] factorLevels = [];
    public PassiveSkillStrength strength;

    public int maxLevel => factorLevels.Length;

    /// <summary>1 for those who haven't learned it. A level beyond the last counts as the last.</summary>
    public float GetFactor(int level) => level < 1 || factorLevels.Length == 0 ? 1 : factorLevels[int.Min(level, maxLevel) - 1].value;

    public sealed class FactorLevel
    {
        public float value = 1;
    }
}

/// <summary>How much of a difference a skill makes. Its frame tells it.</summary>
public enum PassiveSkillStrength
{
    Common,
    Strong,
    Legendary,
}
