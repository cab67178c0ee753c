/*
 * Fills a temporary folder with players, starts a server in this process on that folder, and times
 * two kinds of call, one call after the other. Fill writes through its own store and closes it
 * before the server opens the folder. The players never sign in: Fill stores a key for each token,
 * and the calls use the same GetToken to be recognised.
 */
using System.Diagnostics;
using Server.Economy;
using Server.People;
using Server.Store;
using Server.Web;
using VL2.ServerApi;

namespace Bench;

/// <summary>
/// How long the server takes to read the leaderboard of a season with very many players, and to search for players by a part of their name.
/// </summary>
internal static class LeaderboardBench
{
    private const int People = 100_000, Times = 2000;
    private static readonly int days = EconomyReader.Load().seasonPass.seasonDays;

    public static async Task Run()
    {
        var folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
        try
        {
            await Fill(folder);
            using var server = RunningServer.TryStart(new ServerOptions { folder = folder, port = 0 })!;
            using var client = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{server.port}/") };
            await Measure($"reading a leaderboard of {People:N0} players",
                i => ServerCaller.Do(client, Calls.Leagues.GetSeasonBoard, new LeaderboardSeasonRequestTO { seasonId = FindSeason() }, GetToken(i)));
            await Measure("searching for a player by name",
                i => ServerCaller.Do(client, Calls.Friends.Search, new SearchUsersTO { search = $"body {i % 1000}" }, GetToken(i)));
        }
        finally
        {
            // The client and the server are declared inside the try block, so both are disposed
            // before their folder is deleted.
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <param name="ask">Calls the server as the player with the given number.</param>
    private static async Task Measure(string what, Func<int, Task> ask)
    {
        await Repeat(); // until everything is loaded, and the code is fully compiled
        var times = await Repeat();
        // The times are sorted, so index 1000 of 2000 is the median, and index 1980 below is the
        // 99th percentile.
        ResultTable.Print(what, times[Times / 2], 5, "ms");
        ResultTable.Print("  99 % of them take less than", times[Times * 99 / 100], 20, "ms");

        async Task<double[]> Repeat()
        {
            var times = new double[Times];
            for (var i = 0; i < Times; i++)
            {
                var start = Stopwatch.GetTimestamp();
                // Spreads the callers over all the players: the step is 100,000 / 2000 = 50, so
                // they are players 0, 50, 100 and so on up to 99,950.
                await ask(i * (People / Times));
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            Array.Sort(times);
            return times;
        }
    }

    /// <summary>
    /// Ratings run from 0 to 2499 and are scattered over the players: player 1 gets 7919 % 2500 =
    /// 419, player 2 gets 838. Ids start at 1, while names and tokens count from 0.
    /// </summary>
    private static async Task Fill(string folder)
    {
        using var store = new SqliteStore(folder);
        await Parallel.ForAsync(0, People, async (i, _) => await store.Write(Change.Of(new Person
        {
            id = 1 + i,
            name = $"Somebody {i}",
            keys = [Key.OfToken(GetToken(i)), Key.OfName($"Somebody {i}")],
            statistic = new() { seasons = [new() { id = FindSeason(), rating = i * 7919 % 2500 }] },
        })));
    }

    /// <summary>
    /// Used both for the stored statistics and for the request, so that the board asked for is the
    /// one that Fill has filled.
    /// </summary>
    private static int FindSeason() => Calendar.GetPeriod(Calendar.GetDay(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()), days);

    private static string GetToken(int person) => $"token {person}";
}
