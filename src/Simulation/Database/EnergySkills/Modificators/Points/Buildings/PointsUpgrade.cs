using VL2.Database.Skills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Builders come to the first of the buildings that can have another level, and cost nobody.</summary>
public sealed class PointsUpgrade : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsUpgrade info) : PointsModificatorBase(info)
    {
        /// <summary>Begins only where there is something to build. What the skill does beside it comes all the same.</summary>
        public override bool OnActivate(List<IModifiable>? targets)
            => base.OnActivate(targets) && points.Any(point => point.upgradeRules.CanUpgradeToNextLevelFree());

        /// <summary>Sends builders. If there is nothing to build any more since the cast, the player gets their energy back.</summary>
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

/// <summary>A building is some levels higher at once, or lower.</summary>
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
