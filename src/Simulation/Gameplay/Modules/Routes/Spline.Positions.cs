using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>
/// From distances to places. Units count their way on the first lane. With <c>fast</c> they stand at the same fraction of their
/// own lane, which is <c>progress</c>; without it the distance counts on the lane itself.
/// </summary>
public sealed partial class Spline
{
    /// <summary>The part of the lane that lies between its start and the unit.</summary>
    public float GetProgress(int splineIndex, float currentDistance, bool direction)
        => subSplines[splineIndex].GetProgress(currentDistance, direction);

    public Vector2 InterpolateByDistance(float currentDistance, float progress, int splineIndex, bool direction, bool fast)
    {
        var lane = subSplines[splineIndex];
        return lane.GetPosition(DistanceOn(lane, currentDistance, progress, direction, fast), out _);
    }

    public Vector2 InterpolateByDistance(float currentDistance, float progress, int splineIndex, bool direction,
        out ZoneType zoneType, out float slowdown, bool fast)
    {
        var lane = subSplines[splineIndex];
        var distance = DistanceOn(lane, currentDistance, progress, direction, fast);
        GetZoneAttributes(lane.GetMiddleDistance(distance / lane.length), out zoneType, out slowdown);
        return lane.GetPosition(distance, out _);
    }

    /// <param name="alpha">Below 1 near the buildings, where units fade.</param>
    /// <param name="orientation">Where the unit looks: 0 is up, the others follow clockwise up to 7.</param>
    public Vector2 InterpolateByDistance(float currentDistance, float progress, int splineIndex, bool direction,
        out float alpha, out int orientation, out ZoneType zoneType, out float slowdown, bool fast)
    {
        var lane = subSplines[splineIndex];
        var distance = DistanceOn(lane, currentDistance, progress, direction, fast);
        GetZoneAttributes(lane.GetMiddleDistance(distance / lane.length), out zoneType, out slowdown);
        return lane.GetPosition(distance, direction, out alpha, out orientation);
    }

    /// <summary>The same as with <c>fast</c>, for those who know the zones from the map.</summary>
    public Vector2 GetPosition(float progress, int splineIndex, bool direction, out float alpha, out int orientation)
    {
        var lane = subSplines[splineIndex];
        return lane.GetPosition(lane.length * progress, direction, out alpha, out orientation);
    }

    private static float DistanceOn(SubSpline lane, float currentDistance, float progress, bool direction, bool fast)
        => fast ? lane.length * progress : direction ? currentDistance : lane.length - currentDistance;
}
