using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>A building is some levels higher at once, or lower.</summary>
public sealed class PointsIncreaseLevel : SkillPointModificatorInfoBase
{
    /// <summary>Below 0 it loses levels.</summary>
    public int upgradeValue = 1;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsIncreaseLevel info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => point.upgrade.ChangeLevel(info.upgradeValue);
    }
}
