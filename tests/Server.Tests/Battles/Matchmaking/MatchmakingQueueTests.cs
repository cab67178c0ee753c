using Server.Battles.Matchmaking;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Matchmaking;

public sealed class MatchmakingQueueTests
{
    /// <param name="seekers">The names of those who search, some with the number of players that they want. "?" accepts any type.</param>
    /// <param name="seconds">How many seconds they have waited.</param>
    /// <param name="expected">The resulting matches. Computer players fill the free seats.</param>
    [Theory]
    [InlineData("Ann", 0, true, "")] // somebody else could come
    [InlineData("Ann", 19, true, "")]
    [InlineData("Ann", 20, true, "Ann")]
    [InlineData("Ann", 0, false, "Ann")]
    [InlineData("Ann Bob", 0, true, "Ann+Bob")]
    [InlineData("Ann Bob Cid", 0, true, "Ann+Bob")]
    [InlineData("Ann Bob Cid", 0, false, "Ann+Bob Cid")]
    [InlineData("Ann/2 Bob/4 Cid/2", 0, true, "Ann+Cid")]
    [InlineData("Ann? Bob/2", 0, true, "Ann?+Bob")]
    [InlineData("Ann/4 Bob?", 20, true, "Ann+Bob?")]
    [InlineData("Ann/2 Bob? Cid?", 0, true, "Bob?+Cid?")]
    [InlineData("Ann/4 Bob/4 Cid/4", 0, true, "")]
    [InlineData("Ann/4 Bob/4 Cid/4", 20, true, "Ann+Bob+Cid")]
    [InlineData("Ann/4 Bob/4 Cid/4 Dot/4 Eve/4", 0, true, "Ann+Bob+Cid+Dot")]
    public void SeekersAreGroupedAtOnceOrAfterTwentySeconds(string seekers, int seconds, bool canOthersCome, string expected)
    {
        var queue = new MatchmakingQueue();
        foreach (var (i, seeker) in seekers.Split(' ').Index())
            queue.Add(Describe(i + 1, seeker.Split('/')));
        var groups = queue.TakeReadyGroups(seconds * 1000, canOthersCome).Select(group => string.Join('+', group.Select(seeker => seeker.user.name)));
        Assert.Equal(expected, string.Join(' ', groups));
        Assert.Equal(expected.Split(' ', '+').Length == seekers.Split(' ').Length && expected != "",
            !queue.TakeReadyGroups(long.MaxValue / 2, canOthersCome: false).Any());
    }

    /// <param name="seekers">The names and ratings of those who search, some with a group of friends for one team.</param>
    [Theory]
    [InlineData("Ann/0 Bob/900 Cid/100 Dot/800 Eve/200 Fay/300 Gil/700", 0, "Ann+Cid+Eve+Fay")]
    [InlineData("Ann/0 Bob/0/x Cid/0 Dot/0 Eve/0/x", 0, "Ann+Bob+Eve+Cid")]
    [InlineData("Ann/0 Bob/0 Cid/0 Dot/0/x Eve/0/x", 0, "Ann+Dot+Eve+Bob")] // otherwise there would be no room for the pair
    [InlineData("Ann/0/x Bob/0 Cid/0 Dot/0 Eve/0", 0, "Bob+Cid+Dot+Eve")] // the friend hasn't arrived yet
    [InlineData("Ann/0/x Bob/0", 20, "Ann+Bob")]
    [InlineData("Ann/0/x Bob/0/y Cid/0/y Dot/0/x", 0, "Ann+Dot+Bob+Cid")]
    public void TeamMatchesGroupFriendsAndSimilarRatings(string seekers, int seconds, string expected)
    {
        var (queue, criteria) = (new MatchmakingQueue(), new MatchCriteria((int)BattleType.Unranked2x2, ModType.Any, players: 0, mapId: 0));
        foreach (var (i, seeker) in seekers.Split(' ').Select(seeker => seeker.Split('/')).Index())
            queue.Add(Describe(i + 1, [seeker[0]]) with
            {
                criteria = criteria,
                rating = int.Parse(seeker[1]),
                group = seeker.ElementAtOrDefault(2) ?? "",
            });
        var first = queue.TakeReadyGroups(seconds * 1000, canOthersCome: expected.Split('+').Length == 4 || seconds > 0).First();
        Assert.Equal(expected, string.Join('+', first.Select(seeker => seeker.user.name)));
    }

