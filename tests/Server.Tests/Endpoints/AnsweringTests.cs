using System.Text;
using Server.Endpoints;
using Server.People;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using Server.Tests.Social;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class AnsweringTests
{
    /// <summary>Each path leads to the endpoint of its call. What is asked and answered there is the compiler's business.</summary>
    [Fact]
    public void EachCallIsAnsweredAndNoneHasThePathOfAnother()
        => Assert.Empty(AllCalls.list.Where(call => EndpointTable.Find(call.path)?.call != call).Select(call => call.path));

    /// <summary>What a call that only looks changed nevertheless would be saved by chance, with the next change.</summary>
    [Fact]
    public async Task WhateverOnlyLooksChangesNothingAndGetsAnAnswerWithAllItsLists()
    {
        var life = new Life();
        var player = life.player;
        Assert.NotNull(life.profile); // lets the first day begin
        var before = await Look();
        var request = $$$"""{"i":-1,"data":{"id":{{{player.id}}},"profileId":{{{player.id}}},"heroId":1,"seasonId":1}}""";
        Call[] ofMatches = [Calls.Matches.GetOne, Calls.Matches.GetCommands, Calls.Matches.GetMap];
        foreach (var path in AllCalls.list.Where(call => call.onlyReads).Except(ofMatches).Select(call => call.path))
        {
            var answer = await player.server.calls.Answer(new(path, player.token), request);
            Assert.True(answer.Contains("\"error\":null") && !answer.Contains("\"data\":null"), $"{path}: {answer}");
            Assert.Equal(before, await Look());
        }

        Task<string> Look() => player.server.people.Ask(player.id,
            person => Task.FromResult(Encoding.UTF8.GetString(PersonDocument.Write(person))));
    }

    /// <summary>When a line fails, games ask everything again that has no answer yet, and the server may have done it long before.</summary>
    [Fact]
    public async Task WhateverIsAskedOnceMoreIsAnsweredTheSame()
    {
        var server = new GameServer(TestStore.Open(), records: SeededMatch.records);
        Talker ann = new(server, "Ann"), bob = new(server, "Bob");
        server.matches.invitations.Send(ann.id, bob.id, new(room: 7));
        Call[] others = [Calls.Moving.GetCode, Calls.Profile.Delete]; // the code is a new one, and nobody is left who could ask
        foreach (var call in AllCalls.list.Except(others).Where(call => !call.onlyReads)) Assert.Equal(await Ask(call), await Ask(call));

        async Task<string> Ask(Call call) => call.path
            + await server.calls.Answer(new(call.path, bob.player.token) { press = call.path }, """{"data":{"id":7,"roomId":7}}""");
    }
}
