using KX;
using KX.Content;
using VL2.Database.Camera;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Bombs fall on several buildings, one after the other. Each bomb kills part of the garrison, and starts a wave of fire that kills units around the
/// building.
/// </summary>
public sealed class PointsManyBombs : SkillPointModificatorInfoBase, IStandingObjectHandler, IModifiableUnitsCount, IModifiableEffectForce,
    IModifiableEffectDurationSingle, IModifiableWaveFilter
{
    /// <summary>The percentage of the units inside that die. Buildings on the caster's side lose none.</summary>
    public float killPercent = 75;

    /// <summary>Seconds for which a bomb falls.</summary>
    public float dropTime = 2.5f;
    public SoundId bombDropSFX;
    public SoundId bombHitSFX;

    /// <summary>The ways to shake the camera, of which one is chosen at random for each bomb.</summary>
    public CameraShakeInfo[] shakeVariants = [];

    /// <summary>Whom the wave kills, and how fast it grows.</summary>
    public SkillUnitsFilter? waveFilter;

    /// <summary>In seconds.</summary>
    public float waveDuration = 1;

    float IModifiableUnitsCount.effectUnitsCount { get => killPercent; set => killPercent = value; }
    float IModifiableEffectForce.effectForce { get => waveFilter?.rangeVelocity ?? 0; set => waveFilter?.rangeVelocity = value; }
    float IModifiableEffectDurationSingle.effectDuration { get => waveDuration; set => waveDuration = value; }
    SkillUnitsFilter? IModifiableWaveFilter.waveFilter => waveFilter;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsManyBombs info) : PointsModificatorBase(info)
    {
        /// <summary>A bomb hits even if the building has changed hands.</summary>
        public override bool canBeDestroyedByPoint => false;

        protected override void OnUsed()
        {
            var all = points;
            var pause = float.Max(0, (skillElement.element.timeout - info.dropTime - info.waveDuration) / (all.Count + 2));
            for (var i = 0; i < all.Count; i++) ValueOf(all[i]) = -i * pause;
        }

        /// <summary>The value stored for each building is the age of its bomb in seconds; below 0 the bomb is still to come.</summary>
        protected override void OnTick(float deltaTime)
        {
            foreach (var point in points)
            {
                var before = ValueOf(point);
                var age = ValueOf(point) = before + deltaTime;
                if (before <= 0 && age > 0) Drop(point);
                if (before <= info.dropTime && age > info.dropTime) Explode(point);
                else if (age > info.dropTime && age < info.dropTime + info.waveDuration) Burn(point.position, age - info.dropTime, deltaTime);
            }
        }

        private void Drop(PointInfo point)
        {
            battle.environment.skillObjects.AddStandingObject(info, owner, point.position, info.dropTime + info.waveDuration);
            battle.view.PlaySound(info.bombDropSFX, owner, point.position);
        }

        private void Explode(PointInfo point)
        {
            if (!battle.players.InAlliance(point.owner, owner))
                point.garrison.KillBySkill(owner, info, point.garrison.value * info.killPercent / 100);
            this.ShakeCamera(info.shakeVariants, point.position);
            battle.view.PlaySound(info.bombHitSFX, owner, point.position);
        }

        private void Burn(Vector2 place, float time, float deltaTime)
        {
            if (info.waveFilter is not { } wave) return;
            battle.grassModule.fire.Burn(place, wave.GetRange(time));
            this.KillUnits(wave, place, time, deltaTime, DeathCause.FireDeath);
        }
    }
}
