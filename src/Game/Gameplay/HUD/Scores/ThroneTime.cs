namespace VL2.Gameplay.HUD;

/// <summary>Calculates how long a player still has to hold the throne.</summary>
internal static class ThroneTime
{
    /// <summary>
    /// Whether the player wins after holding the throne long enough. This isn't so while all opponents are invincible, as they can be on all but the
    /// last screen of a map.
    /// </summary>
    public static bool Decides(Player player)
    {
        var battle = player.battle;
        foreach (var other in battle.players.players)
            if (!other.values.isInvincible && !battle.players.InAlliance(other, player)) return true;
        return false;
    }

    /// <returns>
    /// The seconds until the match moves on to the next screen, or until the player wins; null while holding the throne has no effect.
    /// </returns>
    public static float? Find(Player player)
        => player.battle.environment.scroller.FindTimeOnThrone(player) ?? (Decides(player) ? player.kingOfTheHillScore : null);
}
