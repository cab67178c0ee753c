using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Upgrades one of the target buildings for free: the first that can be upgraded.</summary>
public sealed class PointsUpgrade : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsUpgrade info) : PointsModificatorBase(info)
    {
        /// <summary>Starts the effect only if there is something to upgrade.</summary>
        public override bool OnActivate(List<IModifiable>? targets)
            => base.OnActivate(targets) && points.Any(point => point.upgradeRules.CanUpgradeToNextLevelFree());

        /// <summary>Starts the upgrade. Returns false if none is possible any more.</summary>
        public override bool Use()
        {
            if (!base.Use() || points.Find(point => point.upgrade.UpgradeFree()) is not { } chosen) return false;
            foreach (var other in points)
                if (other != chosen) RemoveFromPoint(other);
            return true;
        }

        public override void OnUpgradeFinished(PointInfo point, bool interrupted) => DeactivateForPoint(point);
    }
}

/// <summary>Raises or lowers the level of a building at once.</summary>
public sealed class PointsIncreaseLevel : SkillPointModificatorInfoBase
{
    /// <summary>How many levels the building gains; below 0 it loses some.</summary>
    public int upgradeValue = 1;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsIncreaseLevel info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => point.upgrade.ChangeLevel(info.upgradeValue);
    }
}
