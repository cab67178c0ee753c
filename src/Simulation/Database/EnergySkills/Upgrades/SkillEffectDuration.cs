namespace VL2.Database.EnergySkills;

/// <summary>In seconds, for effects and for the conditions that end them.</summary>
public interface IModifiableEffectDurationBase;

public interface IModifiableEffectDurationSingle : IModifiableEffectDurationBase { float effectDuration { get; set; } }

/// <summary>It is drawn between two.</summary>
public interface IModifiableEffectDurationRange : IModifiableEffectDurationBase
{
    float effectDurationFromValue { get; set; }
    float effectDurationToValue { get; set; }
}

/// <summary>Of two durations of the same effect it changes only the single one, unless it has values for both.</summary>
public sealed class SkillEffectDuration : SkillDataModificatorRange<IModifiableEffectDurationBase>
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
