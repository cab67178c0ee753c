using System.Collections.Concurrent;
using Server.Battles.Rules;
using Server.Tests.Battles.Played;
using VL2.Database;

namespace Bench;

/// <summary>
/// Plays matches over a simulated bad network, as fast as the machine allows. The same seed always gives the same match, so a single match can be
/// played again to examine it.
/// </summary>
internal static class FaultyNetwork
{
    private const int Length = 8 * 60, LongestTrouble = 5, LongestRest = 20;

    /// <summary>
    /// The target for the longest rollback, in ticks. When a player returns to their window, their client goes back to the last synced tick, which
    /// can be about this old.
    /// </summary>
    private const int DeepestReturn = SyncedTick.MaxDelay + DesyncDetector.Period + 30;

    /// <summary>From this seed on, matches are on maps for more than four players, with people in at least half of the seats.</summary>
    public const int FirstOfMany = 1000;

    private static readonly ClientProblem[] problems = Enum.GetValues<ClientProblem>();

    public static void Measure(int first, int seeds)
    {
        var matches = new ConcurrentBag<MatchCourse>();
        Parallel.For(first, first + seeds, seed => matches.Add(Play(seed)));
        foreach (var match in matches.Where(match => match.error != null).OrderBy(match => match.seed)) Console.WriteLine(match);
        var frames = matches.SelectMany(match => match.frames);
        var slowest = matches.MaxBy(match => match.frames.Max(frames => frames.slowest))!;
        ResultTable.Print($"failed of {seeds} matches with up to {matches.Max(match => match.frames.Length)} people",
            matches.Count(match => match.error != null), 0, "");
        // an order of another player can arrive late and cause a rollback, so up to one rollback for each order is normal
        ResultTable.Print("  rollbacks of a client for each order of others",
            (double)frames.Sum(frames => frames.returns) / matches.Sum(match => match.ordersOfOthers), 1, "");
        ResultTable.Print("  the longest rollback", frames.Max(frames => frames.deepestReturn), DeepestReturn, "ticks");
        // plays the slowest match again, alone, since the other matches have slowed it down
        ResultTable.Print("  the slowest frame", Play(slowest.seed).frames.Max(frames => frames.slowest), 130, "ms");
    }

    /// <summary>Plays a single match, and prints its result.</summary>
    public static void Show(int seed) => Console.WriteLine(Play(seed));

    private static MatchCourse Play(int seed)
    {
        var isForMany = seed >= FirstOfMany;
        var maps = SeededMatch.records.Get<MapHeader>(map => map.isForMany == isForMany).ToArray();
        var chance = new Random(seed);
        var map = maps[chance.Next(maps.Length)];
        var seats = map.players!.Length;
        var match = new PlayedMatch(map.name, seed, chance.Next(isForMany ? seats / 2 : 2, seats + 1));
        match.Pass(1);
        match.Begin();
        match.Pass(6);
        var start = match.now;
        while (match.now - start < Length * 1000 && Array.Exists(match.people, client => !client.battle!.isOver))
        {
            match.Disturb(match.people[chance.Next(match.people.Length)], problems[chance.Next(problems.Length)], chance.Next(LongestTrouble + 1));
            match.Pass(chance.Next(LongestRest));
        }
        var minutes = (match.now - start) / 60_000.0;
        return new(seed, map.name, End(match), minutes, [.. match.people.Select(client => client.frames)], CountOrdersOfOthers(match));
    }

    /// <summary>Lets all people but the last one surrender. Returns what has gone wrong in the match; null if nothing has.</summary>
    private static string? End(PlayedMatch match)
    {
        match.Pass(10);
        foreach (var client in match.people)
        {
            client.givesOrders = false;
            if (client != match.people[^1]) client.battle!.players.players[client.seat].Surrender();
        }
        match.Pass(15);
        if (match.FindError() is { } error) return error;
        if (match.computers == null && match.people.Count(client => client.hasWon) != 1) return "There isn't exactly one winner";
        var isUntold = match.people.Any(client => !client.hasAnswer && client != match.people[^1]);
        return isUntold ? "A client has received no result" : null;
    }

    /// <summary>How many orders all clients together have received from other people.</summary>
    private static int CountOrdersOfOthers(PlayedMatch match)
        => (match.people.Length - 1)
            * match.people.Sum(client => client.battle!.network.playedCommands.Count(command => command.header.playerIndex == client.seat));

    /// <param name="error">What has gone wrong; null if nothing has.</param>
    /// <param name="ordersOfOthers">How many orders all clients together have received from other people.</param>
    private sealed record MatchCourse(int seed, string map, string? error, double minutes, Frames[] frames, int ordersOfOthers)
    {
        public override string ToString() => $"Seed {seed}, {frames.Length} people on {map}, {minutes:0.0} minutes: {error ?? "no fault"}";
    }
}
