namespace VL2.Gameplay.Modules.Environment;

/// <summary>Gives everything on the map to one side.</summary>
public sealed class ConvertAllUnitsAndPoints : MapScrollerActionBase
{
    public PlayerType toPlayer;

    internal override bool Advance(MapScroller scroller)
    {
        var battle = scroller.battle;
        var heir = battle.FindPlayer(toPlayer);
        foreach (var point in battle.gameplay.points) point.SetOwner(heir);
        foreach (var player in battle.players.allPlayers)
            if (player != heir) battle.units.ChangeOwner(player, heir);
        return true;
    }
}