    /// <param name="seekers">The names of those who search, some with the match whose players they want to meet again.</param>
    [Theory]
    [InlineData("Zed Ann/1 Bob/1", 0, true, "Ann+Bob")]
    [InlineData("Zed Ann/1 Bob/2", 5, true, "")]
    [InlineData("Zed Ann/1", 5, false, "")] // otherwise each would play with computer players only
    [InlineData("Zed Ann/1", 6, true, "Zed+Ann")]
    [InlineData("Ann/1", 0, false, "Ann")]
    public void ARematchWaitsBrieflyForTheSamePlayers(string seekers, int seconds, bool canOthersCome, string expected)
    {
        var queue = new MatchmakingQueue();
        foreach (var (i, seeker) in seekers.Split(' ').Select(seeker => seeker.Split('/')).Index())
            queue.Add(Describe(i + 1, [seeker[0]]) with { rematch = seeker.Length > 1 ? int.Parse(seeker[1]) : 0 });
        var groups = queue.TakeReadyGroups(seconds * 1000, canOthersCome).Select(group => string.Join('+', group.Select(seeker => seeker.user.name)));
        Assert.Equal(expected, string.Join(' ', groups));
    }

    /// <summary>One of them may have left the last match in a different way, so the server doesn't know that the other is waiting for them.</summary>
    [Fact]
    public void ARematchAcceptsAFormerOpponentWhoSearchesAlone()
    {
        var queue = new MatchmakingQueue();
        queue.Add(Describe(1, ["Ann"]));
        queue.Add(Describe(2, ["Bob"]) with { since = 15_000, rematch = 1 });
        Assert.Empty(queue.TakeReadyGroups(19_000, canOthersCome: false));
        Assert.Equal([1, 2], queue.TakeReadyGroups(20_000, canOthersCome: false).Single().Select(seeker => seeker.person));
    }

    /// <summary>The friend may still be looking at the rewards of the last match.</summary>
    [Theory]
    [InlineData(14, "")]
    [InlineData(15, "Ann+Cid")]
    public void ARematchWithAFriendWaitsLonger(int seconds, string expected)
    {
        var (queue, criteria) = (new MatchmakingQueue(), new MatchCriteria((int)BattleType.Unranked2x2, ModType.Any, players: 0, mapId: 0));
        queue.Add(Describe(1, ["Ann"]) with { criteria = criteria, group = "x", rematch = 1 });
        queue.Add(Describe(2, ["Cid"]) with { criteria = criteria });
        var people = queue.TakeReadyGroups(seconds * 1000, canOthersCome: false).SelectMany(group => group);
        Assert.Equal(expected, string.Join('+', people.Select(seeker => seeker.user.name)));
    }

    [Fact]
    public void ReturningSeekerKeepsTheirWaitingTime()
    {
        var queue = new MatchmakingQueue();
        queue.Add(Describe(1, ["Ann"]) with { since = 2000 });
        queue.Add(Describe(2, ["Bob"]) with { since = 3000 });
        queue.Add(Describe(3, ["Cid"]) with { since = 1000 });
        Assert.Equal([3, 1], queue.TakeReadyGroups(4000, canOthersCome: true).Single().Select(seeker => seeker.person));
    }

    [Fact]
    public void SeekerWhoFailedToJoinMeetsTheSameOpponentOnlyLater()
    {
        var queue = new MatchmakingQueue();
        MatchSeeker[] all = [Describe(1, ["Ann"]), Describe(2, ["Bob"]), Describe(3, ["Cid"])];
        foreach (var other in queue.Part(all[..2], missing: [2], now: 0)) queue.Add(other);
        queue.Add(all[1]);
        Assert.Empty(queue.TakeReadyGroups(1000, canOthersCome: true));
        queue.Add(all[2]);
        Assert.Equal([1, 3], queue.TakeReadyGroups(1000, canOthersCome: true).Single().Select(seeker => seeker.person));
        queue.Add(all[0] with { since = 300_000 });
        Assert.Equal([2, 1], queue.TakeReadyGroups(300_000, canOthersCome: true).Single().Select(seeker => seeker.person));
    }

    /// <summary>A player gets a match in the end, however many others fail to join.</summary>
    [Fact]
    public void SeekerWhoseOpponentsFailToJoinStillGetsAMatch()
    {
        var queue = new MatchmakingQueue();
        MatchSeeker[] ann = [Describe(1, ["Ann"])];
        for (var i = 2; i < 4; i++) ann = queue.Part([ann[0], Describe(i, ["Bob"])], missing: [i], now: 0);
        queue.Add(ann[0]);
        queue.Add(Describe(4, ["Bob"]));
        Assert.Empty(queue.TakeReadyGroups(19_000, canOthersCome: true));
        Assert.Equal([1, 4], queue.TakeReadyGroups(20_000, canOthersCome: true).Select(seekers => seekers.Single().person));
    }

    private static MatchSeeker Describe(long id, string[] words)
        => new(new(matcher: 0, ModType.Any, words.Length > 1 ? int.Parse(words[1]) : 0, mapId: 0), new() { id = id, name = words[0] }, since: 0)
        {
            alsoPlays = words[0].EndsWith('?') ? [0] : [],
        };
}
