using KX.Content;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Kills units in the area in waves, and sets the grass there on fire.</summary>
public sealed class UnitsKill : SkillUnitsModificatorInfoBase, IModifiableUnitsCount, IModifiableEffectRangeMultiplier
{
    /// <summary>The number of kills after which the effect ends; below 0 for no limit.</summary>
    public OverridableInt maxKills;

    /// <summary>Seconds between two waves; 0 for one in every tick.</summary>
    public OverridableFloat killEvery;
    public SoundId unitDeathSFX;
    public DeathCause killEffectType;

    /// <summary>The factor for how far killed units fly.</summary>
    public float flight = 1;

    float IModifiableUnitsCount.effectUnitsCount { get => maxKills; set => maxKills = (int)value; }
    float IModifiableEffectRangeMultiplier.effectRangeMultiplier { get => flight; set => flight = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(UnitsKill info) : UnitsModificatorBase(info)
    {
        private ref KillingWaves waves => ref Memory<KillingWaves>();

        protected override bool actsOnArea => true;

        protected override void OnTick(float deltaTime)
        {
            if (waves.GetLeft(info.maxKills) <= 0 || !waves.Begins(info.killEvery, deltaTime)) return;
            if (skillElement.element.filter?.GetRange(skillElement.values.time) is > 0 and var range)
                battle.grassModule.fire.Burn(skillElement.position, range);
            base.OnTick(deltaTime);
        }

        protected override void Apply(Unit unit, float deltaTime)
        {
            if (waves.GetLeft(info.maxKills) <= 0 || !unit.KillBySkill(owner, info, skillElement.position, info.killEffectType)) return;
            battle.view.PlaySound(info.unitDeathSFX, owner, unit.position);
            waves.killed++;
            if (waves.GetLeft(info.maxKills) <= 0) skillElement.Deactivate(this);
        }
    }
}
