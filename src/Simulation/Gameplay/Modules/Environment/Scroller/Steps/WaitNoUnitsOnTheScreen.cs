namespace VL2.Gameplay.Modules.Environment;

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
