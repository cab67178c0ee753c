namespace VL2.Database.EnergySkills;

/// <summary>An effect that lets units feel their speed in another way after a while.</summary>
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
