namespace VL2.Gameplay.HUD;

/// <summary>How long somebody still has to sit on the throne.</summary>
internal static class ThroneTime
{
    /// <summary>Whether a player wins once that time is over. On a journey the opponents may be safe from it until the last screen.</summary>
    public static bool Decides(Player player)
    {
        var battle = player.battle;
        foreach (var other in battle.players.players)
            if (!other.values.isInvincible && !battle.players.InAlliance(other, player)) return true;
        return false;
    }

    /// <returns>The seconds until the player's road goes on, or else until they win; none while it would bring them nothing.</returns>
    public static float? Find(Player player)
        => player.battle.environment.scroller.FindTimeOnThrone(player) ?? (Decides(player) ? player.kingOfTheHillScore : null);
}
