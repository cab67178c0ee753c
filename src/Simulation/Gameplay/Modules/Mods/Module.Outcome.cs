using VL2.Database.Map;
using DefeatStatus = VL2.Gameplay.Battle.Results.DefeatStatus;

namespace VL2.Gameplay.Modules.Mods;

public sealed partial class Module
{
    private bool isFreeForAll => battle.parameters.common.mode == Mode.FFA;

    /// <summary>Hands out victory and defeat once no two players, or teams, are left.</summary>
    public void CheckWinners()
    {
        if (!values.isActive) return;
        var inTeams = battle.parameters.common.mode == Mode.COOP;
        Player? left = null;
        foreach (var player in battle.players.players)
        {
            if (!IsIn(player)) continue;
            if (left != null && !(inTeams && left.team == player.team)) return;
            left = player;
        }
        foreach (var player in battle.players.players)
        {
            if (player == left || (inTeams && player.team == left?.team)) player.Victory(false, false);
            else player.Defeat(DefeatStatus.Lose);
        }
        values.isActive = false;
    }

    /// <summary>Whatever the rules say: a player gives up or is gone.</summary>
    public void ForceDefeat(Player player, DefeatStatus reason)
    {
        if (player == battle.players.spectator) return;
        player.Defeat(reason);
        SetDefeat(player, reason);
    }

    /// <summary>Everybody but the player and their team loses.</summary>
    public void DefeatEnemies(Player player, DefeatStatus reason)
    {
        foreach (var other in battle.players.players)
            if (!battle.players.InAlliance(player, other)) ForceDefeat(other, reason);
    }

    public void ForceDraw()
    {
        values.isActive = false;
        foreach (var player in battle.players.players)
        {
            SetIn(player, false);
            player.Draw();
        }
        battle.Draw();
    }

    /// <summary>A rule is not fulfilled any more.</summary>
    internal void Defeat(Player player)
    {
        if (IsIn(player)) SetDefeat(player, DefeatStatus.Lose);
    }

    private void SetDefeat(Player player, DefeatStatus reason)
    {
        SetIn(player, false);
        CheckWinners();
        // who plays in a team falls with it
        if (isFreeForAll) player.Defeat(reason);
    }
}
