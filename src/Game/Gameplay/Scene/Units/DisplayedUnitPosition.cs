using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Scene.Units;

/// <summary>
/// The displayed position and opacity of a unit. In the simulation, units start and arrive beside the buildings. On the screen, they come out of one
/// building and go into the other.
/// </summary>
internal readonly record struct DisplayedUnitPosition(Vector2 position, float alpha)
{
    /// <summary>The distance from each end of the road within which a unit is moved towards the building.</summary>
    private const float Doorway = 90;

    /// <param name="tickProgress">The progress from the unit's position in the last tick to its position in the current tick, from 0 to 1.</param>
    public static DisplayedUnitPosition Find(Unit unit, float tickProgress)
    {
        ref var values = ref unit.values;
        var (group, road) = (unit.group, unit.group.route.spline);
        var lane = road.subSplines[values.splineIndex];
        var ahead = (1 - tickProgress) * Vector2.Distance(values.prevPosition, values.position);
        var walked = MathF.Max(0, values.currentDistance - ahead);
        var distance = lane.length * road.GetProgress(walked, group.direction);
        var building = group.route.GetFrom(distance < lane.length / 2).position;
        var part = float.Clamp(MathF.Min(distance, lane.length - distance) / Doorway, 0, 1);
        var position = Vector2.Lerp(values.prevPosition, values.position, tickProgress);
        return new(Vector2.Lerp(building, position, part * part * (3 - 2 * part)),
            lane.GetAlpha(distance) * FindRise(group, walked) * (unit.marks.Find<PointsShortWay>()?.GetAlpha(walked, road.length) ?? 1));
    }

    /// <summary>
    /// The opacity of a unit that fades in because it started in the middle of the road, such as one of a worm's army; 1 for all others.
    /// </summary>
    private static float FindRise(UnitGroup group, float walked)
        => group.values.initPosition is > 0 and var start
            ? float.Clamp((walked - start) / group.battle.parameters.units.alphaFadeThreshold, 0, 1)
            : 1;
}
