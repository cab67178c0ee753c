using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Playthrough.ManyServers;

/// <summary>The commands of two players in a match, for each map where players can meet.</summary>
internal sealed class Orders
{
    private const float OrdersPerTick = 0.2f;

    /// <summary>The tick by which both players have attacked. Without attacks, the match wouldn't bring any rewards.</summary>
    private const int TimeToAttack = 150;

    private readonly Dictionary<int, NetworkPackage[]> all;

    public Orders(int ticks)
    {
        var records = MatchRecords.Load();
        all = records.Get<MapHeader>(map => map is { multiplayer: true, players.Length: 2 }).AsParallel()
            .ToDictionary(map => map.mapId, map => Record(records, map, ticks));
    }

    /// <summary>The commands of a match on this map, sorted by tick.</summary>
    public NetworkPackage[] GetOn(int map) => all.GetValueOrDefault(map, []);

    private static NetworkPackage[] Record(MatchRecords records, MapHeader map, int ticks)
    {
        for (var seed = 1; ; seed++)
        {
            var players = Matching.FillByDefault(new(), map.players!, userInfo: null, seed);
            foreach (var player in players) player.isBot = false;
            var match = new Matching.Result { mapId = map.mapId, roomId = seed, players = players.Length, connectedPlayers = players };
            var battle = new Battle(records.Create(match, match.CreateParameters()));
            battle.Load();
            battle.Start();
            var people = new RandomOrders(battle, seed) { ordersPerTick = OrdersPerTick, shareOfSkills = 0 };
            people.Play(TimeToAttack);
            if (!HaveAllAttacked(battle)) continue;
            people.Play(ticks - TimeToAttack);
            return [.. battle.network.playedCommands];
        }
    }

    private static bool HaveAllAttacked(Battle battle)
    {
        foreach (var player in battle.players.players)
            if (player.stats[(int)PlayerStatistic.Key.AttackCount] == 0) return false;
        return true;
    }
}
