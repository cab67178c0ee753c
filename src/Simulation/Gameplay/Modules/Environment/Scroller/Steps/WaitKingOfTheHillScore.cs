namespace VL2.Gameplay.Modules.Environment;

/// <summary>Waits until somebody has to hold the throne only for so many seconds more to win.</summary>
public sealed class WaitKingOfTheHillScore : MapScrollerActionBase
{
    public PlayerType player;
    public float score;

    internal override bool Advance(MapScroller scroller) => scroller.battle.FindPlayer(player).kingOfTheHillScore <= score;
}
