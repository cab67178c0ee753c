using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.Battle.Results;

namespace Server.Battles.Judging;

/// <summary>The state of a match at the start of a tick, as computed by the server.</summary>
/// <param name="times">How many ticks each player was in the match.</param>
internal sealed class ReplaySnapshot(Battle battle, long[] times)
{
    public readonly long tick = battle.tick;

    /// <summary>A hash of the whole state.</summary>
    public readonly ulong fullHash = battle.currentState.GetFullHash();

    /// <summary>The short hash of the state, to compare with those that clients have sent.</summary>
    public readonly int stateHash = battle.currentState.GetStateHash();

    /// <summary>Whether somebody has won, or nobody can any more.</summary>
    public readonly bool isOver = !battle.gameMod.values.isActive;

    /// <summary>The state of each player, in the order of the seats.</summary>
    public readonly Side[] sides = [.. battle.players.players.Select((player, i) => new Side(player, times[i]))];

    /// <summary>All commands so far, in the order in which they were executed.</summary>
    public readonly IReadOnlyList<NetworkPackage> commands = battle.network.playedCommands;

    /// <summary>The look of the match, and its special rules.</summary>
    public readonly BattleStartParameters startParameters = battle.setup.startParameters;
}

/// <summary>A player's result in a match so far.</summary>
internal sealed class Side
{
    /// <param name="ticks">How long they were in the match.</param>
    public Side(Player player, long ticks)
    {
        this.ticks = ticks;
        won = player.values.winner || player.values.reports.sendVictoryTimer > 0;
        isDefeated = player.values.dead && !won;
        var hasSlept = isDefeated && player is { isBot: true, status.hasBeenDisconnected: true }; // usually because the server was overloaded
        reason = won ? DefeatStatus.None : hasSlept ? DefeatStatus.Disconnect : player.status.defeatStatus;
        counts = player.stats;
    }

    public readonly long ticks;

    /// <summary>Also true for a player who gives up right after the victory.</summary>
    public readonly bool won;

    /// <summary>The player no longer fights, and hasn't won.</summary>
    public readonly bool isDefeated;

    /// <summary>Why the player is out. None for a winner, a player who still fights, and a draw.</summary>
    public readonly DefeatStatus reason;
    public readonly StatisticValues counts;
}
