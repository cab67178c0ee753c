using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Buildings freeze, each for a time of its own: they make nobody, shoot at nobody, and their forges are cold.</summary>
public sealed class PointsFreeze : SkillPointModificatorInfoBase, IModifiableEffectDurationRange
{
    // In seconds.
    public float minFreezeDuration = 5;
    public float maxFreezeDuration = 7;

    float IModifiableEffectDurationRange.effectDurationFromValue { get => minFreezeDuration; set => minFreezeDuration = value; }
    float IModifiableEffectDurationRange.effectDurationToValue { get => maxFreezeDuration; set => maxFreezeDuration = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsFreeze info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
            => point.standstill.FreezeByModificator(battle.random.GetFloat(info.minFreezeDuration, info.maxFreezeDuration));
    }
}
