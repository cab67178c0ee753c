namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A village makes no more units as soon as so many are inside.</summary>
public sealed class PointsProductionLimit : SkillPointModificatorInfoBase
{
    public int maxUnitProductionLimit = 30;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsProductionLimit info) : PointsModificatorBase(info)
    {
        public override int productionLimit => info.maxUnitProductionLimit;
    }
}
