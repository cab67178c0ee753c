using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI;

/// <summary>Makes a computer player evacuate the buildings that will soon be outside the playable area of a battle royale.</summary>
/// <param name="seconds">How many seconds the computer player looks ahead.</param>
public sealed class AIEvacuation(AIBase bot, float seconds)
{
    private const int MinToLeave = 4;

    private Player player => bot.player;

    /// <summary>Whether the building is in the playable area and will still be there soon.</summary>
    public bool Keeps(PointInfo point) => bot.battle.multiscreen.Keeps(player, point, seconds);

    /// <returns>Whether the player has tried to send any units away.</returns>
    public bool TryEvacuate()
    {
        if (bot.battle.battleRoyal == null) return false;
        var hasLeft = false;
        foreach (var source in bot.battle.gameplay.points)
        {
            if (source.owner != player || Keeps(source)) continue;
            var units = (int)bot.mapState.GetPointState(source).availableUnits;
            if (units < MinToLeave || FindRefuge(source) is not { } refuge) continue;
            AI6Shared.InvokeSend(source, refuge, units, bot);
            hasLeft = true;
        }
        return hasLeft;
    }

    /// <summary>The player's nearest safe building, otherwise the safe building with the smallest garrison.</summary>
    private PointInfo? FindRefuge(PointInfo source)
        => bot.battle.gameplay.points.Where(point => point != source && Keeps(point) && source.garrison.HasWayTo(point))
            .MinBy(point => (CountStrangers(point), Distances.GetDistanceBetweenPoints(source, point)));

    /// <summary>The size of another player's garrison; -1 for own buildings, so that they are preferred.</summary>
    private float CountStrangers(PointInfo point) => point.owner == player ? -1 : bot.mapState.GetPointState(point).availableUnits;
}
