using KX.Engine;
using Server.Web;

namespace Playthrough;

/// <summary>
/// Two people meet at a server and fight. In the middle one of them loses the line for ten seconds. All the same both must come to the same
/// end of the same match.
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

    private static readonly TimeSpan beforeLoss = TimeSpan.FromSeconds(15), silent = TimeSpan.FromSeconds(3), broken = TimeSpan.FromSeconds(7);

    public static void Play()
    {
        using var server = RunningServer.TryStart(new() { folder = DataFolder.Path, port = 0 })!;
        using var line = new PoorLine(server.port);
        using var steady = new Rival("Maren", server.port, Duelist.Role.GivesUp);
        using var lost = new Rival("Robin", line.port, Duelist.Role.FightsOn);
        Await(Duelist.Step.Ready, steady, lost);
        Await(Duelist.Step.Fighting, steady, lost);
        Thread.Sleep(beforeLoss);
        line.Fail(silent, broken);
        Compare(steady.Hear<Duelist.Report>(), lost.Hear<Duelist.Report>());
        steady.Nod();
        lost.Nod();
    }

    public static void Await(Duelist.Step step, params Rival[] rivals)
    {
        foreach (var rival in rivals)
            if (rival.Hear<Duelist.Step>() != step) throw new InvalidOperationException($"Somebody has left out a step before {step}");
        foreach (var rival in rivals) rival.Nod();
    }

    public static void CompareMatches(Duelist.Report one, Duelist.Report other)
    {
        if (one.hasWon == other.hasWon) throw new InvalidOperationException("One of them should have won, and the other not");
        var tick = one.states.Keys.Intersect(other.states.Keys).Max() - Underway;
        if (one.states[tick] != other.states[tick]) throw new InvalidOperationException($"They have played different matches, as tick {tick} shows");
    }

    private static void Compare(Duelist.Report steady, Duelist.Report lost)
    {
        if (steady.wasAway || !lost.wasAway) throw new InvalidOperationException("Only one of them should have noticed that a line was lost");
        CompareMatches(steady, lost);
        if (steady.orders < FewestOrders) throw new InvalidOperationException($"A match with only {steady.orders} orders shows nothing");
        Console.WriteLine($"Two windows: {steady.orders} orders have led to the same state and the same end in both, although one was away for {(silent + broken).TotalSeconds} seconds");
    }
}
