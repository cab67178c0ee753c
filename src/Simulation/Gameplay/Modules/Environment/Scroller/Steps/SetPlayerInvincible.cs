namespace VL2.Gameplay.Modules.Environment;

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
