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
    private const int FewestOrders = 10;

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
        using var steady = new PlayerProcess("Maren", steadyConnection.port, Duelist.Role.GivesUp);
        using var lost = new PlayerProcess("Robin", silentConnection.port, Duelist.Role.FallsSilent);
        Await(Duelist.Step.Ready, steady, lost);
        Await(Duelist.Step.Fighting, steady, lost);
        var lastOrder = lost.Receive<RPCHeader>();
        lost.LetContinue();
        silentConnection.FallSilent(silence);
        Compare(steady.Receive<MatchReport>(), lost.Receive<MatchReport>(), lastOrder);
        steady.LetContinue();
        lost.LetContinue();
    }

    public static void Await(Duelist.Step step, params PlayerProcess[] players)
    {
        foreach (var playerProcess in players)
            if (playerProcess.Receive<Duelist.Step>() != step) throw new InvalidOperationException($"Somebody has left out a step before {step}");
        foreach (var playerProcess in players) playerProcess.LetContinue();
    }

    public static void CompareMatches(MatchReport one, MatchReport other)
    {
        if (one.hasWon == other.hasWon) throw new InvalidOperationException("One of them should have won, and the other not");
        var common = one.states.Keys.Intersect(other.states.Keys).ToArray();
        if (common.Length == 0) throw new InvalidOperationException("The match of one of them has ended long before that of the other");
        var tick = common.Max() - Underway;
        if (one.states[tick] != other.states[tick]) throw new InvalidOperationException($"They have played different matches, as tick {tick} shows");
    }

    /// <param name="lastOrder">The last command before the connection was lost.</param>
    private static void Compare(MatchReport steady, MatchReport lost, RPCHeader lastOrder)
    {
        if (steady.away > 0 || lost.away == 0) throw new InvalidOperationException("Only one of them should have noticed that a line was lost");
        if (lost.away > LongestWayBack) throw new InvalidOperationException($"The way back into the match has taken {lost.away} seconds");
        if (!steady.orders.Contains(lastOrder) || !lost.orders.Contains(lastOrder))
            throw new InvalidOperationException($"What was ordered right before the silence doesn't count for both: {lastOrder}");
        CompareMatches(steady, lost);
        if (steady.orders.Length < FewestOrders) throw new InvalidOperationException($"A match with only {steady.orders.Length} orders shows nothing");
        var seconds = double.Max(steady.seconds, lost.seconds);
        if (seconds > LongestFight) throw new InvalidOperationException($"The silence has made the fight longer: it has taken {seconds:0} seconds");
        Console.WriteLine($"Two windows: {steady.orders.Length} orders have led to the same state and the same end in both after {seconds:0} seconds, "
            + $"although the line of one was silent for {silence.TotalSeconds}, and {lost.away} went by on the way back");
    }
}
