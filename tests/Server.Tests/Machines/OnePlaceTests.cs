using Server.Battles;
using Server.Tests.Battles.Meeting;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>Somebody has the game open at two servers, and wants to play with both.</summary>
[Trait("Store", "any")]
public sealed class OnePlaceTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(2);
    private readonly Player ann;
    private readonly Guest[] games;

    public OnePlaceTests()
    {
        ann = new(servers[0]);
        ann.Call(Calls.Profile.Get, new ProfileRequestTO());
        games = Array.ConvertAll(servers, server => new Guest(server.matches, server.matches.OpenTicket(ann.id)));
    }

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    [Fact]
    public void WhoPlaysAnotherMatchHasLeftTheOneBefore()
    {
        games[0].Play();
        games[1].Play();
        Await(() => FindMatches() is [null, not null] && servers[0].matches.rooms.isEmpty);
        Assert.Contains(MessageName.Disconnected, games[0].Hear());

        var back = new Guest(servers[0].matches, servers[0].matches.OpenTicket(ann.id));
        back.Play();
        Await(() => FindMatches() is [not null, null]);
    }

    [Fact]
    public async Task WhoLooksForTwoAtTheSameMomentGetsOne()
    {
        await Task.WhenAll(games.Select(game => Task.Run(() => game.Search())));
        var isGone = new bool[2];
        Await(() =>
        {
            for (var i = 0; i < 2; i++) isGone[i] |= games[i].Hear().Contains(MessageName.Disconnected);
            return isGone.Contains(true);
        });
        var left = games[Array.IndexOf(isGone, false)];
        left.Say(MessageName.Ready);
        left.Hear<Matching.Result>(MessageName.onReady);
    }

    private Room?[] FindMatches() => Array.ConvertAll(servers, server => server.matches.FindMatchOf(ann.id));

    private static void Await(Func<bool> hasHappened) => Assert.True(SpinWait.SpinUntil(hasHappened, Patience.Longest));
}
