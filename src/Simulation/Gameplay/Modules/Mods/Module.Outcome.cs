using VL2.Database.Map;
using DefeatStatus = VL2.Gameplay.Battle.Results.DefeatStatus;

namespace VL2.Gameplay.Modules.Mods;

public sealed partial class Module
{
    internal bool isFreeForAll => battle.parameters.common.mode == Mode.FFA;

    /// <summary>Hands out victory and defeat once no two players, or teams, are left.</summary>
    public void CheckWinners()
    {
        if (!values.isActive) return;
        Player? left = null;
        foreach (var player in battle.players.players)
        {
            if (!IsIn(player) || battle.players.InAlliance(player, left)) continue;
            if (left != null) return;
            left = player;
        }
        End(left);
    }

    /// <summary>Defeats a player who gives up or is gone, whatever the rules say.</summary>
    public void ForceDefeat(Player player, DefeatStatus reason)
    {
        if (player == battle.players.spectator) return;
        player.Defeat(reason);
        SetDefeat(player, reason);
    }

    /// <param name="winners">Several sides can win together. Then the others have at least not lost.</param>
    public void ForceDraw(params Player[] winners)
    {
        values.isActive = false;
        foreach (var player in battle.players.players)
        {
            if (winners.Contains(player)) player.Victory();
            else player.Draw();
        }
    }

    /// <summary>Decides the match: for a player with all allies, or for nobody.</summary>
    internal void End(Player? winner)
    {
        values.isActive = false;
        foreach (var player in battle.players.players)
        {
            if (battle.players.InAlliance(player, winner)) player.Victory();
            else player.Defeat(DefeatStatus.Lose);
        }
    }

    /// <summary>Defeats a player by a rule of winning. Who plays alone may be above the rules.</summary>
    internal void Defeat(Player player)
    {
        if (IsIn(player) && !(isFreeForAll && player.values.isInvincible)) SetDefeat(player, DefeatStatus.Lose);
    }

    private void SetDefeat(Player player, DefeatStatus reason)
    {
        SetIn(player, false);
        CheckWinners();
        // who plays in a team falls with it
        if (isFreeForAll) player.Defeat(reason);
    }
}
