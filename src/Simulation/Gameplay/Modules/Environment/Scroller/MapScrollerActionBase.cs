using KX;
using KX.Engine;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// A step of the script by which a battle wanders over a map of several screens. All matches share it: what it has to remember stands in
/// the <see cref="MapScroller.Values"/>.
/// </summary>
public abstract class MapScrollerActionBase
{
    /// <summary>Called in each tick, from the one in which the turn has come to this step.</summary>
    /// <returns>Whether the step is done.</returns>
    internal abstract bool Advance(MapScroller scroller);

    /// <param name="own">The place of this step in the script.</param>
    internal virtual int FindNext(int own) => own + 1;

    /// <summary>Gives a building to somebody else. Builders who are at work there leave it: what they build was ordered by its old owner.</summary>
    protected static void HandOver(PointInfo point, Player heir)
    {
        if (point.owner == heir) return;
        point.upgrade.StopUpgrade(interrupted: true);
        point.SetOwner(heir);
    }
}

/// <summary>Leads the battle to another place of the map. What is no longer on the screen doesn't count any more.</summary>
public sealed class MoveScreen : MapScrollerActionBase
{
    public Vector2 position;

    /// <summary>How many seconds the way takes.</summary>
    public float duration = 3;

    /// <summary>How the screen moves: from 0 to 1 in a time from 0 to 1.</summary>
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
        foreach (var player in scroller.battle.players.allPlayers) player.strength.RecalculateCoefficients(); // forges count only on the screen
        return true;
    }
}

/// <summary>Goes on at another step of the script. One that lies before lets it begin anew from there.</summary>
public sealed class GotoStep : MapScrollerActionBase
{
    /// <summary>The number of the other step, counted from 0.</summary>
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

/// <summary>Waits until a side has nobody left in the buildings on the screen, and nobody on the way anywhere.</summary>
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

/// <summary>Waits until somebody has to hold the throne only for so many seconds more to win.</summary>
public sealed class WaitKingOfTheHillScore : MapScrollerActionBase
{
    public PlayerType player;
    public float score;

    internal override bool Advance(MapScroller scroller) => scroller.battle.FindPlayer(player).kingOfTheHillScore <= score;
}

/// <summary>Waits until all of these buildings belong to one side.</summary>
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

/// <summary>Sends units of whoever owns a building to another one, as if they had given the order.</summary>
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

/// <summary>Gives everything on the map to one side.</summary>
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

/// <summary>Gives the buildings that one side has left behind, outside the screen, to another.</summary>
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

/// <summary>While somebody is invincible, the rules of winning can't defeat them. So a battle goes on although one screen is won.</summary>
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
