using KX.Engine;
using Server.Web;
using VL2.Managers.Multiplayer;

namespace Playthrough;

/// <summary>
/// Two players fight on a distant server. In the middle of the match, right after a command, one of them loses their connection for ten seconds. That
/// command must still count, both must see the same match with the same result, and it must take no longer than usual.
/// </summary>
internal static class Duel
{
    /// <summary>The minimum number of commands from both players together.</summary>
    private const int MinOrders = 10;

    /// <summary>
    /// The states are compared this many ticks before the end: a player who gives up no longer receives the commands that were sent right before.
    /// </summary>
    private const int Underway = 30;

    /// <summary>The maximum number of seconds for reconnecting, and for the fight. Usually they take 5 and 65, and more on a busy computer.</summary>
    private const int LongestWayBack = 15, LongestFight = 90;

    private static readonly TimeSpan silence = TimeSpan.FromSeconds(10);

    public static void Play()
    {
        using var server = RunningServer.TryStart(new() { folder = DataFolder.Path, port = 0 })!;
        using PoorConnection steadyConnection = new(server.port), silentConnection = new(server.port);
        using var steady = new PlayerProcess("Maren", steadyConnection.port, DuelPlayer.Role.GivesUp);
        using var lost = new PlayerProcess("Robin", silentConnection.port, DuelPlayer.Role.FallsSilent);
        Await(DuelPlayer.Step.Ready, steady, lost);
        Await(DuelPlayer.Step.Fighting, steady, lost);
        var lastOrder = lost.Receive<RPCHeader>();
        lost.LetContinue();
        silentConnection.FallSilent(silence);
        Compare(steady.Receive<MatchReport>(), lost.Receive<MatchReport>(), lastOrder);
        steady.LetContinue();
        lost.LetContinue();
    }

    public static void Await(DuelPlayer.Step step, params PlayerProcess[] players)
    {
        foreach (var playerProcess in players)
            if (playerProcess.Receive<DuelPlayer.Step>() != step) throw new InvalidOperationException($"A player skipped a step before {step}");
        foreach (var playerProcess in players) playerProcess.LetContinue();
    }

    public static void CompareMatches(MatchReport one, MatchReport other)
    {
        if (one.hasWon == other.hasWon) throw new InvalidOperationException("Exactly one of the two players should have won");
        var common = one.states.Keys.Intersect(other.states.Keys).ToArray();
        if (common.Length == 0) throw new InvalidOperationException("The match ended much earlier for one player than for the other");
        var tick = common.Max() - Underway;
        if (one.states[tick] != other.states[tick])
            throw new InvalidOperationException($"The match was different for the two players: their states differ at tick {tick}");
    }

    /// <param name="lastOrder">The last command before the connection was lost.</param>
    private static void Compare(MatchReport steady, MatchReport lost, RPCHeader lastOrder)
    {
        if (steady.away > 0 || lost.away == 0) throw new InvalidOperationException("Only the player who lost the connection should have noticed it");
        if (lost.away > LongestWayBack) throw new InvalidOperationException($"Returning to the match took {lost.away} seconds");
        if (!steady.orders.Contains(lastOrder) || !lost.orders.Contains(lastOrder))
            throw new InvalidOperationException($"The last command before the connection was lost didn't reach both players: {lastOrder}");
        CompareMatches(steady, lost);
        if (steady.orders.Length < MinOrders)
            throw new InvalidOperationException($"The match had only {steady.orders.Length} commands, too few to test anything");
        var seconds = double.Max(steady.seconds, lost.seconds);
        if (seconds > LongestFight)
            throw new InvalidOperationException($"The fight took {seconds:0} seconds, too long even with the lost connection");
        Console.WriteLine($"Duel: {steady.orders.Length} commands led to the same state and result for both players after {seconds:0} seconds, "
            + $"although one lost the connection for {silence.TotalSeconds} seconds, and needed {lost.away} more to return");
    }
}
