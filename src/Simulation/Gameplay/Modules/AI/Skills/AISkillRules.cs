using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Units;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;
using PointState = VL2.Gameplay.Modules.AI.Impl.AI6.AI6MapState.PointState;
using Rule = System.Func<VL2.Gameplay.Modules.AI.AIBase, VL2.Database.EnergySkills.SkillItem, VL2.Gameplay.Modules.AI.Skills.AISkillAssistantBase>;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>The rules for when and where computer players cast skills.</summary>
public static class AISkillRules
{
    /// <summary>Most rules only choose the building or the units to hit. The more complex ones have a class of their own.</summary>
    private static readonly OrderedDictionary<SkillType, Rule> rules = new()
    {
        [SkillType.Amulet] = OnBuilding(AISkillBuilding.Falling),
        [SkillType.AverageMorale] = (ai, skill) => new AISkillAverageMorale(ai, skill),
        [SkillType.Barrier] = (ai, skill) => new AISkillFreezeWave(ai, skill),
        [SkillType.BetrayalGarden] = OnBuilding(AISkillBuilding.Besieged),
        [SkillType.BetrayalGarden2] = OnCrowd(AISkillCrowd.Others),
        [SkillType.BFG9000] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.BlastUnits] = OnCrowd(AISkillCrowd.OwnAttackersAfar),
        [SkillType.BlizzardRain] = OnCrowd(AISkillCrowd.Others),
        [SkillType.Bomb] = OnBuilding(AISkillBuilding.QuietStronghold),
        [SkillType.BreakAllMagic] = (ai, skill) => new AISkillBreakAllMagic(ai, skill),
        [SkillType.CastTower] = OnBuilding(AISkillBuilding.Falling),
        [SkillType.ChainLightning] = OnCrowd(AISkillCrowd.Others),
        [SkillType.ChargeTowers] = OnBuilding(AISkillBuilding.Outpost),
        [SkillType.ChargeUnits] = OnCrowd(AISkillCrowd.OwnAttackers),
        [SkillType.ChickenCoop] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.Clone] = OnCrowd(AISkillCrowd.Others),
        [SkillType.CloseRows] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.Deposit] = OnCrowd(AISkillCrowd.OwnTravellers),
        [SkillType.Disarm] = OnCrowd(AISkillCrowd.Attackers),
        [SkillType.Downgrade] = OnBuilding(AISkillBuilding.Mainstay),
        [SkillType.EnhanceWeapon] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.EvilSouls] = OnBuilding(AISkillBuilding.Besieged),
        [SkillType.FastConvert] = (ai, skill) => new AISkillFastConvert(ai, skill),
        [SkillType.FireRing] = OnCrowd(AISkillCrowd.Others),
        [SkillType.FogOfWar] = OnCrowd(AISkillCrowd.OwnAttackers),
        [SkillType.Fortification] = OnBuilding(AISkillBuilding.Falling),
        [SkillType.Freeze] = OnCrowd(AISkillCrowd.Others),
        [SkillType.FreezeWave] = (ai, skill) => new AISkillFreezeWave(ai, skill),
        [SkillType.FullMorale] = (ai, skill) => new AISkillMoment(ai, skill),
        [SkillType.GhostArmy] = (ai, skill) => new AISkillSkeletonArmy(ai, skill),
        [SkillType.GoHome] = OnCrowd(AISkillCrowd.OwnInVain),
        [SkillType.Gravity] = OnCrowd(AISkillCrowd.Others),
        [SkillType.GrimHarvest] = OnBuilding(AISkillBuilding.Besieged),
        [SkillType.Hypnosis] = (ai, skill) => new AISkillHypnosis(ai, skill),
        [SkillType.IgnoreDefence] = OnBuilding(AISkillBuilding.Stubborn),
        [SkillType.IllusionWave] = (ai, skill) => new AISkillIllusionWave(ai, skill),
        [SkillType.IncreaseDefence] = OnBuilding(AISkillBuilding.Falling),
        [SkillType.IncreaseMorale] = (ai, skill) => new AISkillIncreaseMorale(ai, skill),
        [SkillType.IncreaseProductionX2] = OnBuilding(AISkillBuilding.Roomy),
        [SkillType.IncreaseSpeedArea] = OnBuilding(AISkillBuilding.Crossing),
        [SkillType.IncreaseUnitsSpeed] = (ai, skill) => new AISkillIncreaseUnitsSpeed(ai, skill),
        [SkillType.Invisibility] = OnCrowd(AISkillCrowd.OwnUnderFire),
        [SkillType.Invulnerability] = OnBuilding(AISkillBuilding.Falling),
        [SkillType.JumpingHeads] = OnCrowd(AISkillCrowd.OwnAttackers),
        [SkillType.KillAura] = OnCrowd(AISkillCrowd.OwnAttackers),
        [SkillType.KillContinuous] = OnBuilding(AISkillBuilding.Stronghold),
        [SkillType.KillLeavingUnits] = OnBuilding(AISkillBuilding.Exit),
        [SkillType.KillTrain] = OnCrowd(AISkillCrowd.Attackers),
        [SkillType.Landing] = OnBuilding(AISkillBuilding.Embattled),
        [SkillType.LivingMines] = OnCrowd(AISkillCrowd.Others),
        [SkillType.Lock] = OnBuilding(AISkillBuilding.Target),
        [SkillType.Magnet] = OnBuilding(AISkillBuilding.Besieged),
        [SkillType.Mines] = (ai, skill) => new AISkillMines(ai, skill),
        [SkillType.MoraleThief] = (ai, skill) => new AISkillMoraleThief(ai, skill),
        [SkillType.Oneness] = (ai, skill) => new AISkillOneness(ai, skill),
        [SkillType.Panic] = OnBuilding(AISkillBuilding.Target),
        [SkillType.Petrify] = OnCrowd(AISkillCrowd.Others),
        [SkillType.Plague] = OnBuilding(AISkillBuilding.Stronghold),
        [SkillType.PointUpgrade] = OnBuilding(AISkillBuilding.Upgradable),
        [SkillType.Possession] = OnBuilding(AISkillBuilding.QuietStronghold),
        [SkillType.Rage] = OnCrowd(AISkillCrowd.OwnAttackers),
        [SkillType.Reaver] = OnBuilding(AISkillBuilding.Outpost),
        [SkillType.RecoverUnits] = (ai, skill) => new AISkillRecoverUnits(ai, skill),
        [SkillType.RedirectProduction] = (ai, skill) => new AISkillRedirectProduction(ai, skill),
        [SkillType.Resurrection] = OnBuilding(AISkillBuilding.Embattled),
        [SkillType.Reverse] = OnCrowd(AISkillCrowd.Attackers),
        [SkillType.Sabotage] = (ai, skill) => new AISkillSkeletonArmy(ai, skill),
        [SkillType.Sacrifice] = OnCrowd(AISkillCrowd.OwnAttackers),
        [SkillType.SandStorm] = OnCrowd(AISkillCrowd.Others),
        [SkillType.Shield] = OnCrowd(AISkillCrowd.Others),
        [SkillType.ShortWay] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.Silence] = (ai, skill) => new AISkillMoment(ai, skill),
        [SkillType.SkeletonArmy] = (ai, skill) => new AISkillSkeletonArmy(ai, skill),
        [SkillType.Slowdown] = OnCrowd(AISkillCrowd.Hurried),
        [SkillType.SpiritedAway] = (ai, skill) => new AISkillSpiritedAway(ai, skill),
        [SkillType.StealSkill] = (ai, skill) => new AISkillStealSkill(ai, skill),
        [SkillType.StoneUnits] = OnBuilding(AISkillBuilding.Falling),
        [SkillType.Swap] = OnBuilding(AISkillBuilding.Falling),
        [SkillType.Teleport] = (ai, skill) => new AISkillTeleport(ai, skill),
        [SkillType.ThrowBack] = OnCrowd(AISkillCrowd.Attackers),
        [SkillType.Tornado] = OnCrowd(AISkillCrowd.Others),
        [SkillType.UfoTower] = OnCrowd(AISkillCrowd.Attackers),
        [SkillType.Victim] = (ai, skill) => new AISkillVictim(ai, skill),
        [SkillType.WarChains] = (ai, skill) => new AISkillWarChains(ai, skill),
        [SkillType.Wind] = (ai, skill) => new AISkillWind(ai, skill),
        [SkillType.Worm] = OnBuilding(AISkillBuilding.Stronghold),
    };

    /// <summary>Whether computer players can use skills of this kind.</summary>
    public static bool IsKnown(SkillType kind) => rules.ContainsKey(kind);

    /// <returns>Null if there is no rule.</returns>
    public static AISkillAssistantBase? Create(AIBase ai, SkillItem skill)
        => rules.TryGetValue(skill.skillData.botSkill, out var create) ? create(ai, skill) : null;

    private static Rule OnCrowd(Func<AISkillCrowd, UnitGroup, int> weigh) => (ai, skill) => new AISkillCrowd(ai, skill, weigh);

    private static Rule OnBuilding(Func<AISkillBuilding, PointState, float?> measure) => (ai, skill) => new AISkillBuilding(ai, skill, measure);
}
