using KX.Content;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units freeze where they stand. This also applies to units that come into the area later.</summary>
public sealed class UnitsFreeze : SkillUnitsModificatorInfoBase, IModifiableEffectDurationRange
{
    // The limits of the random time, in seconds, for which each unit freezes.
    public float minFreezeDuration = 10;
    public float maxFreezeDuration = 14;

    public SoundId freezeUnitSound;

    float IModifiableEffectDurationRange.effectDurationFromValue { get => minFreezeDuration; set => minFreezeDuration = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => maxFreezeDuration; set => maxFreezeDuration = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <returns>False for a unit that is frozen already.</returns>
    public static bool FreezeUnit(Unit unit, float minDuration, float maxDuration, SkillEffectInfo.EffectType effectType)
    {
        if (unit.values.freezeTimer > 0) return false;
        unit.Freeze(unit.owner.battle.random.GetFloat(minDuration, maxDuration), effectType);
        return true;
    }

    public sealed class Modificator(UnitsFreeze info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            if (FreezeUnit(unit, info.minFreezeDuration, info.maxFreezeDuration, info.auraType))
                battle.view.PlaySound(info.freezeUnitSound, unit.owner, unit.position);
        }
    }
}
