using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Playthrough.ManyServers;

/// <summary>What two people do in a match on one map, in the order of its ticks.</summary>
internal sealed class Orders
{
    private const string Map = "maps/two-fords";
    private const float OrdersPerTick = 0.2f;

    /// <summary>Both have attacked after so many ticks. Otherwise the match would bring nothing.</summary>
    private const int TimeToAttack = 150;

    public Orders(int ticks)
    {
        var records = MatchRecords.Load();
        var map = records.Get<MapHeader>(map => map.name == Map).Single();
        this.map = map.mapId;
        for (var seed = 1; all.Length == 0; seed++)
        {
            var players = Matching.FillByDefault(new(), map.players!, person: null, seed);
            foreach (var player in players) player.isBot = false;
            var match = new Matching.Result { mapId = map.mapId, roomId = seed, players = players.Length, connectedPlayers = players };
            var battle = new Battle(records.Create(match, match.CreateParameters()));
            battle.Load();
            battle.Start();
            var people = new RandomOrders(battle, seed) { ordersPerTick = OrdersPerTick, shareOfSkills = 0 };
            people.Play(TimeToAttack);
            if (!HaveAllAttacked(battle)) continue;
            people.Play(ticks - TimeToAttack);
            all = [.. battle.network.playedCommands];
        }
    }

    private static bool HaveAllAttacked(Battle battle)
    {
        foreach (var player in battle.players.players)
            if (player.stats[(int)PlayerStatistic.Key.AttackCount] == 0) return false;
        return true;
    }

    public int map { get; }

    public NetworkPackage[] all { get; } = [];
}
