using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Distances between buildings.</summary>
public static class Distances
{
    /// <summary>The length of the shortest open route between two buildings; -1 if there is none. Slow ground counts as longer.</summary>
    public static float GetDistanceBetweenPoints(PointInfo a, PointInfo b) => a.battle.routes.FindUnlocked(a, b, out _)?.spline.aiLength ?? -1;

    // The distances from one building to the other buildings of a player; 0 when there are none.

    public static float GetMinDistanceToOwnPoints(PointInfo point, Player player) => Measure(point, player, IsOwn).min;

    public static float GetMaxDistanceToOwnPoints(PointInfo point, Player player) => Measure(point, player, IsOwn).max;

    public static float GetAvgDistanceToOwnPoints(PointInfo point, Player player) => Measure(point, player, IsOwn).average;

    // The distances from one building to the buildings of all enemies of a player; 0 when there are none.

    public static float GetMinDistanceToEnemyPoints(PointInfo point, Player player) => Measure(point, player, IsEnemy).min;

    public static float GetAvgDistanceToEnemyPoints(PointInfo point, Player player) => Measure(point, player, IsEnemy).average;

    /// <summary>The shortest distance between a building of the player and a building of an enemy; 0 if no open route connects any of them.</summary>
    public static float GetMinDistanceToEnemyPointsFromOwnPoints(Player player)
    {
        var shortest = float.PositiveInfinity;
        foreach (var own in player.battle.gameplay.points)
        {
            if (!IsOwn(player, own)) continue;
            foreach (var enemy in player.battle.gameplay.points)
                if (IsEnemy(player, enemy) && GetDistanceBetweenPoints(own, enemy) is >= 0 and var distance) shortest = float.Min(shortest, distance);
        }
        return float.IsFinite(shortest) ? shortest : 0;
    }

    public static bool IsEnemy(Player player, PointInfo point)
        => !point.owner.info.isNeutral && !player.battle.players.InAlliance(point.owner, player);

    private static bool IsOwn(Player player, PointInfo point) => point.owner == player;

    /// <summary>Measures the distances to all matching buildings. Unreachable ones count only in the average, with a distance of 0.</summary>
    private static (float min, float max, float average) Measure(PointInfo from, Player player, Func<Player, PointInfo, bool> isMeant)
    {
        if (!from.battle.multiscreen.IsPointInsideScreen(player, from)) return default;
        var (min, max, total, count) = (float.PositiveInfinity, 0f, 0f, 0);
        foreach (var point in from.battle.gameplay.points)
        {
            if (point == from || !isMeant(player, point)) continue;
            count++;
            var distance = GetDistanceBetweenPoints(from, point);
            if (distance < 0) continue;
            min = float.Min(min, distance);
            max = float.Max(max, distance);
            total += distance;
        }
        return (float.IsFinite(min) ? min : 0, max, total / int.Max(1, count));
    }
}
