using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// The next order to send units releases a wave instead. The wave runs along the route to the target, and freezes units that it meets.
/// </summary>
public sealed class PointsFreezeWave
    : SkillPointModificatorInfoBase, ISplineWalkerHandler, IUnitMarker, IModifiableEffectDurationRange, IModifiableEffectProportion
{
    /// <summary>The units that freeze when the wave comes near them.</summary>
    public SkillUnitsFilter freezeFilter = new();

    /// <summary>The speed of the wave, in map units per second.</summary>
    [Positive] public float waveVelocity = 250;

    /// <summary>Seconds between two searches for units.</summary>
    public float checkFreezeTimeout;

    // The minimum and the maximum time for which a unit freezes, in seconds. The actual time is random.
    public float minFreezeDuration = 10;
    public float maxFreezeDuration = 14;
    public SkillEffectInfo.EffectType auraType = SkillEffectInfo.EffectType.Freeze;
    public SoundId freezeUnitSound;
    public SoundId freezeWaveSound;

    /// <summary>The share of the frozen units that become neutral for good when they thaw, from 0 to 1.</summary>
    public float proportionOfReversedUnits;

    /// <summary>The look of the units that have become neutral; null for the usual look of neutral units.</summary>
    public UnitInfo? skin;

    float ISplineWalkerHandler.velocity => waveVelocity;
    float ISplineWalkerHandler.testPeriod => checkFreezeTimeout;
    float IModifiableEffectDurationRange.effectDurationFromValue { get => minFreezeDuration; set => minFreezeDuration = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => maxFreezeDuration; set => maxFreezeDuration = value; }
    float IModifiableEffectProportion.effectProportion { get => proportionOfReversedUnits; set => proportionOfReversedUnits = value; }

    public override ModificatorBase Create() => new Modificator(this);

    void ISplineWalkerHandler.HandleWalker(Battle battle, ref SplineWalker wave)
    {
        var caster = battle.players.GetByIndex(wave.common.owner)!;
        foreach (var unit in freezeFilter.FindUnits(new(caster, null, wave.common.position)))
        {
            if (!UnitsFreeze.FreezeUnit(unit, minFreezeDuration, maxFreezeDuration, auraType)) continue;
            battle.view.PlaySound(freezeUnitSound, unit.owner, unit.position);
            wave.affectedUnitsAccumulator += proportionOfReversedUnits;
            if (wave.affectedUnitsAccumulator < 1) continue;
            wave.affectedUnitsAccumulator -= 1;
            unit.marks.Add(this, wave.common.owner);
        }
    }

    void IUnitMarker.AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime)
    {
        if (unit.values.freezeTimer > 0) return;
        unit.marks.Remove(this);
        unit.SetOwner(unit.battle.players.neutral);
        if (skin != null && !unit.group.route.isFlying) unit.group.SetShape(this); // flying units keep their shape, which determines how they fly
    }

    public sealed class Modificator(PointsFreezeWave info) : PointsModificatorBase(info)
    {
        public override bool IsReplacingUnitsMoveWithSomethingElse() => true;

        public override bool CanReplaceSend(PointInfo from, PointInfo to) => values.isUsed && battle.routes.FindUnlocked(from, to, out _) != null;

        /// <summary>Releases the wave, and ends the effect, which the wave no longer needs.</summary>
        public override void ReplaceSend(PointInfo from, PointInfo to)
        {
            var route = battle.routes.FindUnlocked(from, to, out var direction)!;
            var lanes = route.spline.subSplines.Length;
            for (var lane = 0; lane < lanes; lane++)
                battle.environment.skillObjects.AddSplineWalker(info, owner, route, direction, lane).affectedUnitsAccumulator = (float)lane / lanes;
            battle.view.PlaySound(info.freezeWaveSound, owner, from.position);
            skillElement.Deactivate(this);
        }
    }
}
