using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Playthrough.ManyServers;

/// <summary>What two people do in a match on one map, in the order of its ticks.</summary>
internal sealed class Orders
{
    private const string Map = "maps/two-fords";
    private const int Seed = 1;

    public Orders(int ticks)
    {
        var records = MatchRecords.Load();
        var map = records.Get<MapHeader>(map => map.name == Map).Single();
        var players = Matching.FillByDefault(new(), map.players!, person: null, Seed);
        foreach (ref var player in players.AsSpan()) player.isBot = false;
        var match = new Matching.Result { mapId = this.map = map.mapId, roomId = Seed, players = players.Length, connectedPlayers = players };
        var battle = new Battle(records.Create(match, match.CreateParameters()));
        battle.Load();
        battle.Start();
        new RandomOrders(battle, Seed) { ordersPerTick = 0.2f, shareOfSkills = 0 }.Play(ticks);
        all = [.. battle.network.playedCommands];
    }

    public int map { get; }

    public NetworkPackage[] all { get; }
}
