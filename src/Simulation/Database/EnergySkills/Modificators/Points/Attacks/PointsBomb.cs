using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Kills many of the units in a building at once. A little later, a wave that kills units spreads from there.</summary>
public sealed class PointsBomb : SkillPointModificatorInfoBase, IModifiableUnitsCount, IModifiableEffectForce, IModifiableWaveFilter
{
    /// <summary>Whom the wave kills, and how fast it grows.</summary>
    public SkillUnitsFilter? waveFilter;

    /// <summary>The percentage of the units inside that die.</summary>
    public float killPercent = 75;

    /// <summary>Seconds until the wave.</summary>
    public float waveDelay = 2;

    float IModifiableUnitsCount.effectUnitsCount { get => killPercent; set => killPercent = value; }
    float IModifiableEffectForce.effectForce { get => waveFilter?.rangeVelocity ?? 0; set => waveFilter?.rangeVelocity = value; }
    SkillUnitsFilter? IModifiableWaveFilter.waveFilter => waveFilter;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsBomb info) : PointsModificatorBase(info)
    {
        /// <summary>The wave comes even if the building has changed hands.</summary>
        public override bool canBeDestroyedByPoint => false;

        protected override void Apply(PointInfo point) => point.garrison.KillBySkill(owner, info, point.garrison.value * info.killPercent / 100);

        protected override void OnTick(float deltaTime)
        {
            ref var time = ref Memory<State>().time;
            time += deltaTime;
            if (time >= info.waveDelay && points.FirstOrDefault() is { } middle)
                this.KillUnits(info.waveFilter, middle.position, time - info.waveDelay, deltaTime);
        }

        private struct State
        {
            /// <summary>Seconds since the effect was applied.</summary>
            public float time;
        }
    }
}
