using KX.Content;
using VL2.Database.EnergySkills.Filters;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Kills units around buildings in waves, until enough have died.</summary>
public sealed class PointsUnitsKill : SkillPointModificatorInfoBase, IModifiableUnitsCount, IModifiableEffectRange
{
    /// <summary>The units that die. The range of this filter applies around each building.</summary>
    public SkillUnitsFilter? filter;

    /// <summary>The number of kills after which the effect ends; below 0 for no limit.</summary>
    public OverridableInt maxKills;

    /// <summary>Seconds between two waves; 0 for one in every tick.</summary>
    public OverridableFloat killEvery;

    float IModifiableUnitsCount.effectUnitsCount { get => maxKills; set => maxKills = (int)value; }
    float IModifiableEffectRange.effectRange { get => filter?.inRange ?? 0; set => filter?.inRange = value; }

    public override float reach => filter?.inRange ?? 0;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsUnitsKill info) : PointsModificatorBase(info)
    {
        protected override void OnTick(float deltaTime)
        {
            ref var waves = ref Memory<KillingWaves>();
            if (waves.GetLeft(info.maxKills) <= 0 || !waves.Begins(info.killEvery, deltaTime)) return;
            foreach (var point in points) waves.killed += this.KillUnits(info.filter, point.position, limit: waves.GetLeft(info.maxKills));
            if (waves.GetLeft(info.maxKills) <= 0) skillElement.Deactivate(this);
        }
    }
}
