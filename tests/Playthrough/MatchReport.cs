using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using Network = VL2.Gameplay.Modules.Network.Module;

namespace Playthrough;

/// <summary>What somebody knows of a match when it is over. The others have to know the same.</summary>
/// <param name="hasWon">Whether this player has won, as both the end window and the server say.</param>
/// <param name="seconds">How long they have fought.</param>
/// <param name="away">How many seconds of that they have looked for a new line.</param>
/// <param name="orders">What all players have ordered, in the order in which it was played.</param>
/// <param name="states">How the match stood at some of its last ticks.</param>
internal sealed record MatchReport(bool hasWon, double seconds, int away, RPCHeader[] orders, Dictionary<long, ulong> states)
{
    /// <summary>How many of the latest states are compared.</summary>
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
