using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Where the land on which one can act moves on, nobody waits until a building is lost with all who are in it.</summary>
/// <param name="seconds">So far ahead the computer player looks.</param>
public sealed class Foresight(AIBase bot, float seconds)
{
    private const int FewestToLeave = 4;

    private Player player => bot.player;

    /// <summary>What is lost soon isn't worth a fight, nor a new roof.</summary>
    public bool Keeps(PointInfo point) => bot.battle.multiscreen.Keeps(player, point, seconds);

    /// <returns>Whether anybody had to go.</returns>
    public bool LeaveInTime()
    {
        if (bot.battle.battleRoyal == null) return false;
        var hasLeft = false;
        foreach (var source in bot.battle.gameplay.points)
        {
            if (source.owner != player || Keeps(source)) continue;
            var units = (int)bot.mapState.GetPointState(source).availableUnits;
            if (units < FewestToLeave || FindRefuge(source) is not { } refuge) continue;
            AI6Shared.InvokeSend(source, refuge, units, bot);
            hasLeft = true;
        }
        return hasLeft;
    }

    /// <summary>The nearest of their own, or else where the fewest are at home.</summary>
    private PointInfo? FindRefuge(PointInfo source)
        => bot.battle.gameplay.points.Where(point => point != source && Keeps(point) && source.garrison.HasWayTo(point))
            .MinBy(point => (CountStrangers(point), Distances.GetDistanceBetweenPoints(source, point)));

    /// <summary>An own building comes even before an empty one of somebody else.</summary>
    private float CountStrangers(PointInfo point) => point.owner == player ? -1 : bot.mapState.GetPointState(point).availableUnits;
}
