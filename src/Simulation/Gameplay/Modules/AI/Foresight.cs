using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>
/// Lets a computer player leave buildings in time where the land on which one can act moves on. Otherwise they would be lost with all who are in
/// them.
/// </summary>
/// <param name="seconds">How many seconds the computer player looks ahead.</param>
public sealed class Foresight(AIBase bot, float seconds)
{
    private const int FewestToLeave = 4;

    private Player player => bot.player;

    /// <summary>Whether the building stays within reach for now: what is lost soon isn't worth a fight, nor a new roof.</summary>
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

    /// <summary>The nearest building of the player, or else the one where the fewest are at home.</summary>
    private PointInfo? FindRefuge(PointInfo source)
        => bot.battle.gameplay.points.Where(point => point != source && Keeps(point) && source.garrison.HasWayTo(point))
            .MinBy(point => (CountStrangers(point), Distances.GetDistanceBetweenPoints(source, point)));

    /// <summary>How many strangers are at home. An own building counts even less than an empty one of somebody else.</summary>
    private float CountStrangers(PointInfo point) => point.owner == player ? -1 : bot.mapState.GetPointState(point).availableUnits;
}
