using static VL2.Database.AIQuorneComplexityInfo;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>Helpers for plans that send units from several buildings to one.</summary>
internal static class SendPlanning
{
    /// <summary>Plans to send units from one building to another; null if there is no route or no unit to send.</summary>
    public static MoveUnitsData? Plan(Player player, PointData source, PointData target, int count)
    {
        if (count <= 0 || !source.point.garrison.HasWayTo(target.point)) return null;
        var route = player.battle.routes.FindExpected(source.point, target.point)!;
        var length = route.spline.aiLength;
        return new(source, target, count, length, length / player.strength.GetUnitsSpeed(), AIBase.GetTowersDamageOnRoute(route, count, player));
    }

    /// <summary>The minimum number of units that a building sends.</summary>
    public static int GetMinUnits(PointData source, AIActionParameters parameters)
        => int.Max(parameters.minCountPerBuilding, (int)(source.point.garrison.value * parameters.minPercentToAction / 100));

    /// <summary>Keeps only the largest groups if the difficulty limits how many buildings act together.</summary>
    public static IEnumerable<MoveUnitsData> TakeAllowed(IEnumerable<MoveUnitsData> moves, AIActionParameters parameters)
        => parameters.maxBuildingsForAction < 1 ? moves : moves.OrderByDescending(move => move.count).Take(parameters.maxBuildingsForAction);

    /// <summary>Removes the groups that aren't needed, and makes the last remaining one no larger than necessary.</summary>
    /// <param name="need">The number of units needed.</param>
    /// <param name="parameters">Defines the minimum size of a group; null for no minimum.</param>
    /// <returns>Whether there are enough units.</returns>
    public static bool CutToNeed(List<MoveUnitsData> moves, float need, AIActionParameters? parameters)
    {
        for (var i = 0; i < moves.Count; i++)
        {
            var (move, missing) = (moves[i], (int)MathF.Ceiling(need));
            need -= move.count;
            if (need > 0) continue;
            moves[i] = move with { count = parameters == null ? missing : int.Max(missing, GetMinUnits(move.source, parameters)) };
            moves.RemoveRange(i + 1, moves.Count - i - 1);
            return true;
        }
        return false;
    }
}
