using VL2.Database;

namespace VL2.Gameplay;

/// <summary>What a player has learned for all of their matches, as factors.</summary>
internal static class PassiveFactors
{
    public static Player.PassiveSkillsState Of(Player player)
    {
        return new()
        {
            unitSpeed = Get(PassiveSkill.Unit_Speed),
            unitAttack = Get(PassiveSkill.Unit_Attack),
            unitDense = Get(PassiveSkill.Unit_Dense),
            buildingSpeedUpgrade = Get(PassiveSkill.Bld_Speed_Upgrade),
            buildingSpeedConvert = Get(PassiveSkill.Bld_Speed_Convert),
            buildingSpeedProduction = Get(PassiveSkill.Bld_Speed_Production),
            buildingSpeedFire = Get(PassiveSkill.Bld_Speed_Fire),
            buildingDistanceFire = Get(PassiveSkill.Bld_Distance_Fire),
            buildingDefenceForge = Get(PassiveSkill.Bld_Defence_Forge),
            buildingDefenceVillage = Get(PassiveSkill.Bld_Defence_Village),
            buildingDefenceTower = Get(PassiveSkill.Bld_Defence_Tower),
            buildingCostConvert = Get(PassiveSkill.Bld_Cost_Convert),
            buildingCostUpgrade = Get(PassiveSkill.Bld_Cost_Upgrade),
            buildingVillageCapacity = Get(PassiveSkill.Bld_Village_Capacity),
            moraleCooldown = Get(PassiveSkill.Morale_Cooldown),
            moraleFalling = Get(PassiveSkill.Morale_Falling),
            moraleTowerUnit = Get(PassiveSkill.Morale_Tower_Unit),
            moraleUpgrade = Get(PassiveSkill.Morale_Upgrade),
            moraleDecreaseUnit = Get(PassiveSkill.Morale_Decrease_Unit),
            skillsSpeedEnergy = Get(PassiveSkill.Skill_Speed_Energy),
            skillsCooldown = Get(PassiveSkill.Skill_Cooldown),
            maxEnergy = Get(PassiveSkill.Skill_Max_Energy),
        };

        float Get(PassiveSkill skill)
        {
            var level = player.userInfo?.battlePassiveSkills.ElementAtOrDefault((int)skill) ?? 0;
            return player.customRules.skills.GetPassiveSkillFactor(player.battle.setup.findPassiveSkill(skill)?.GetFactor(level) ?? 1, skill);
        }
    }
}
