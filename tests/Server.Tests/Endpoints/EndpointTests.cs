using System.Text;
using Server.Endpoints;
using Server.People;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using Server.Tests.Social;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class EndpointTests
{
    /// <summary>Each call's path leads to its endpoint. The compiler checks the types of request and answer.</summary>
    [Fact]
    public void EachCallIsAnsweredAndNoneHasThePathOfAnother()
        => Assert.Empty(AllCalls.list.Where(call => EndpointTable.Find(call.path)?.call != call).Select(call => call.path));

    /// <summary>If a read-only call changed something, that would be saved by chance with the next change.</summary>
    [Fact]
    public async Task ReadOnlyCallsChangeNothingAndReturnAllLists()
    {
        var simulation = new PlayerSimulation();
        var player = simulation.player;
        Assert.NotNull(simulation.profile); // starts the first day
        var before = await Look();
        var request = $$$"""{"i":-1,"data":{"id":{{{player.id}}},"profileId":{{{player.id}}},"heroId":1,"seasonId":1}}""";
        Call[] ofMatches = [Calls.Matches.GetMatch, Calls.Matches.GetCommands, Calls.Matches.GetMap];
        foreach (var path in AllCalls.list.Where(call => call.isReadOnly).Except(ofMatches).Select(call => call.path))
        {
            var answer = await player.server.calls.Answer(new(path, player.token), request);
            Assert.True(answer.Contains("\"error\":null") && !answer.Contains("\"data\":null"), $"{path}: {answer}");
            Assert.Equal(before, await Look());
        }

        Task<string> Look() => player.server.players.Ask(player.id,
            person => Task.FromResult(Encoding.UTF8.GetString(PersonSerializer.Write(person))));
    }

    /// <summary>When a connection fails, games repeat all unanswered requests, which the server may already have processed.</summary>
    [Fact]
    public async Task RepeatedCallsGetTheSameAnswer()
    {
        var server = new GameServer(TestStore.Open(), records: SeededMatch.records);
        ChatPlayer ann = new(server, "Ann"), bob = new(server, "Bob");
        server.matches.invitations.Send(ann.id, bob.id, new(room: 7));
        Call[] others = [Calls.Transfers.GetCode, Calls.Profile.Delete]; // one returns a new code each time, the other deletes the caller
        foreach (var call in AllCalls.list.Except(others).Where(call => !call.isReadOnly)) Assert.Equal(await Ask(call), await Ask(call));

        async Task<string> Ask(Call call) => call.path
            + await server.calls.Answer(new(call.path, bob.player.token) { idempotencyKey = call.path }, """{"data":{"id":7,"roomId":7}}""");
    }
}
