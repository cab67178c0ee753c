using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl;

/// <summary>Which of its buildings act together.</summary>
public sealed partial class AIQuorne
{
    /// <summary>Part of the units that towers may hit between neighbours.</summary>
    private const float MostLosses = 0.5f;

    private readonly List<List<PointData>> clusters = [];

    /// <summary>
    /// Each building gathers those around it, so clusters overlap. While there is land that nobody owns, only near ones count;
    /// later all that are safe to reach. If the first one gathers all, the others would only repeat it.
    /// </summary>
    private void FindClusters()
    {
        clusters.Clear();
        foreach (var data in myPoints)
        {
            GatherNeighbours(data);
            clusters.Add(data.cluster);
            if (data.cluster.Count == myPoints.Count) break;
        }
    }

    private void GatherNeighbours(PointData data)
    {
        data.cluster.Clear();
        data.cluster.Add(data);
        var (reach, units) = (GetAverageLengthToNeutrals(data.point), data.point.garrison.value);
        foreach (var other in myPoints)
            if (other != data && battle.routes.FindUnlocked(data.point, other.point, out _) is { } route
                && route.spline.aiLength <= reach && GetTowersDamageOnRoute(route, (int)units) < MostLosses * units) data.cluster.Add(other);
    }

    /// <summary>Infinite when there are none left.</summary>
    private float GetAverageLengthToNeutrals(PointInfo point)
    {
        var (total, count) = (0f, 0);
        foreach (var data in pointsData)
        {
            if (!data.point.owner.info.isNeutral || battle.routes.FindUnlocked(point, data.point, out _) is not { } route) continue;
            total += route.spline.aiLength;
            count++;
        }
        return count > 0 ? total / count : float.PositiveInfinity;
    }
}
