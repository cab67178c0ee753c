namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Only shows its looks on buildings, beside effects that change what is made there.</summary>
public sealed class PointsIncreaseProduction : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    private sealed class Modificator(PointsIncreaseProduction info) : PointsModificatorBase(info);
}
