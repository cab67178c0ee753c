using VL2.Database;
using VL2.Database.EnergySkills;

namespace VL2.Gameplay;

/// <summary>The player's permanent bonuses from outside the match, as factors. Special rules can change them.</summary>
public sealed class PassiveFactors
{
    private readonly Player player;
    private readonly float[] learned;

    public PassiveFactors(Player player)
    {
        this.player = player;
        learned = Find(player.userInfo?.battlePassiveSkills ?? []);
        Recalculate();
    }

    /// <summary>Recalculates the factors. The rules that change them can start and end during the match.</summary>
    public void Recalculate() => Apply(learned, SkillDataModificatorBase.Operation.Set);

    /// <param name="levels">The levels of the passive skills, by <see cref="PassiveSkill"/>.</param>
    internal void Apply(int[] levels, SkillDataModificatorBase.Operation operation) => Apply(Find(levels), operation);

    private float[] Find(int[] levels) => [.. Enum.GetValues<PassiveSkill>()
        .Select(skill => player.battle.setup.findPassiveSkill(skill)?.GetFactor(levels.ElementAtOrDefault((int)skill)) ?? 1)];

    private void Apply(float[] factors, SkillDataModificatorBase.Operation operation)
    {
        ref var values = ref player.values.passiveSkills;
        Change(ref values.unitSpeed, PassiveSkill.Unit_Speed);
        Change(ref values.unitAttack, PassiveSkill.Unit_Attack);
        Change(ref values.unitDense, PassiveSkill.Unit_Dense);
        Change(ref values.buildingSpeedUpgrade, PassiveSkill.Bld_Speed_Upgrade);
        Change(ref values.buildingSpeedConvert, PassiveSkill.Bld_Speed_Convert);
        Change(ref values.buildingSpeedProduction, PassiveSkill.Bld_Speed_Production);
        Change(ref values.buildingSpeedFire, PassiveSkill.Bld_Speed_Fire);
        Change(ref values.buildingDistanceFire, PassiveSkill.Bld_Distance_Fire);
        Change(ref values.buildingDefenceForge, PassiveSkill.Bld_Defence_Forge);
        Change(ref values.buildingDefenceVillage, PassiveSkill.Bld_Defence_Village);
        Change(ref values.buildingDefenceTower, PassiveSkill.Bld_Defence_Tower);
        Change(ref values.buildingCostConvert, PassiveSkill.Bld_Cost_Convert);
        Change(ref values.buildingCostUpgrade, PassiveSkill.Bld_Cost_Upgrade);
        Change(ref values.buildingVillageCapacity, PassiveSkill.Bld_Village_Capacity);
        Change(ref values.moraleCooldown, PassiveSkill.Morale_Cooldown);
        Change(ref values.moraleFalling, PassiveSkill.Morale_Falling);
        Change(ref values.moraleTowerUnit, PassiveSkill.Morale_Tower_Unit);
        Change(ref values.moraleUpgrade, PassiveSkill.Morale_Upgrade);
        Change(ref values.moraleDecreaseUnit, PassiveSkill.Morale_Decrease_Unit);
        Change(ref values.skillsSpeedEnergy, PassiveSkill.Skill_Speed_Energy);
        Change(ref values.skillsCooldown, PassiveSkill.Skill_Cooldown);
        Change(ref values.maxEnergy, PassiveSkill.Skill_Max_Energy);

        void Change(ref float factor, PassiveSkill skill) => factor = SkillDataModificatorBase.Operate(factor,
            player.customRules.skills.GetPassiveSkillFactor(factors[(int)skill], skill), operation);
    }
}
