namespace VL2.Database.EnergySkills;

// Upgrades that change several numbers of an effect together.

/// <summary>The strength of an effect. What it means depends on the effect.</summary>
public interface IModifiableEffectForce
{
    float effectForce { get; set; }

    // The range from which some effects choose their strength at random; 0 for all other effects.
    float effectForceFromValue { get => 0; set { } }
    float effectForceToValue { get => 0; set { } }
}

public sealed class SkillEffectForce : SkillDataModificatorMinMax<IModifiableEffectForce>
{
    protected override void Change(IModifiableEffectForce part)
    {
        part.effectForce = ChangeNumber(part.effectForce);
        (part.effectForceFromValue, part.effectForceToValue) = ChangeRange(part.effectForceFromValue, part.effectForceToValue);
    }
}

/// <summary>A time in seconds that <see cref="SkillEffectDuration"/> changes, usually the duration of an effect.</summary>
public interface IModifiableEffectDurationBase;

public interface IModifiableEffectDurationSingle : IModifiableEffectDurationBase { float effectDuration { get; set; } }

/// <summary>A duration that is chosen at random between two values.</summary>
public interface IModifiableEffectDurationRange : IModifiableEffectDurationBase
{
    float effectDurationFromValue { get; set; }
    float effectDurationToValue { get; set; }
}

/// <summary>
/// Changes how long effects last. If an effect has both a fixed and a random duration, only the fixed one changes, unless the upgrade has values for
/// both.
/// </summary>
public sealed class SkillEffectDuration : SkillDataModificatorMinMax<IModifiableEffectDurationBase>
{
    public override float Read(SkillData skill) => skill.GetParts().Select(part => part switch
    {
        IModifiableEffectDurationSingle single => single.effectDuration,
        IModifiableEffectDurationRange range => range.effectDurationToValue,
        _ => 0,
    }).Max();

    protected override void Change(IModifiableEffectDurationBase part)
    {
        var single = part as IModifiableEffectDurationSingle;
        if (single != null) single.effectDuration = ChangeNumber(single.effectDuration);
        if (part is IModifiableEffectDurationRange range && (single == null || valueType == ValueType.Both))
            (range.effectDurationFromValue, range.effectDurationToValue) = ChangeRange(range.effectDurationFromValue, range.effectDurationToValue);
    }
}

/// <summary>An effect that changes the speed of units in two stages.</summary>
public interface IModifiableUnitsSpeedSecondStage
{
    float effectFirstStageDuration { get; set; }
    float unitsEffectSpeedSecondStage { get; set; }
}

public sealed class SkillUnitsSpeedSecondStage : SkillPartModificator<IModifiableUnitsSpeedSecondStage>
{
    /// <summary>In seconds.</summary>
    public float firstStageDuration;
    public Operation operation = Operation.Set;
    public float speedSecondStage;

    protected override void Change(IModifiableUnitsSpeedSecondStage part)
    {
        part.effectFirstStageDuration = firstStageDuration;
        part.unitsEffectSpeedSecondStage = Operate(part.unitsEffectSpeedSecondStage, speedSecondStage, operation);
    }
}

public interface IModifiableAdditionalMoraleStars
{
    int lowMoraleEdgeMod { get; set; }
    int giveMoraleOnStartMod { get; set; }
    int additionalStarsOnUseMod { get; set; }
}

/// <summary>
/// Changes the lowest morale that a player can have, the morale at the start of the match, and the extra morale for a cast, all in levels.
/// </summary>
public sealed class SkillAdditionalMoraleStars : SkillPartModificator<IModifiableAdditionalMoraleStars>
{
    public Operation operationLowMoraleEdge = Operation.Set;
    public int lowMoraleEdge;
    public Operation operationGiveMoraleOnStart = Operation.Set;
    public int giveMoraleOnStart;
    public Operation operationAdditionStarsOnUse = Operation.Set;
    public int additionalStarsOnUse;

    protected override void Change(IModifiableAdditionalMoraleStars part)
    {
        part.lowMoraleEdgeMod = (int)Operate(part.lowMoraleEdgeMod, lowMoraleEdge, operationLowMoraleEdge);
        part.giveMoraleOnStartMod = (int)Operate(part.giveMoraleOnStartMod, giveMoraleOnStart, operationGiveMoraleOnStart);
        part.additionalStarsOnUseMod = (int)Operate(part.additionalStarsOnUseMod, additionalStarsOnUse, operationAdditionStarsOnUse);
    }
}
