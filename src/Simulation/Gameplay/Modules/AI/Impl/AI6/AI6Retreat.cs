using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Where the land on which one can act moves on, nobody waits until a building is lost with all who are in it.</summary>
internal sealed class AI6Retreat(AI6 ai, AI6SharedComplexityInfo shared)
{
    private const int FewestToLeave = 4;

    /// <returns>Whether anybody had to go.</returns>
    public bool LeaveInTime()
    {
        if (ai.battle.battleRoyal == null) return false;
        var hasLeft = false;
        foreach (var source in ai.battle.gameplay.points)
        {
            if (source.owner != ai.player || shared.Keeps(ai.player, source)) continue;
            var units = (int)CountAvailable(source);
            if (units < FewestToLeave || FindRefuge(source) is not { } refuge) continue;
            AI6Shared.InvokeSend(source, refuge, units, ai);
            hasLeft = true;
        }
        return hasLeft;
    }

    /// <summary>The nearest of their own, or else where the fewest are at home.</summary>
    private PointInfo? FindRefuge(PointInfo source)
        => ai.battle.gameplay.points.Where(point => point != source && shared.Keeps(ai.player, point) && source.garrison.HasWayTo(point))
            .MinBy(point => (point.owner != ai.player, point.owner == ai.player ? 0 : CountAvailable(point), Distances.GetDistanceBetweenPoints(source, point)));

    private float CountAvailable(PointInfo point) => ai.mapState.GetPointState(point).availableUnits;
}
