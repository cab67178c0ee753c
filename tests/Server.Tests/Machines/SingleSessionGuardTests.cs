using Server.Battles;
using Server.Tests.Battles.Matchmaking;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>A player has the game open on two servers, and tries to play on both.</summary>
[Trait("Store", "any")]
public sealed class SingleSessionGuardTests : IDisposable
{
    private readonly GameServer[] servers = TestStore.OpenServers(2);
    private readonly Player ann;
    private Guest[] games;

    public SingleSessionGuardTests()
    {
        ann = new(servers[0]);
        ann.Call(Calls.Profile.Get, new ProfileRequestTO());
        games = OpenGames();
    }

    public void Dispose() => Array.ForEach(servers, server => server.Dispose());

    [Fact]
    public void SecondMatchOnAnotherServerEndsTheFirst()
    {
        games[0].Play();
        games[1].Play();
        Await(() => FindMatches() is [null, not null] && servers[0].matches.matches.isEmpty);
        Assert.Contains(MessageName.Disconnected, games[0].Receive());

        var back = new Guest(servers[0].matches, servers[0].matches.OpenTicket(ann.id));
        back.Play();
        Await(() => FindMatches() is [not null, null]);
    }

    [Fact]
    public async Task SimultaneousSearchesOnTwoServersKeepOne()
    {
        for (var round = 1; round < 8; round++) // the order of the messages varies
        {
            var left = await SearchAtOnce();
            left.Say(MessageName.Ping, new PingTO());
            left.Receive<long[]>(MessageName.onPing);
            Array.ForEach(games, game => game.Close());
            games = OpenGames();
        }
        var last = await SearchAtOnce();
        last.Say(MessageName.Ready);
        last.Receive<Matching.Result>(MessageName.onReady);
    }

    /// <returns>The game that stays connected.</returns>
    private async Task<Guest> SearchAtOnce()
    {
        await Task.WhenAll(games.Select(game => Task.Run(() => game.Search())));
        var isGone = new bool[2];
        Await(() =>
        {
            for (var i = 0; i < 2; i++) isGone[i] |= games[i].Receive().Contains(MessageName.Disconnected);
            return isGone.Contains(true);
        });
        return games[Array.IndexOf(isGone, false)];
    }

    private Guest[] OpenGames() => Array.ConvertAll(servers, server => new Guest(server.matches, server.matches.OpenTicket(ann.id)));

    private RunningMatch?[] FindMatches() => Array.ConvertAll(servers, server => server.matches.FindMatchOf(ann.id));

    private static void Await(Func<bool> hasHappened) => Assert.True(SpinWait.SpinUntil(hasHappened, TestTimeout.Longest));
}
