using KX;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>The next units that leave the building enter a gate soon after, and come out of another gate shortly before they arrive.</summary>
public sealed class PointsShortWay
    : SkillPointModificatorInfoBase, IUnitMarker, IModifiableUnitsCount, IModifiableEffectForce, IModifiableSkillSuddenlyShortWay
{
    // The states of a marked unit.
    private const int Coming = 0;
    private const int Emerging = 1;

    /// <summary>The distance from each end of the route to the gate there.</summary>
    public float distance = 50;

    /// <summary>The distance before the first gate over which units fade out, and behind the second gate over which they fade in.</summary>
    public float disappearDistance = 10;

    /// <summary>The maximum number of units that leave, whatever number the player sends; below 1 the player's number counts.</summary>
    public int count = 30;

    /// <summary>The buildings to which the gates can lead; null for all.</summary>
    public SkillPointsFilter? targetPointFilter;

    /// <summary>Changes the speed of the group.</summary>
    public FloatValue speedCoefficient = new();

    /// <summary>Whether the gates stay invisible until the first unit has gone through.</summary>
    public bool openTeleportsSuddenly;

    float IModifiableUnitsCount.effectUnitsCount { get => count; set => count = (int)value; }
    float IModifiableEffectForce.effectForce { get => speedCoefficient.value; set => speedCoefficient.value = value; }
    float IModifiableEffectForce.effectForceFromValue { get => speedCoefficient.fromValue; set => speedCoefficient.fromValue = value; }
    float IModifiableEffectForce.effectForceToValue { get => speedCoefficient.toValue; set => speedCoefficient.toValue = value; }
    bool IModifiableSkillSuddenlyShortWay.suddenlyOpenTeleport { set => openTeleportsSuddenly = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The opacity of a unit, which depends on its distance from the gates.</summary>
    public float GetAlpha(float walked, float length)
    {
        var toGate = walked < length / 2 ? distance - walked : walked - (length - distance);
        return disappearDistance > 0 ? Arithmetic.Clamp01(toGate / disappearDistance) : 1;
    }

    /// <summary>Moves a unit from the first gate to the second, but only once. A unit that is driven back has to walk.</summary>
    void IUnitMarker.AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime)
    {
        var (walked, exit) = (unit.values.currentDistance, unit.group.route.spline.length - distance);
        if (walked < distance) return;
        if (mark.number == Coming && walked < exit)
        {
            unit.StandAt(exit);
            mark.number = Emerging;
        }
        else if (walked < exit || walked >= exit + disappearDistance) unit.marks.Remove(this);
    }

    private bool IsComing(Unit unit) => unit.marks.Has(this) && unit.marks.Get(this).number == Coming;

    public sealed class Modificator(PointsShortWay info) : NextGroupModificatorBase(info)
    {
        /// <summary>Returns the route even if it is blocked, since the units skip most of it.</summary>
        public override Route? FindWay(PointInfo from, PointInfo to, out bool direction)
            => battle.routes.Find(from, to, out direction) is { } route && values.isUsed && isWaitingForOrder && IsLongEnough(route) && IsAllowed(to)
                ? route : null;

        /// <summary>The places of the two gates.</summary>
        public override (Vector2 from, Vector2 to)? FindSpan()
        {
            if (group is not { } walking || (info.openTeleportsSuddenly && !HasOpened(walking))) return null;
            var (spline, direction) = (walking.route.spline, walking.direction);
            return (spline.GetPosition(0, info.distance, direction), spline.GetPosition(0, spline.length - info.distance, direction));
        }

        protected override bool IsFor(Route route, PointInfo to) => IsLongEnough(route) && IsAllowed(to);

        protected override int Count(PointInfo from, int ordered) => info.count > 0 ? info.count : ordered;

        protected override void Take(UnitGroup group)
        {
            ref var values = ref group.values;
            values.groupSpeedCoefficient = info.speedCoefficient.Eval(values.groupSpeedCoefficient, battle.random);
        }

        protected override void Take(Unit unit) => unit.marks.Add(this);

        /// <summary>Whether any unit of the group still has to go through the gates.</summary>
        protected override bool IsNeededBy(UnitGroup group) => !group.closed || IsAnyoneComing(group);

        protected override void Finish() => skillElement.Deactivate();

        private bool IsLongEnough(Route route) => route.spline.length >= 2 * info.distance;

        private bool IsAllowed(PointInfo to) => info.targetPointFilter?.TestPoint(to, skillElement.cast) != false;

        private bool IsAnyoneComing(UnitGroup group)
        {
            foreach (var unit in group.units)
                if (info.IsComing(unit)) return true;
            return false;
        }

        private bool HasOpened(UnitGroup group)
        {
            foreach (var unit in group.units)
                if (!unit.values.isDead && !info.IsComing(unit)) return true;
            return false;
        }
    }
}
