namespace VL2.Gameplay.Modules.Environment;

/// <summary>Gives the buildings that one side has left behind, outside the screen, to another.</summary>
public sealed class ConvertOutmapUnits : MapScrollerActionBase
{
    public PlayerType from = PlayerType.Player, to = PlayerType.Neutral;

    internal override bool Advance(MapScroller scroller)
    {
        var battle = scroller.battle;
        var (loser, heir) = (battle.FindPlayer(from), battle.FindPlayer(to));
        foreach (var point in battle.gameplay.points)
            if (point.owner == loser && !battle.multiscreen.IsPointInsideScreen(loser, point)) point.SetOwner(heir);
        return true;
    }
}
