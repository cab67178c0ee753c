/*
 * Tests what becomes of running matches when the other servers have given this one up. Two players
 * each start their own match and one leaves; then the outage is played through InProcessServers,
 * which must be the same object that the game server was built with. Only the match of the player
 * who left may disappear.
 */
using Server.Battles;
using Server.Tests.Battles.Matchmaking;
using Server.Tests.Machines;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

/// <summary>A server continues after its machine was frozen, and still believes that its matches are running.</summary>
public sealed class OutageCleanupTests : IDisposable
{
    private readonly ManualTime time = new();
    private readonly InProcessServers otherServers = new([]);
    private readonly GameServer server;
    private readonly MatchServer matches;

    public OutageCleanupTests()
    {
        server = new(TestStore.Open(), otherServers: otherServers);
        matches = new(server, time);
    }

    public void Dispose()
    {
        matches.Dispose();
        server.Dispose();
    }

    [Fact]
    public void OutageDropsOnlyMatchesOfPlayersWhoAreGone()
    {
        var (gone, here) = (new Player(server), new Player(server));
        var (lost, steady) = (Play(gone), Play(here));
        // Must come before the outage, since whether a player is still connected decides if the
        // match is kept.
        lost.Close();
        otherServers.BeGivenUp();
        otherServers.WaitForAll();
        time.Pass(seconds: 1);
        // The match may disappear a little after the clock has moved, so this waits; the checks
        // below rely on the cleanup having happened.
        Assert.True(SpinWait.SpinUntil(() => matches.FindMatchOf(gone.id) == null, TestTimeout.Longest));
        // A dropped match leaves no entry in the player's history.
        Assert.Empty(gone.Call(Calls.Matches.GetHistory, new IdTO { id = gone.id }).list!);
        Assert.NotNull(matches.FindMatchOf(here.id));
        Assert.DoesNotContain(MessageName.onDisconnect, steady.Receive());
    }

    private Guest Play(Player player)
    {
        player.Call(Calls.Profile.Get, new ProfileRequestTO());
        var guest = new Guest(matches, matches.OpenTicket(player.id));
        guest.Play();
        time.Pass(seconds: 10);
        guest.Say(MessageName.Ping, new PingTO { tick = 100 });
        return guest;
    }
}
