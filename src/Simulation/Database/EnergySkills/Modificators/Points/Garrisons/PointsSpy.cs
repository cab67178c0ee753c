namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Shows the caster and their allies how many units are in a building.</summary>
public sealed class PointsSpy : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(SkillPointModificatorInfoBase info) : PointsModificatorBase(info)
    {
        public override bool isShowingCount => true;
    }
}

/// <summary>Does the same as <see cref="PointsSpy"/>. Skills use both names.</summary>
public sealed class PointsShowAmount : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new PointsSpy.Modificator(this);
}
