using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Impl.AI6;

/// <summary>Where the land on which one can act moves on, nobody waits until a building is lost with all who are in it.</summary>
public partial class AI6Worker
{
    private const int FewestToLeave = 4;

    /// <returns>Whether anybody had to go.</returns>
    private bool LeaveInTime()
    {
        if (player.battle.battleRoyal == null) return false;
        var hasLeft = false;
        foreach (var source in points)
        {
            if (source.owner != player || shared.Keeps(player, source)) continue;
            var units = (int)mapState.GetPointState(source).availableUnits;
            if (units < FewestToLeave || FindRefuge(source) is not { } refuge) continue;
            AI6Shared.InvokeSend(source, refuge, units, ai);
            hasLeft = true;
        }
        return hasLeft;
    }

    /// <summary>The nearest of their own, or else where the fewest are at home.</summary>
    private PointInfo? FindRefuge(PointInfo source)
        => points.Where(point => point != source && shared.Keeps(player, point) && source.garrison.HasWayTo(point))
            .MinBy(point => (point.owner != player, point.owner == player ? 0 : mapState.GetPointState(point).availableUnits, AI6Shared.GetDistanceBetweenPoints(source, point)));
}
