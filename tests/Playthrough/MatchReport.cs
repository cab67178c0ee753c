using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using Network = VL2.Gameplay.Modules.Network.Module;

namespace Playthrough;

/// <summary>What one player's game knows about a match at its end. The other players' games must know the same.</summary>
/// <param name="hasWon">Whether this player has won, according to both the end window and the server.</param>
/// <param name="seconds">How long the match lasted.</param>
/// <param name="away">For how many of these seconds the player had no connection.</param>
/// <param name="orders">The commands of all players, in the order in which they were carried out.</param>
/// <param name="states">The hashes of the match's state at some of its last ticks.</param>
internal sealed record MatchReport(bool hasWon, double seconds, int away, RPCHeader[] orders, Dictionary<long, ulong> states)
{
    /// <summary>How many of the latest states are included.</summary>
    private const int States = 30;

    public static MatchReport Write(Battle battle, bool hasWon, double seconds, int away)
        => new(hasWon, seconds, away, [.. battle.network.playedCommands.Select(command => command.header)], ReadStates(battle));

    private static Dictionary<long, ulong> ReadStates(Battle battle)
    {
        const int period = Network.STATE_HISTORY_UPDATE_PERIOD;
        var states = new Dictionary<long, ulong>();
        for (var tick = battle.tick / period * period; states.Count < States; tick -= period)
        {
            battle.network.RewindTo(tick);
            states.Add(battle.tick, battle.currentState.GetFullHash());
        }
        return states;
    }
}
