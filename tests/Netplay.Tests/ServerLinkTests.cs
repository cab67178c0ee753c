using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Scripts;
using VL2.Managers.Multiplayer;

namespace Netplay.Tests;

public sealed class ServerLinkTests
{
    private static readonly Lazy<MatchRecords> records = new(MatchRecords.Load);

    private readonly RelayServer server;
    private readonly Client[] clients;

    public ServerLinkTests()
    {
        var map = records.Value.Get<MapHeader>(map => map.name == "maps/two-fords").Single();
        var match = new Matching.Result { mapId = map.mapId, roomId = 5, connectedPlayers = Matching.FillByDefault(new(), map.players!, null, 5) };
        server = new(match) { firstCommand = new(new(1, 0, ushort.MaxValue), NetworkGroup.Players, 1, "SendEmotion_RPC", [1]) };
        clients = [.. match.connectedPlayers.Select((player, i) => new Client(server, player.user.id, clockError: 1000 * i - 49_000_000))];
    }

    [Fact]
    public void WhoIsCutOffForAWhilePlaysTheSameMatch()
    {
        Play(10);
        server.isDown = true;
        server.Cut(1);
        Play(10);
        Assert.True(clients[1].battle.session.isReconnecting);
        server.isDown = false;
        Play(5);
        foreach (var client in clients) client.isPlaying = false;
        Play(1);
        Assert.Null(clients[1].battle.currentState.FindDifference(clients[0].battle.currentState));
        Assert.InRange(clients[0].battle.tick, 500, 800);
        Assert.All(clients, client => Assert.Equal(server.commands.Count, client.battle.network.playedPackages.Count));
    }

    private void Play(float seconds)
    {
        for (var end = server.now + seconds * 1000; server.now < end; server.now += 33)
            foreach (var client in clients) client.Update();
    }

    private sealed class Client : IBattleProfile
    {
        private readonly long user;
        private readonly MatchPreparation preparation;
        private ServerLink link = null!;
        private RandomOrders orders = null!;

        public bool isPlaying = true;

        public Client(RelayServer server, long user, long clockError)
        {
            this.user = user;
            Func<long> clock = () => server.now + clockError;
            preparation = new(new(new LinePair(server.Accept, clock), clock), new(), Load);
            preparation.Search(new("here", 0, "ticket"));
        }

        public Battle battle => preparation.battle!;

        public void Update()
        {
            if (preparation.state != MatchPreparation.State.Started)
            {
                preparation.Update(0.033f);
                return;
            }
            link.Update();
            if (isPlaying) orders.GiveOrders();
            battle.clock.UpdateTick();
        }

        bool IBattleProfile.IsLocalUser(long userId) => userId == user;

        private Battle Load(Matching.Result match, ServerLink link)
        {
            this.link = link;
            var battle = new Battle(records.Value.Create(match, match.CreateParameters()), new() { clock = link.clock, server = link, profile = this });
            orders = new(battle, user, player => player.userInfo!.id == user);
            battle.Load();
            return battle;
        }
    }
}
