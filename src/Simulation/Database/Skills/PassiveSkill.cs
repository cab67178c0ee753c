namespace VL2.Database;

/// <summary>A skill that works in all matches. Its value is its place in the list of levels.</summary>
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
