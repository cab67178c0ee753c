using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Units are blown forward along their route, towards the place where the route leaves the area. The distances between them shrink.
/// </summary>
public sealed class UnitsBlast : SkillUnitsModificatorInfoBase, IUnitMarker, IModifiableEffectProportion
{
    /// <summary>The factor for the distances between the units.</summary>
    public float rowOffsetScale = 0.1f;

    /// <summary>In seconds.</summary>
    [Positive] public float blastMoveDuration = 0.2f;

    /// <summary>Units are blown towards a place that is at least this far along their route, from 0 to 1.</summary>
    public float blastFullPathProportion;

    float IModifiableEffectProportion.effectProportion { get => blastFullPathProportion; set => blastFullPathProportion = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Moves the unit forward. The mark stores the distance and the time that are left.</summary>
    void IUnitMarker.AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime)
    {
        var step = mark.timer > deltaTime ? mark.value * deltaTime / mark.timer : mark.value;
        if (!unit.hold.isOutOfReach) unit.values.currentDistance += step;
        mark.value -= step;
        mark.timer -= deltaTime;
        if (mark.timer <= 0) unit.marks.Remove(this);
    }

    public sealed class Modificator(UnitsBlast info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            var way = FindExit(unit) - unit.values.currentDistance;
            if (way <= 0) return; // nobody is blown back
            ref var mark = ref unit.marks.Add(this);
            (mark.value, mark.timer) = (way * (1 - info.rowOffsetScale), info.blastMoveDuration);
        }

        /// <summary>The place towards which the unit is blown, as a distance along its route.</summary>
        private float FindExit(Unit unit)
        {
            var (group, range) = (unit.group, skillElement.element.filter?.startRange ?? 0);
            var (spline, lane) = (group.route.spline, group.route.spline.subSplines[unit.values.splineIndex]);
            // the exit is the larger distance: usually the last one, but the first one for units that walk the lane backwards
            var (first, last) = lane.IntersectWithEllipse(skillElement.position, range, range * battle.parameters.world.aspectRatio, group.direction);
            return float.Max(float.Max(first, last) / lane.length, info.blastFullPathProportion) * spline.length;
        }
    }
}
