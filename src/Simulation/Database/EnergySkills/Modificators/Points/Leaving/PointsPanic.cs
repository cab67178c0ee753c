using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A garrison flees in several groups to the nearest buildings. The groups can become neutral.</summary>
public sealed class PointsPanic : SkillPointModificatorInfoBase,
    IModifiableEffectChance, IModifiableUnitsCount, IModifiableEffectForce, IModifiableGroupGiveMorale, IModifiableUnitSpawnScale
{
    /// <summary>The largest number of buildings to which the garrison flees, with one group for each.</summary>
    public int maxPoints;

    /// <summary>The owners of the buildings to which groups flee, relative to the owner of the building that they leave.</summary>
    public PlayersModule.PlayersFilter runToFilter;

    /// <summary>The share of the garrison that flees, in percent.</summary>
    public float panicPercent = 100;

    // The chance that groups of a garrison can become neutral at all, and the chance that each group then does, from 0 to 1.
    public float chanceToNeutral;
    public float chanceToNeutralPerGroup = 1;

    /// <summary>Whether groups that become neutral turn into skeletons.</summary>
    public bool useSkeletonsInsteadOfNeutral = true;

    /// <summary>Changes the strength of the groups' attacks on buildings.</summary>
    public FloatValue attackCoefficient = new();

    /// <summary>The factor for the displayed size of the units.</summary>
    public float spawnedUnitScale = 1;

    /// <summary>Whether an attack by these groups raises the morale of the attacked player.</summary>
    public bool giveMoraleForAffectedUnit = true;

    float IModifiableEffectChance.effectChance { get => chanceToNeutral; set => chanceToNeutral = value; }
    float IModifiableUnitsCount.effectUnitsCount { get => panicPercent; set => panicPercent = value; }
    float IModifiableEffectForce.effectForce { get => attackCoefficient.value; set => attackCoefficient.value = value; }
    bool IModifiableGroupGiveMorale.groupGivesMorale { set => giveMoraleForAffectedUnit = value; }
    float IModifiableUnitSpawnScale.unitScale { get => spawnedUnitScale; set => spawnedUnitScale = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsPanic info) : PointsModificatorBase(info)
    {
        /// <returns>False if there is nowhere to flee to.</returns>
        public override bool Use()
        {
            if (!base.Use()) return false;
            var isAnybodyRunning = false;
            foreach (var point in garrisons) isAnybodyRunning |= Panic(point);
            return isAnybodyRunning;
        }

        private bool Panic(PointInfo from)
        {
            var refuges = Runaways.FindRefuges(from, from.owner, info.runToFilter).Take(info.maxPoints).ToList();
            if (refuges.Count == 0) return false;
            var count = (int)MathF.Ceiling((int)from.garrison.value * info.panicPercent / 100 / refuges.Count);
            var canForget = battle.random.GetBool(info.chanceToNeutral);
            foreach (var refuge in refuges) Run(from, refuge, count, canForget && battle.random.GetBool(info.chanceToNeutralPerGroup));
            return true;
        }

        private void Run(PointInfo from, PointInfo to, int count, bool forgets)
        {
            Player? newOwner = forgets ? battle.players.neutral : null;
            var group = from.garrison.Go(to, count, isSentByEnemySkill: true, defaultOwner: newOwner,
                isSkeletons: forgets && info.useSkeletonsInsteadOfNeutral);
            if (group == null) return;
            group.SetShape(info);
            group.SetFlag(UnitGroup.GroupFlags.GiveMorale, info.giveMoraleForAffectedUnit);
            group.values.groupAttackCoefficient = info.attackCoefficient.Eval(1, battle.random);
            group.values.fromPointInitialOwner = from.owner.index;
        }
    }
}
