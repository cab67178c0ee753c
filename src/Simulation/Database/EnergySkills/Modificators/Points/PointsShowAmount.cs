namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Whoever has cast it, and their friends, can count the units inside.</summary>
public sealed class PointsShowAmount : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsShowAmount info) : PointsModificatorBase(info)
    {
        public override bool isShowingCount => true;
    }
}
