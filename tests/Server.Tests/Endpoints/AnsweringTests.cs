using System.Text;
using System.Text.RegularExpressions;
using KX.Engine;
using Server.Endpoints;
using Server.People;
using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed partial class AnsweringTests
{
    /// <summary>Each operation of the game names the record that it expects, and then the path of its call.</summary>
    [Fact]
    public void EachCallOfTheGameIsAnsweredWithTheRecordThatItExpects()
    {
        var game = Path.Combine(Path.GetDirectoryName(ContentFolder.Path)!, "src", "Game", "Online");
        var calls = Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories).SelectMany(file => Call().Matches(File.ReadAllText(file)));
        var wrong = new List<string>();
        var count = 0;
        foreach (var call in calls)
        {
            var (expected, path) = (call.Groups[1].Value.Split('.')[^1], call.Groups[2].Value);
            var answer = Endpoint.Find(path)?.GetType().GetGenericArguments()[^1];
            // a call that is refused, or answers one of two records, names only their base
            if (answer == null || answer != typeof(ModelTO) && answer.Name != expected) wrong.Add($"{path}: {answer?.Name} instead of {expected}");
            count++;
        }
        Assert.Empty(wrong);
        Assert.True(count > 100, $"Only {count} calls were found");
    }

    /// <summary>Who builds one of these deletes it here, too.</summary>
    [Fact]
    public void TheseWaitForWhatIsNotBuiltYet() => Assert.Equal(
    [
        "arena 1", "awards 2", "boosters 3", "chests that take time 3", "codes 1", "events 15", "forge 4", "friends 8", "gear 3",
        "hero leagues 3", "leaderboards 5", "matches among friends 3", "mines 4", "news 1", "offers 3",
        "raising a hero for a match 2", "ratings of the game 2", "trophies 1",
    ], LaterCalls.all.GroupBy(call => call.feature).Select(calls => $"{calls.Key} {calls.Count()}").Order());

    /// <summary>What one of these calls changed nevertheless would be saved by chance, with the next change.</summary>
    [Fact]
    public async Task WhateverOnlyLooksChangesNothingAndGetsAnAnswerWithAllItsLists()
    {
        var life = new Life();
        var player = life.player;
        Assert.NotNull(life.profile); // lets the first day begin
        var before = await Look();
        var request = $$$"""{"i":-1,"data":{"id":{{{player.id}}},"profileId":{{{player.id}}},"heroId":1,"seasonId":1}}""";
        foreach (var path in Endpoint.paths.Where(ReadingCalls.Contains).Except(["v/history/getById", "v/history/game"]))
        {
            var answer = await player.server.Handle(path, player.token, request);
            Assert.True(answer.Contains("\"error\":null") && !answer.Contains("\"data\":null"), $"{path}: {answer}");
            Assert.Equal(before, await Look());
        }

        Task<string> Look() => player.server.people.Ask(player.id,
            person => Task.FromResult(Encoding.UTF8.GetString(PersonDocument.Write(person))));
    }

    [GeneratedRegex(@"ResponseData<([\w.]+)>>\??[^;]*?""/?(v/[\w/-]+)""")]
    private static partial Regex Call();
}
