using Server.Battles;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

public class BotClientTests
{
    private const long LongestMatch = 30 * 60_000;

    private static readonly Lazy<MatchRecords> records = new(MatchRecords.Load);

    [Fact]
    public void ComputerPlayersFightAMatchAmongThemselvesToItsEnd()
    {
        var map = records.Value.Get<MapHeader>(map => map.mapData != null).MinBy(map => map.mapId)!;
        var match = new Matching.Result
        {
            mapId = map.mapId,
            roomId = 5,
            connectedPlayers = Matching.FillByDefault(new(), map.players!, person: null, seed: 5),
        };
        var room = new EmptyRoom(match);
        var client = new BotClient(records.Value, room.line, () => room.now);
        while (client.battle?.isOver != true && room.now < LongestMatch)
        {
            room.now += 33;
            client.Update();
        }
        Assert.True(client.battle!.isOver);
        Assert.Contains(client.battle.players.players, player => player.values.winner);
        Assert.True(room.commands > 0);
    }

    /// <summary>Nobody else plays there.</summary>
    private sealed class EmptyRoom
    {
        public readonly LinePair line;
        public long now;
        public int commands;
        private LocalClient client = null!;

        public EmptyRoom(Matching.Result match)
        {
            line = new(client => (this.client = client).onMessage = Hear, () => now);
            line.Connect(new("", 0, ""));
            Say(MessageName.onReady, match);
        }

        private void Hear(Message message)
        {
            if (message.func == MessageName.NotifyGame) commands++;
            else if (message.func == MessageName.SetProgress) Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = now });
            else if (message.func == MessageName.Ping) Say(MessageName.onPing, new[] { JSON.Deserialize<PingTO>(message.msg)!.ms, now });
        }

        private void Say(string name, object record) => client.Send(new(name, JSON.Serialize(record)));
    }
}
