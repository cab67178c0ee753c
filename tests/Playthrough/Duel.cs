using KX.Engine;
using Server.Web;
using VL2.Managers.Multiplayer;

namespace Playthrough;

/// <summary>
/// Two people meet at a server far away, and fight. In the middle the line of one of them falls silent for ten seconds, right after an order. All the
/// same that order counts, both come to the same end of the same match, and it takes no longer than any other.
/// </summary>
internal static class Duel
{
    /// <summary>How many orders both give together at least.</summary>
    private const int FewestOrders = 10;

    /// <summary>
    /// How many ticks the last orders are underway. Whoever gives up doesn't hear any more what was ordered right before, and is still on its way
    /// to them.
    /// </summary>
    private const int Underway = 30;

    /// <summary>
    /// How many seconds one of them may look for the way back, and how many they may fight. Usually these are 5 and 65, and more on a busy machine.
    /// </summary>
    private const int LongestWayBack = 15, LongestFight = 90;

    private static readonly TimeSpan silence = TimeSpan.FromSeconds(10);

    public static void Play()
    {
        using var server = RunningServer.TryStart(new() { folder = DataFolder.Path, port = 0 })!;
        using PoorLine steadyLine = new(server.port), silentLine = new(server.port);
        using var steady = new Rival("Maren", steadyLine.port, Duelist.Role.GivesUp);
        using var lost = new Rival("Robin", silentLine.port, Duelist.Role.FallsSilent);
        Await(Duelist.Step.Ready, steady, lost);
        Await(Duelist.Step.Fighting, steady, lost);
        var lastOrder = lost.Hear<RPCHeader>();
        lost.Nod();
        silentLine.FallSilent(silence);
        Compare(steady.Hear<MatchReport>(), lost.Hear<MatchReport>(), lastOrder);
        steady.Nod();
        lost.Nod();
    }

    public static void Await(Duelist.Step step, params Rival[] rivals)
    {
        foreach (var rival in rivals)
            if (rival.Hear<Duelist.Step>() != step) throw new InvalidOperationException($"Somebody has left out a step before {step}");
        foreach (var rival in rivals) rival.Nod();
    }

    public static void CompareMatches(MatchReport one, MatchReport other)
    {
        if (one.hasWon == other.hasWon) throw new InvalidOperationException("One of them should have won, and the other not");
        var common = one.states.Keys.Intersect(other.states.Keys).ToArray();
        if (common.Length == 0) throw new InvalidOperationException("The match of one of them has ended long before that of the other");
        var tick = common.Max() - Underway;
        if (one.states[tick] != other.states[tick]) throw new InvalidOperationException($"They have played different matches, as tick {tick} shows");
    }

    /// <param name="lastOrder">What was ordered right before the silence.</param>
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
