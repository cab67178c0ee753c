using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units that leave the building die after a moment. Units that are still alive when the skill ends are spared.</summary>
public sealed class PointsKillLeavingUnits : SkillPointModificatorInfoBase, IUnitMarker, IModifiableUnitsCount, IModifiableEffectDurationRange
{
    // The minimum and the maximum time until a unit dies, in seconds. The actual time is random.
    public float delayToKillFrom = 0.9f;
    public float delayToKillTo = 1.1f;

    /// <summary>The number of kills after which the effect ends.</summary>
    public int maximumUnitsToKill = 100;

    float IModifiableUnitsCount.effectUnitsCount { get => maximumUnitsToKill; set => maximumUnitsToKill = (int)value; }
    float IModifiableEffectDurationRange.effectDurationFromValue { get => delayToKillFrom; set => delayToKillFrom = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => delayToKillTo; set => delayToKillTo = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public void AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime)
    {
        mark.timer -= deltaTime;
        if (mark.timer > 0) return;
        var use = mark.use;
        unit.marks.Remove(this);
        unit.battle.skills.FindEffects<Modificator>().Find(effect => effect.values.uniqueId == use)?.Claim(unit);
    }

    public sealed class Modificator(PointsKillLeavingUnits info) : PointsModificatorBase(info)
    {
        public override void OnUnitCreated(Unit unit)
            => unit.marks.Add(this).timer = battle.random.GetFloat(info.delayToKillFrom, info.delayToKillTo);

        internal void Claim(Unit unit)
        {
            if (unit.KillBySkill(owner, info) && ++Memory<int>() >= info.maximumUnitsToKill) skillElement.Deactivate(this);
        }
    }
}
