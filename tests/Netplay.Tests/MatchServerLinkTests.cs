using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

public sealed class MatchServerLinkTests : ILocalPlayers
{
    private const long Me = 7;

    private readonly ScriptedServer server = new();
    private MatchServerLink link = null!;

    /// <summary>A client that checks for messages only now and then receives the start of a match together with the first commands.</summary>
    [Fact]
    public void CommandsThatComeTogetherWithTheBeginningArePlayed()
    {
        var command = new NetworkPackage(new(1, 0, 0), NetworkGroup.Players, 1, "SendEmotion_RPC", [1]);
        var battle = Begin(() =>
        {
            server.Say(MessageName.onSpectators, new SpectatorsTO { count = 2 });
            server.Say(MessageName.onNotifyGame, CommandHex.Write(command));
            foreach (var nonsense in (string[])["95930", "zz", "9593d30000000000000029cc01cd0000cc02cd0007a144c0"])
                server.Say(MessageName.onNotifyGame, nonsense);
        });
        server.now += 100;
        battle.clock.UpdateTick();
        Assert.Equal(command.header, Assert.Single(battle.network.playedCommands).header);
        Assert.Equal(2, link.spectators);
    }

    /// <summary>The client tries to reconnect until the player counts as defeated.</summary>
    [Fact]
    public void ReconnectingContinuesUntilThePlayerIsDefeated()
    {
        var battle = Begin();
        server.isGone = true;
        server.client.Close();
        Run(60_000);
        Assert.False(battle.isQuitCalled);
        Run(15_000);
        Assert.Equal(MultiplayerSession.AbortReason.Unreachable, battle.session.abortReason);
    }

    /// <summary>A computer that has lost power doesn't close its connections. Other servers don't know its matches.</summary>
    [Fact]
    public void MatchIsLostWhenRedirectedToAnotherServer()
    {
        var battle = Begin();
        (server.isSilent, server.way) = (true, new("there", 0, "ticket"));
        Run(12_000);
        Assert.Equal(server.way, server.manager.address);
        server.Say(MessageName.Connected);
        Run(1000);
        server.Say(MessageName.onSyncComplete, new SyncComplete { error = "This match is over" });
        Run(1000);
        Assert.Equal(MultiplayerSession.AbortReason.ServerLost, battle.session.abortReason);
    }

    /// <summary>If the connection is refused, the server has stopped, but it may start again in a moment.</summary>
    [Fact]
    public void MatchEndsIfServerStaysStopped()
    {
        var battle = Begin();
        Refuse(seconds: 3);
        server.Say(MessageName.Connected);
        Run(1000);
        Refuse(seconds: 3);
        Assert.False(battle.isQuitCalled);
        Refuse(seconds: 3);
        Assert.Equal(MultiplayerSession.AbortReason.ServerGone, battle.session.abortReason);

        void Refuse(int seconds)
        {
            for (var end = server.now + seconds * 1000; server.now < end; Run(700))
                server.Say(MessageName.onDisconnect, IMatchConnection.NobodyListens);
        }
    }

    /// <summary>A restarted server knows neither the match nor the player.</summary>
    [Theory]
    [InlineData("the server doesn't respond", MultiplayerSession.AbortReason.Closed)]
    [InlineData(IMatchConnection.NobodyListens, MultiplayerSession.AbortReason.Restarted)]
    [InlineData(IMatchConnection.NoWelcome, MultiplayerSession.AbortReason.Restarted)] // from a proxy in front of the server
    public void ARefusedReconnectIsRepeatedOnce(string loss, MultiplayerSession.AbortReason expected)
    {
        var battle = Begin();
        server.Say(MessageName.onDisconnect, loss);
        Run(1000);
        server.Say(MessageName.Disconnected);
        Run(1000);
        server.Say(MessageName.Connected);
        Run(1000);
        Assert.Equal(MessageName.MatchReconnect, server.heard.Last(message => message.func != MessageName.Ping).func);
        server.Say(MessageName.Disconnected);
        Run(1000);
        Assert.Equal(expected, battle.session.abortReason);
    }

