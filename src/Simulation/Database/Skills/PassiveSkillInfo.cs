namespace VL2.Database;

/// <summary>A passive skill that players learn for all of their heroes.</summary>
public sealed class PassiveSkillInfo : DatabaseItemInfo<PassiveSkillInfo>
{
    public PassiveSkill skill;

    /// <summary>The factor of each level, starting with level 1.</summary>
    public FactorLevel[] factorLevels = [];
    public PassiveSkillStrength strength;

    public int maxLevel => factorLevels.Length;

    /// <summary>The factor at a level; 1 if the skill hasn't been learned.</summary>
    public float GetFactor(int level) => level < 1 || factorLevels.Length == 0 ? 1 : factorLevels[int.Min(level, maxLevel) - 1].value;

    public sealed class FactorLevel
    {
        public float value = 1;
    }
}

/// <summary>The importance of a passive skill, shown by the frame around its icon.</summary>
public enum PassiveSkillStrength
{
    Common,
    Strong,
    Legendary,
}

/// <summary>The kinds of passive skills. Each value is the index of the skill in lists of levels.</summary>
public enum PassiveSkill
{
    Unit_Speed,
    Unit_Attack,
    Unit_Dense,
    Bld_Speed_Upgrade,
    Bld_Speed_Convert,
    Bld_Speed_Production,
    Bld_Distance_Fire,
    Bld_Speed_Fire,
    Bld_Defence_Forge,
    Bld_Defence_Village,
    Bld_Defence_Tower,
    Morale_Cooldown,
    Morale_Falling,
    Morale_Tower_Unit,
    Morale_Upgrade,
    Morale_Decrease_Unit,
    Skill_Cooldown,
    Skill_Speed_Energy,
    Skill_Max_Energy,
    Skill_Charges,
    Skill_Speed_Charging,
    Chest_Gold,
    Chest_Speed,
    Chest_Time_Price,
    Bld_Cost_Convert,
    Bld_Village_Capacity,
    Chest_Cards,
    Bld_Cost_Upgrade,
}
