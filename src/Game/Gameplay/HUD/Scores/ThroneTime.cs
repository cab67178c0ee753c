namespace VL2.Gameplay.HUD;

/// <summary>How long a player still has to hold the throne.</summary>
internal static class ThroneTime
{
    /// <summary>Whether the player wins when that time is over. On a journey the opponents can be invincible until the last screen.</summary>
    public static bool Decides(Player player)
    {
        var battle = player.battle;
        foreach (var other in battle.players.players)
            if (!other.values.isInvincible && !battle.players.InAlliance(other, player)) return true;
        return false;
    }

    /// <returns>The seconds until the journey goes on, or until the player wins; null while holding the throne has no effect.</returns>
    public static float? Find(Player player)
        => player.battle.environment.scroller.FindTimeOnThrone(player) ?? (Decides(player) ? player.kingOfTheHillScore : null);
}
