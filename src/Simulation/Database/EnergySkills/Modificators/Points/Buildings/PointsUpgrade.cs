namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Builders come to the first of the buildings that can have another level, and cost nobody.</summary>
public sealed class PointsUpgrade : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsUpgrade info) : PointsModificatorBase(info)
    {
        /// <summary>Where there is nothing to build, the player gets their energy back.</summary>
        public override bool Use() => base.Use() && points.Any(point => point.upgrade.UpgradeFree());
    }
}
