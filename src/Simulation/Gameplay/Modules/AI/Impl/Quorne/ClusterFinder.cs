using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Finds out which of a player's buildings act together.</summary>
internal sealed class ClusterFinder(Board board)
{
    /// <summary>Part of the units that towers may hit between neighbours.</summary>
    private const float MostLosses = 0.5f;

    private readonly Routes.Module routes = board.player.battle.routes;

    /// <summary>
    /// Each building gathers those around it, so clusters overlap. While there is land that nobody owns, only near ones count;
    /// later all that are safe to reach. If the first one gathers all, the others would only repeat it.
    /// </summary>
    public void FindClusters()
    {
        board.clusters.Clear();
        foreach (var data in board.myPoints)
        {
            GatherNeighbours(data);
            board.clusters.Add(data.cluster);
            if (data.cluster.Count == board.myPoints.Count) break;
        }
    }

    private void GatherNeighbours(PointData data)
    {
        data.cluster.Clear();
        data.cluster.Add(data);
        var reach = GetAverageLengthToNeutrals(data.point);
        foreach (var other in board.myPoints)
            if (other != data && IsNeighbour(data.point, other.point, reach)) data.cluster.Add(other);
    }

    private bool IsNeighbour(PointInfo point, PointInfo other, float reach)
    {
        if (routes.FindUnlocked(point, other, out _) is not { } route || route.spline.aiLength > reach) return false;
        var units = point.garrison.value;
        return AIBase.GetTowersDamageOnRoute(route, (int)units, board.player) < MostLosses * units;
    }

    /// <summary>How far it is on average to buildings that nobody owns; infinite when there are none left.</summary>
    private float GetAverageLengthToNeutrals(PointInfo point)
    {
        var (total, count) = (0f, 0);
        foreach (var data in board.pointsData)
        {
            if (!data.point.owner.info.isNeutral || routes.FindUnlocked(point, data.point, out _) is not { } route) continue;
            total += route.spline.aiLength;
            count++;
        }
        return count > 0 ? total / count : float.PositiveInfinity;
    }
}
