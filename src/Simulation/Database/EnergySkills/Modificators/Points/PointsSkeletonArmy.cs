using KX.Engine;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>An army rises from the ground before a building and marches on it.</summary>
public sealed class PointsSkeletonArmy : SkillPointModificatorInfoBase, IArisingArmy, IModifiableUnitsCount, IModifiableValue<SkillAppearDuration>
{
    /// <summary>So far before the building its first row stands.</summary>
    public float distanceToPoint = 120;
    public int armyCount = 80;

    /// <summary>Seconds until it marches.</summary>
    public float appearDuration = 1;

    // How it looks from the first moment of these seconds, at 0, to the last, at 1.
    public Curve? scaleAnimation;
    public Curve? alphaAnimation;
    public Curve? yAnimation;

    /// <summary>Whose army it is.</summary>
    public OwnerFilter ownerFilter;

    ArmyRise IArisingArmy.rise => new(appearDuration, scaleAnimation, alphaAnimation, yAnimation);

    float IModifiableUnitsCount.effectUnitsCount { get => armyCount; set => armyCount = (int)value; }
    float IModifiableValue<SkillAppearDuration>.value { get => appearDuration; set => appearDuration = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public enum OwnerFilter
    {
        Neutral,
        Player,
    }

    public sealed class Modificator(PointsSkeletonArmy info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
        {
            if (FindLongestRoute(point, out var direction) is not { } route) return;
            var army = battle.units.CreateArmy(route, direction, info.armyCount, route.spline.length - info.distanceToPoint,
                info.ownerFilter == OwnerFilter.Player ? owner : battle.players.neutral);
            army.SetFlag(UnitGroup.GroupFlags.IsSkeleton, true);
            army.values.stunDuration = info.appearDuration;
            army.SetShape(info);
        }

        /// <summary>There the army has the most room to stand.</summary>
        private Route? FindLongestRoute(PointInfo to, out bool direction)
        {
            Route? longest = null;
            direction = false;
            foreach (var from in battle.gameplay.points)
            {
                if (from == to || battle.routes.FindUnlocked(from, to, out var itsDirection) is not { } route
                    || route.spline.length <= longest?.spline.length) continue;
                (longest, direction) = (route, itsDirection);
            }
            return longest;
        }
    }
}
