namespace VL2.Gameplay.Modules.Mods;

/// <summary>
/// Defeats players who have neither units nor buildings that can produce some. In a match with teams, a team is only defeated as a whole.
/// </summary>
internal sealed class Conquest(Module control) : ModBase(control)
{
    public override void AdvanceTick(float deltaTime)
    {
        if (isFreeForAll) DefeatPlayers();
        else DefeatTeam();
    }

    private void DefeatPlayers()
    {
        foreach (var player in players)
            if (!KeepsGoing(player)) control.Defeat(player);
    }

    /// <summary>Defeats at most one team per tick, so that one team remains if the last two fall at the same time.</summary>
    private void DefeatTeam()
    {
        for (var i = battle.players.teams.Length - 1; i >= 0; i--)
        {
            var team = battle.players.teams[i];
            if (!IsFallen(team)) continue;
            foreach (var player in team) control.Defeat(player);
            return;
        }
    }

    private bool IsFallen(Player[] team)
    {
        var isIn = false;
        foreach (var player in team)
        {
            if (KeepsGoing(player)) return false;
            isIn |= control.IsPlaying(player);
        }
        return isIn;
    }

    private bool KeepsGoing(Player player)
        => player.values.isInvincible || player.army.hasAnyUnits || battle.environment.outmapUnits.HasArmiesToCome(player);
}