    /// <summary>A restarted server has another certificate, so the client has to ask for its address again.</summary>
    [Theory]
    [InlineData("here", MultiplayerSession.AbortReason.Restarted)]
    [InlineData("there", MultiplayerSession.AbortReason.ServerLost)]
    public void EncryptedServerIsFoundAgainAfterRestart(string host, MultiplayerSession.AbortReason expected)
    {
        var battle = Begin();
        server.way = new(host, 0, "ticket", "new certificate");
        server.Say(MessageName.onDisconnect, IMatchConnection.OtherCertificate);
        Run(3000);
        Assert.Equal(server.way, server.manager.address);
        server.Say(MessageName.Connected);
        Run(1000);
        server.Say(MessageName.onSyncComplete, new SyncComplete { error = "There is no such match" });
        Run(100);
        Assert.Equal(expected, battle.session.abortReason);
    }

    /// <summary>
    /// The player was away until the match was over. An encrypted server also refuses connections when too many come from the player's address, and
    /// its certificate shows that it hasn't restarted.
    /// </summary>
    [Theory]
    [InlineData(null, MultiplayerSession.AbortReason.Restarted)]
    [InlineData("certificate", MultiplayerSession.AbortReason.Closed)]
    public void ARefusedConnectionMeansARestartOnlyWithoutACertificate(string? certificate, MultiplayerSession.AbortReason expected)
    {
        var battle = Begin(certificate: certificate);
        server.Say(MessageName.onDisconnect, IMatchConnection.NoWelcome);
        Run(1000);
        server.Say(MessageName.Connected);
        Run(1000);
        server.Say(MessageName.onSyncComplete, new SyncComplete { error = "This match is over" });
        Run(100);
        Assert.Equal(expected, battle.session.abortReason);
    }

    /// <summary>The client asks for this even if the match has already stopped.</summary>
    [Fact]
    public void RewardsAreRequestedAfterALostConnectionAtTheEnd()
    {
        var battle = Begin();
        link.EndGame();
        battle.Stop();
        server.heard.Clear();
        server.client.Close();
        Run(1000);
        server.Say(MessageName.Connected);
        Run(1000);
        Assert.Single(server.heard, message => message.func == MessageName.BattleResults);
    }

    /// <summary>
    /// Players can look at the results for a long time. As soon as the match gives up its connection, they can use it for everything else.
    /// </summary>
    [Theory]
    [InlineData(MessageName.onDisconnect, IMatchConnection.NobodyListens, 3000, 3)]
    [InlineData(MessageName.onDisconnect, "the server doesn't respond", 80_000, 2)]
    [InlineData(MessageName.Disconnected, "", 3000, 2)]
    public void AnEndedMatchReleasesItsConnection(string loss, string reason, int pause, int times)
    {
        var battle = Begin();
        link.EndGame();
        battle.Quit(forced: true, withTimeout: false);
        for (; times > 0; times--)
        {
            Assert.NotNull(server.manager.match);
            server.Say(loss, reason);
            Run(pause);
        }
        Assert.Null(server.manager.match);
        Assert.Equal(MultiplayerSession.AbortReason.None, battle.session.abortReason);
    }

    bool ILocalPlayers.IsLocalUser(long userId) => userId == Me;

    /// <param name="prepare">What happens just before the match begins.</param>
    private Battle Begin(Action? prepare = null, string? certificate = null)
    {
        var records = MatchRecords.Load();
        var preparation = new MatchPreparation(server.match, new(), (match, link) =>
        {
            var battle = new Battle(records.Create(match, match.CreateParameters()),
                new() { clock = link.clock, server = this.link = link, localPlayers = this });
            battle.Load();
            return battle;
        });
        preparation.Search(new("here", 0, "ticket", certificate));
        server.Say(MessageName.onReady, JSON.Serialize(Seat(records.Get<MapHeader>().First(map => map.mapId > 0))));
        preparation.Update(0.1f);
        server.Say(MessageName.onProgressReady, new LoadedTO { gameStartTime = server.now });
        prepare?.Invoke();
        preparation.Update(0.1f);
        return preparation.battle!;
    }

    private void Run(long milliseconds)
    {
        for (var end = server.now + milliseconds; server.now < end; server.now += 100) link.Update();
    }

    private static Matching.Result Seat(MapHeader map)
        => new() { mapId = map.mapId, roomId = 5, connectedPlayers = Matching.FillByDefault(new(), map.players!, new() { id = Me }, 5) };
}
