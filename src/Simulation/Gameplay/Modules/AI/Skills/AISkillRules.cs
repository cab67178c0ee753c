/*
 * Turns a skill into the object that decides when and where a computer player casts it. Create
 * looks up skillData.botSkill in one static table and runs the factory found there, so each
 * successful lookup builds a new rule object for the given AI and skill. A factory either names
 * the class itself or comes from OnUnits or OnBuilding, which fill one general class with a
 * weighing or measuring method. IsKnown asks the same table, so a kind it rejects gets null from
 * Create. The table is filled by index, where a repeated key would silently replace the earlier
 * entry.
 */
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
        [SkillType.Amulet] = OnBuilding(AISkillOnBuilding.Falling),
        [SkillType.AverageMorale] = (ai, skill) => new AISkillAverageMorale(ai, skill),
        [SkillType.Barrier] = (ai, skill) => new AISkillFreezeWave(ai, skill),
        [SkillType.BetrayalGarden] = OnBuilding(AISkillOnBuilding.Besieged),
        [SkillType.BetrayalGarden2] = OnUnits(AISkillOnUnits.Others),
        [SkillType.BFG9000] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.BlastUnits] = OnUnits(AISkillOnUnits.OwnAttackersAfar),
        [SkillType.BlizzardRain] = OnUnits(AISkillOnUnits.Others),
        [SkillType.Bomb] = OnBuilding(AISkillOnBuilding.LargestUnattackedGarrison),
        [SkillType.BreakAllMagic] = (ai, skill) => new AISkillBreakAllMagic(ai, skill),
        [SkillType.CastTower] = OnBuilding(AISkillOnBuilding.Falling),
        [SkillType.ChainLightning] = OnUnits(AISkillOnUnits.Others),
        [SkillType.ChargeTowers] = OnBuilding(AISkillOnBuilding.MostSurrounded),
        [SkillType.ChargeUnits] = OnUnits(AISkillOnUnits.OwnAttackers),
        [SkillType.ChickenCoop] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.Clone] = OnUnits(AISkillOnUnits.Others),
        [SkillType.CloseRows] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.Deposit] = OnUnits(AISkillOnUnits.OwnReinforcements),
        [SkillType.Disarm] = OnUnits(AISkillOnUnits.Attackers),
        [SkillType.Downgrade] = OnBuilding(AISkillOnBuilding.MostProductive),
        [SkillType.EnhanceWeapon] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.EvilSouls] = OnBuilding(AISkillOnBuilding.Besieged),
        [SkillType.FastConvert] = (ai, skill) => new AISkillFastConvert(ai, skill),
        [SkillType.FireRing] = OnUnits(AISkillOnUnits.Others),
        [SkillType.FogOfWar] = OnUnits(AISkillOnUnits.OwnAttackers),
        [SkillType.Fortification] = OnBuilding(AISkillOnBuilding.Falling),
        [SkillType.Freeze] = OnUnits(AISkillOnUnits.Others),
        [SkillType.FreezeWave] = (ai, skill) => new AISkillFreezeWave(ai, skill),
        [SkillType.FullMorale] = (ai, skill) => new AISkillOnPlayer(ai, skill),
        [SkillType.GhostArmy] = (ai, skill) => new AISkillSkeletonArmy(ai, skill),
        [SkillType.GoHome] = OnUnits(AISkillOnUnits.OwnDoomedAttackers),
        [SkillType.Gravity] = OnUnits(AISkillOnUnits.Others),
        [SkillType.GrimHarvest] = OnBuilding(AISkillOnBuilding.Besieged),
        [SkillType.Hypnosis] = (ai, skill) => new AISkillHypnosis(ai, skill),
        [SkillType.IgnoreDefence] = OnBuilding(AISkillOnBuilding.ResistingTarget),
        [SkillType.IllusionWave] = (ai, skill) => new AISkillIllusionWave(ai, skill),
        [SkillType.IncreaseDefence] = OnBuilding(AISkillOnBuilding.Falling),
        [SkillType.IncreaseMorale] = (ai, skill) => new AISkillIncreaseMorale(ai, skill),
        [SkillType.IncreaseProductionX2] = OnBuilding(AISkillOnBuilding.MostFreeSpace),
        [SkillType.IncreaseSpeedArea] = OnBuilding(AISkillOnBuilding.MostApproached),
        [SkillType.IncreaseUnitsSpeed] = (ai, skill) => new AISkillIncreaseUnitsSpeed(ai, skill),
        [SkillType.Invisibility] = OnUnits(AISkillOnUnits.OwnUnderFire),
        [SkillType.Invulnerability] = OnBuilding(AISkillOnBuilding.Falling),
        [SkillType.JumpingHeads] = OnUnits(AISkillOnUnits.OwnAttackers),
        [SkillType.KillAura] = OnUnits(AISkillOnUnits.OwnAttackers),
        [SkillType.KillContinuous] = OnBuilding(AISkillOnBuilding.LargestEnemyGarrison),
        [SkillType.KillLeavingUnits] = OnBuilding(AISkillOnBuilding.MostDepartures),
        [SkillType.KillTrain] = OnUnits(AISkillOnUnits.Attackers),
        [SkillType.Landing] = OnBuilding(AISkillOnBuilding.UnderAttack),
        [SkillType.LivingMines] = OnUnits(AISkillOnUnits.Others),
        [SkillType.Lock] = OnBuilding(AISkillOnBuilding.Target),
        [SkillType.Magnet] = OnBuilding(AISkillOnBuilding.Besieged),
        [SkillType.Mines] = (ai, skill) => new AISkillMines(ai, skill),
        [SkillType.MoraleThief] = (ai, skill) => new AISkillMoraleThief(ai, skill),
        [SkillType.Oneness] = (ai, skill) => new AISkillOneness(ai, skill),
        [SkillType.Panic] = OnBuilding(AISkillOnBuilding.Target),
        [SkillType.Petrify] = OnUnits(AISkillOnUnits.Others),
        [SkillType.Plague] = OnBuilding(AISkillOnBuilding.LargestEnemyGarrison),
        [SkillType.PointUpgrade] = OnBuilding(AISkillOnBuilding.MostExpensiveUpgrade),
        [SkillType.Possession] = OnBuilding(AISkillOnBuilding.LargestUnattackedGarrison),
        [SkillType.Rage] = OnUnits(AISkillOnUnits.OwnAttackers),
        [SkillType.Reaver] = OnBuilding(AISkillOnBuilding.MostSurrounded),
        [SkillType.RecoverUnits] = (ai, skill) => new AISkillRecoverUnits(ai, skill),
        [SkillType.RedirectProduction] = (ai, skill) => new AISkillRedirectProduction(ai, skill),
        [SkillType.Resurrection] = OnBuilding(AISkillOnBuilding.UnderAttack),
        [SkillType.Reverse] = OnUnits(AISkillOnUnits.Attackers),
        [SkillType.Sabotage] = (ai, skill) => new AISkillSkeletonArmy(ai, skill),
        [SkillType.Sacrifice] = OnUnits(AISkillOnUnits.OwnAttackers),
        [SkillType.SandStorm] = OnUnits(AISkillOnUnits.Others),
        [SkillType.Shield] = OnUnits(AISkillOnUnits.Others),
        [SkillType.ShortWay] = (ai, skill) => new AISkillAttack(ai, skill),
        [SkillType.Silence] = (ai, skill) => new AISkillOnPlayer(ai, skill),
        [SkillType.SkeletonArmy] = (ai, skill) => new AISkillSkeletonArmy(ai, skill),
        [SkillType.Slowdown] = OnUnits(AISkillOnUnits.Hurried),
        [SkillType.SpiritedAway] = (ai, skill) => new AISkillSpiritedAway(ai, skill),
        [SkillType.StealSkill] = (ai, skill) => new AISkillStealSkill(ai, skill),
        [SkillType.StoneUnits] = OnBuilding(AISkillOnBuilding.Falling),
        [SkillType.Swap] = OnBuilding(AISkillOnBuilding.Falling),
        [SkillType.Teleport] = (ai, skill) => new AISkillTeleport(ai, skill),
        [SkillType.ThrowBack] = OnUnits(AISkillOnUnits.Attackers),
        [SkillType.Tornado] = OnUnits(AISkillOnUnits.Others),
        [SkillType.UfoTower] = OnUnits(AISkillOnUnits.Attackers),
        [SkillType.Victim] = (ai, skill) => new AISkillVictim(ai, skill),
        [SkillType.WarChains] = (ai, skill) => new AISkillWarChains(ai, skill),
        [SkillType.Wind] = (ai, skill) => new AISkillWind(ai, skill),
        [SkillType.Worm] = OnBuilding(AISkillOnBuilding.LargestEnemyGarrison),
    };

    /// <summary>Whether computer players can use skills of this kind.</summary>
    public static bool IsKnown(SkillType kind) => rules.ContainsKey(kind);

    /// <returns>Null if there is no rule.</returns>
    public static AISkillAssistantBase? Create(AIBase ai, SkillItem skill)
        => rules.TryGetValue(skill.skillData.botSkill, out var create) ? create(ai, skill) : null;

    /// <summary>
    /// The weighing method is bound while the table is being filled, but the AI and the skill only
    /// when Create runs the returned factory. All rule objects from one entry therefore share the
    /// method, and what differs between them has to come from the rule passed as its first
    /// argument. AISkillOnUnits.Weigh returns 0 without calling the method if the group is leaving
    /// the map or the skill can't hit its owner. With Others, a friendly group thus weighs -1 if
    /// the skill would hit it, but 0 if it wouldn't, while a hostile group that can be hit weighs
    /// 1.
    /// </summary>
    private static Rule OnUnits(Func<AISkillOnUnits, UnitGroup, int> weigh) => (ai, skill) => new AISkillOnUnits(ai, skill, weigh);

    /// <summary>
    /// Measures that need only the common base, such as Falling, fit here as well as those that use
    /// members of AISkillOnBuilding, such as MostSurrounded with its nearbyUnits, because a
    /// delegate accepts a method whose parameter is a base type. A measure is asked about one
    /// building at a time and must return null, not 0, to rule it out. For an own building with
    /// fullDefense 5 that 20 attackers will reach in 3 seconds, Besieged returns 20, but Falling
    /// returns null, since it also demands a negative fullDefense. With 5 seconds left, both return
    /// null.
    /// </summary>
    private static Rule OnBuilding(Func<AISkillOnBuilding, PointState, float?> measure) => (ai, skill) => new AISkillOnBuilding(ai, skill, measure);
}
