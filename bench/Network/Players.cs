using System.Diagnostics;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Bench;

/// <summary>Many people who play one match after the other through real lines, and how long each of their words is underway.</summary>
internal sealed class Players : IDisposable
{
    private const string MapOfLonely = "maps/two-fords";
    private const int Threads = 4, FrameTime = 33, Steps = 16, LongestOrders = 3000;

    /// <summary>
    /// How large a part of all people plays at the same time at least. The others look at how their last match has ended, or for the next one.
    /// </summary>
    public const double LeastShare = 0.8;

    private static readonly TimeSpan longestStart = TimeSpan.FromSeconds(60);

    private readonly HttpClient calls;

    /// <summary>What two people do on each map where they can meet, by its number.</summary>
    private readonly Dictionary<int, NetworkPackage[]> orders = SeededMatch.records
        .Get<MapHeader>(map => map is { multiplayer: true, players.Length: 2 }).AsParallel().ToDictionary(map => map.mapId, map => Record(map.name));
    private readonly List<long> delays = [];
    private volatile LightClient[] all = [];
    private volatile bool isOver;

    /// <param name="calls">The way to the server.</param>
    public Players(HttpClient calls)
    {
        this.calls = calls;
        for (var i = 0; i < Threads; i++)
        {
            var part = i;
            new Thread(() => Play(part)) { IsBackground = true }.Start();
        }
    }

    public int countPlaying => all.Count(client => client.isPlaying);

    /// <summary>How long their words were underway since the last time, in milliseconds.</summary>
    public List<long> TakeDelays()
    {
        lock (delays)
        {
            List<long> taken = [.. delays];
            delays.Clear();
            return taken;
        }
    }

    /// <param name="people">How many people are in each match. Whoever is alone plays in a room, with a computer player.</param>
    public async Task<LightClient[]> SignIn(int matches, int people)
    {
        var newcomers = new LightClient[matches * people];
        await Parallel.ForAsync(0, newcomers.Length, async (i, _) => newcomers[i] = await SignIn(isAlone: people == 1));
        return newcomers;
    }

    /// <summary>Lets them begin, and waits until most of them play.</summary>
    /// <param name="isRush">All press "Play" in the same moment.</param>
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
        var person = await Caller.SignIn(calls);
        var wish = new Matching.Parameters();
        if (isAlone) (wish.matcher, wish.mapId) = ((int)BattleType.Custom, SeededMatch.Create(MapOfLonely, 1).mapId);
        return new(person.userId, await Caller.FindWay(calls, person.token!), wish, orders);
    }

    /// <summary>Lets one client after the other have its frame, since people don't all speak at the same moment.</summary>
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

    /// <summary>What two people do in a match. Each gives nearly one order a second, which is more than most do.</summary>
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
