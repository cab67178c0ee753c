using System.Text.RegularExpressions;
using KX.Engine;
using Server.Endpoints;
using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed partial class AnsweringTests
{
    [Fact]
    public void AllCallsOfTheGameAreAnswered()
    {
        var game = Path.Combine(Path.GetDirectoryName(ContentFolder.Path)!, "src", "Game", "Online");
        var called = Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => CallPath().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).Distinct().ToList();
        Assert.NotEmpty(called);
        Assert.Empty(called.Except(Endpoint.paths));
    }

    /// <summary>Who builds one of these deletes it here, too.</summary>
    [Fact]
    public void TheseWaitForWhatIsNotBuiltYet() => Assert.Equal(
    [
        "arena 1", "awards 2", "boosters 3", "campaign 4", "chests that take time 3", "codes 1", "events 15", "forge 4", "friends 8", "gear 3",
        "hero leagues 3", "hero trees 1", "leaderboards 5", "match server 7", "mines 4", "news 1", "offers 3",
        "ratings of the game 2", "trophies 1",
    ], LaterCalls.all.GroupBy(call => call.feature).Select(calls => $"{calls.Key} {calls.Count()}").Order());

    [Fact]
    public async Task WhateverOnlyLooksGetsAnAnswerWithAllItsLists()
    {
        var player = new Life().player;
        var request = $$$"""{"i":-1,"data":{"id":{{{player.id}}},"profileId":{{{player.id}}},"heroId":1,"seasonId":1}}""";
        foreach (var path in Endpoint.paths.Where(ReadingCalls.Contains).Except(["v/history/getById"]))
        {
            var answer = await player.server.Handle(path, player.token, request);
            Assert.True(answer.Contains("\"error\":null") && !answer.Contains("\"data\":null"), $"{path}: {answer}");
        }
    }

    [GeneratedRegex("\"/?(v/[A-Za-z0-9/-]+)\"")]
    private static partial Regex CallPath();
}
