namespace VL2.Gameplay.HUD;

/// <summary>Calculates how long a player still has to hold the throne.</summary>
internal static class ThroneTime
{
    /// <summary>Whether at least one opponent isn't invincible, so that the player can win by holding the throne.</summary>
    public static bool Decides(Player player)
    {
        var battle = player.battle;
        foreach (var other in battle.players.players)
            if (!other.values.isInvincible && !battle.players.InAlliance(other, player)) return true;
        return false;
    }

    /// <returns>
    /// The seconds for which the player must still hold the throne to win or to move on to the next screen; null while holding it has no effect.
    /// </returns>
    public static float? Find(Player player)
        => player.battle.environment.scroller.FindTimeOnThrone(player) ?? (Decides(player) ? player.kingOfTheHillScore : null);
}
