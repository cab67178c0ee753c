using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Many of those in a building die at once. A little later a wave goes out from there over all around it.</summary>
public sealed class PointsBomb : SkillPointModificatorInfoBase, IModifiableUnitsCount, IModifiableEffectForce, IModifiableWaveFilter
{
    /// <summary>Whom the wave kills, and how fast it grows.</summary>
    public SkillUnitsFilter? waveFilter;

    /// <summary>How many of a hundred inside die.</summary>
    public float killPercent = 75;

    /// <summary>Seconds until the wave.</summary>
    public float waveDelay = 2;

    float IModifiableUnitsCount.effectUnitsCount { get => killPercent; set => killPercent = value; }
    float IModifiableEffectForce.effectForce { get => waveFilter?.rangeVelocity ?? 0; set => waveFilter?.rangeVelocity = value; }
    SkillUnitsFilter? IModifiableWaveFilter.waveFilter => waveFilter;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsBomb info) : PointsModificatorBase(info)
    {
        /// <summary>The bomb goes off whoever has the building by then.</summary>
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
            /// <summary>Seconds since the effect has taken hold.</summary>
            public float time;
        }
    }
}
