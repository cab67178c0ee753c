using KX;
using KX.Engine;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// A step of the script that moves a match across a map of several screens. The steps belong to the map, so the progress of a match is stored in
/// <see cref="MapScroller.Values"/>.
/// </summary>
public abstract class MapScrollerActionBase
{
    /// <summary>Called in each tick while this is the current step.</summary>
    /// <returns>Whether the step is finished.</returns>
    internal abstract bool Advance(MapScroller scroller);

    /// <param name="own">The index of this step.</param>
    internal virtual int FindNext(int own) => own + 1;

    /// <summary>Gives a building to another player. A running upgrade is cancelled, since the old owner has ordered it.</summary>
    protected static void HandOver(PointInfo point, Player heir)
    {
        if (point.owner == heir) return;
        point.upgrade.StopUpgrade(interrupted: true);
        point.SetOwner(heir);
    }
}

/// <summary>Moves the match to another part of the map.</summary>
public sealed class MoveScreen : MapScrollerActionBase
{
    public Vector2 position;

    /// <summary>The duration of the movement in seconds.</summary>
    public float duration = 3;

    /// <summary>Maps the elapsed share of the duration to the share of the distance covered, both from 0 to 1.</summary>
    public Curve moveCurve = new(new(0, 0), new(1, 1));

    internal override bool Advance(MapScroller scroller)
    {
        var (time, start) = (scroller.values.time, scroller.values.start);
        if (time < duration)
        {
            scroller.MoveTo(start + (position - start) * float.Clamp(moveCurve.Evaluate(time / duration), 0, 1));
            return false;
        }
        scroller.MoveTo(position);
        foreach (var player in scroller.battle.players.allPlayers) player.strength.RecalculateCoefficients(); // only forges on the screen count
        return true;
    }
}

/// <summary>Continues with another step of the script. An earlier one creates a loop.</summary>
public sealed class GotoStep : MapScrollerActionBase
{
    /// <summary>The index of the other step.</summary>
    public int step;

    internal override bool Advance(MapScroller scroller) => true;

    internal override int FindNext(int own) => step;
}

/// <summary>Waits for some seconds.</summary>
public sealed class WaitTime : MapScrollerActionBase
{
    public float seconds;

    internal override bool Advance(MapScroller scroller) => scroller.values.time >= seconds;
}

/// <summary>Waits until a player has no units in the buildings on the screen, and none on their way.</summary>
public sealed class WaitNoUnitsOnTheScreen : MapScrollerActionBase
{
    public PlayerType player;

    internal override bool Advance(MapScroller scroller)
    {
        var battle = scroller.battle;
        var player = battle.FindPlayer(this.player);
        foreach (var point in battle.gameplay.points)
            if (point.owner == player && point.garrison.value >= 1 && battle.multiscreen.IsPointInsideScreen(player, point)) return false;
        foreach (var group in battle.units.groups)
            if (group.owner == player && (!group.closed || group.countWithoutDead > 0)) return false;
        return true;
    }
}

/// <summary>Waits until the score that a player still needs to win by the throne is at most <see cref="score"/>.</summary>
public sealed class WaitKingOfTheHillScore : MapScrollerActionBase
{
    public PlayerType player;
    public float score;

    internal override bool Advance(MapScroller scroller) => scroller.battle.FindPlayer(player).kingOfTheHillScore <= score;
}

/// <summary>Waits until all of these buildings belong to the given player.</summary>
public sealed class PointsCaptured : MapScrollerActionBase
{
    public PlayerType owner;
    [PointIndex] public int[] pointIndices = [];

    internal override bool Advance(MapScroller scroller)
    {
        var owner = scroller.battle.FindPlayer(this.owner);
        foreach (var index in pointIndices)
            if (scroller.battle.gameplay.points[index].owner != owner) return false;
        return true;
    }
}

/// <summary>Sends units from one building to another.</summary>
public sealed class MoveUnitsToPoint : MapScrollerActionBase
{
    [PointIndex] public int pointFrom = -1, pointTo = -1;
    public int count = 10;

    internal override bool Advance(MapScroller scroller)
    {
        var battle = scroller.battle;
        if (battle.gameplay.GetPointInfo(pointFrom) is { } from && battle.gameplay.GetPointInfo(pointTo) is { } to) battle.units.Go(from, to, count);
        return true;
    }
}

/// <summary>Gives all units and buildings on the map to one player.</summary>
public sealed class ConvertAllUnitsAndPoints : MapScrollerActionBase
{
    public PlayerType toPlayer;

    internal override bool Advance(MapScroller scroller)
    {
        var battle = scroller.battle;
        var heir = battle.FindPlayer(toPlayer);
        foreach (var point in battle.gameplay.points) HandOver(point, heir);
        foreach (var player in battle.players.allPlayers)
            if (player != heir) battle.units.ChangeOwner(player, heir);
        return true;
    }
}

/// <summary>Transfers a player's buildings outside the screen to another player.</summary>
public sealed class ConvertOutmapUnits : MapScrollerActionBase
{
    public PlayerType from = PlayerType.Player, to = PlayerType.Neutral;

    internal override bool Advance(MapScroller scroller)
    {
        var battle = scroller.battle;
        var (loser, heir) = (battle.FindPlayer(from), battle.FindPlayer(to));
        foreach (var point in battle.gameplay.points)
            if (point.owner == loser && !battle.multiscreen.IsPointInsideScreen(loser, point)) HandOver(point, heir);
        return true;
    }
}

/// <summary>Makes a player invincible, or vulnerable again. An invincible player stays in the match even without any units.</summary>
public sealed class SetPlayerInvincible : MapScrollerActionBase
{
    public PlayerType player = PlayerType.Bot;
    public bool invincible = true;

    internal override bool Advance(MapScroller scroller)
    {
        scroller.battle.FindPlayer(player).values.isInvincible = invincible;
        return true;
    }
}
