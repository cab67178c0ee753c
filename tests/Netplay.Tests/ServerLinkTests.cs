/*
 * Takes a match from the search to its first played command, with a real Battle and a
 * TalkingServer instead of a network. MatchPreparation makes the battle through the callback when
 * it handles onReady, and its link serves as the battle's clock and server.
 */
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

public sealed class ServerLinkTests
{
    /// <summary>A client that looks only now and then hears of the beginning of a match and of the first commands at once.</summary>
    [Fact]
    public void CommandsThatComeTogetherWithTheBeginningArePlayed()
    {
        var (server, records) = (new TalkingServer(), MatchRecords.Load());
        var preparation = new MatchPreparation(server.manager, new(), (match, link) =>
        {
            var battle = new Battle(records.Create(match, match.CreateParameters()), new() { clock = link.clock, server = link });
            battle.Load();
            return battle;
        });
        preparation.Search(new("here", 0, "ticket"));
        server.Say(MessageName.onReady, JSON.Serialize(Seat(records.Get<MapHeader>().First(map => map.mapId > 0))));
        preparation.Update(0.1f);
        var command = new NetworkPackage(new(1, 0, 0), NetworkGroup.Players, 1, "SendEmotion_RPC", [1]);
        server.Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = server.now });
        // Both messages wait for the same Update, so the command arrives in the very step that
        // begins the match and must not get lost there.
        server.Say(MessageName.onNotifyGame, CommandText.Write(command));
        preparation.Update(0.1f);
        // Time has to pass before UpdateTick, or the command's tick wouldn't be reached.
        server.now += 100;
        preparation.battle!.clock.UpdateTick();
        Assert.Equal(command.header, Assert.Single(preparation.battle.network.playedPackages).header);
    }

    private static Matching.Result Seat(MapHeader map)
        => new() { mapId = map.mapId, roomId = 5, connectedPlayers = Matching.FillByDefault(new(), map.players!, null, 5) };
}
