using System.Diagnostics;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Bench;

/// <summary>Many people who play one match after the other over real connections, and the delays of their messages.</summary>
internal sealed class Players : IDisposable
{
    private const string MapOfLonely = "maps/two-fords";
    private const int Threads = 4, FrameTime = 33, Steps = 16, LongestOrders = 3000;

    /// <summary>
    /// The minimum share of people who should be in a match at any time. The others look at their results, or search for the next match.
    /// </summary>
    public const double LeastShare = 0.8;

    private static readonly TimeSpan longestStart = TimeSpan.FromSeconds(60);

    private readonly HttpClient httpClient;

    /// <summary>Recorded orders of two people on each map for online matches of two, by the number of the map.</summary>
    private readonly Dictionary<int, NetworkPackage[]> orders = SeededMatch.records
        .Get<MapHeader>(map => map is { multiplayer: true, players.Length: 2 }).AsParallel().ToDictionary(map => map.mapId, map => Record(map.name));
    private readonly List<long> delays = [];
    private volatile LightClient[] all = [];
    private volatile bool isOver;

    /// <param name="client">For calls to the server.</param>
    public Players(HttpClient client)
    {
        this.httpClient = client;
        for (var i = 0; i < Threads; i++)
        {
            var part = i;
            new Thread(() => Play(part)) { IsBackground = true }.Start();
        }
    }

    public int countPlaying => all.Count(client => client.isPlaying);

    /// <summary>Returns the delays that were measured since this was last called, in milliseconds.</summary>
    public List<long> TakeDelays()
    {
        lock (delays)
        {
            List<long> taken = [.. delays];
            delays.Clear();
            return taken;
        }
    }

    /// <param name="people">How many people are in each match. A person alone plays in a room against a computer player.</param>
    public async Task<LightClient[]> SignIn(int matches, int people)
    {
        var newcomers = new LightClient[matches * people];
        await Parallel.ForAsync(0, newcomers.Length, async (i, _) => newcomers[i] = await SignIn(isAlone: people == 1));
        return newcomers;
    }

    /// <summary>Starts the clients, and waits for up to a minute until most of them play.</summary>
    /// <param name="isRush">Whether all clients start at the same moment, instead of one after the other.</param>
    public async Task Gather(LightClient[] newcomers, bool isRush = false)
    {
        foreach (var client in newcomers)
        {
            client.Start();
            if (!isRush) await Task.Delay(5);
        }
        all = newcomers;
        var begin = Stopwatch.GetTimestamp();
        while (countPlaying < all.Length * LeastShare && Stopwatch.GetElapsedTime(begin) < longestStart) await Task.Delay(100);
    }

    public void Dispose() => isOver = true;

    private async Task<LightClient> SignIn(bool isAlone)
    {
        var person = await ServerCaller.SignIn(httpClient);
        var parameters = new Matching.Parameters();
        if (isAlone) (parameters.matcher, parameters.mapId) = ((int)BattleType.Custom, SeededMatch.Create(MapOfLonely, 1).mapId);
        return new(person.userId, await ServerCaller.FindMatchServer(httpClient, person.token!), parameters, orders);
    }

    /// <summary>Runs a part of the clients. Their frames are spread over time, since people don't all send something at the same moment.</summary>
    private void Play(int part)
    {
        for (var step = 0; !isOver; step = (step + 1) % Steps)
        {
            for (var (i, present) = (part + Threads * step, all); i < present.Length; i += Threads * Steps)
            {
                present[i].Update();
                if (present[i].delays.Count == 0) continue;
                lock (delays) delays.AddRange(present[i].delays);
                present[i].delays.Clear();
            }
            Thread.Sleep(FrameTime / Steps);
        }
    }

    /// <summary>Simulates a match between two players with random orders, and returns these orders. Matches that end too soon are skipped.</summary>
    private static NetworkPackage[] Record(string map)
    {
        for (var seed = 1; ; seed++)
        {
            var match = SeededMatch.Create(map, seed, 1, 2);
            var battle = new Battle(SeededMatch.records.Create(match, match.CreateParameters()));
            battle.Load();
            battle.Start();
            new RandomOrders(battle, seed).Play(LongestOrders);
            if (!battle.isOver) return [.. battle.network.playedCommands];
        }
    }
}
