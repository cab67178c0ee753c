namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Towers don't shoot. They look for it themselves.</summary>
public sealed class PointsStopTower : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsStopTower info) : PointsModificatorBase(info);
}
