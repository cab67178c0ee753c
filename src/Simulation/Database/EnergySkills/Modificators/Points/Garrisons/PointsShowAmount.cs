namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Whoever has cast it, and their friends, can count the units inside.</summary>
public sealed class PointsShowAmount : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new PointsSpy.Modificator(this);
}
