namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Does nothing by itself: that it lies on a building is all, for its glow, its look, and skills that don't go together with it.</summary>
public sealed class PointsMakeStonedUnits : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsMakeStonedUnits info) : PointsModificatorBase(info);
}
