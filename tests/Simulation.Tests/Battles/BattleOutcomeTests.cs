/*
 * Brings matches to an end and checks what the battle then tells the world around it: the report
 * events, the local result and the profile of the player. Start returns a battle that is already
 * loaded and started, with handlers that append each event to heard. The Listener module writes to
 * the same list, so it shows the order of module calls and events too. Profile collects statistics
 * and wins separately. The tests compare whole lists, so a repeated or surplus report fails them.
 * xUnit creates a new instance for each case, which is why the shared fields start empty.
 */
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;
using static VL2.Gameplay.Battle.Results;

namespace Simulation.Tests.Battles;

public class BattleOutcomeTests
{
    private readonly Profile profile = new();
    private readonly List<string> heard = [];

    [Fact]
    public void EachOutcomeIsToldOnce()
    {
        var battle = Start();
        // Only two of these three victory calls may raise the event, as the list at the end holds
        // "victory 3" twice.
        battle.reports.Victory(3, false);
        battle.reports.Victory(3, true);
        battle.reports.Victory(3, true);
        Assert.Equal(LocalStatus.Victory, battle.results.localPlayerStatus);
        battle.reports.Defeat(4, DefeatStatus.Surrender);
        // Both defeat calls together give one "defeat 4", yet the stored status has to move on
        // from Surrender to Lose.
        battle.reports.Defeat(4, DefeatStatus.Lose);
        Assert.Equal((LocalStatus.Defeat, DefeatStatus.Lose), (battle.results.localPlayerStatus, battle.results.defeatStatus));
        battle.reports.Draw();
        battle.reports.Draw();
        // A draw also clears the defeat status left by the calls before it.
        Assert.Equal((LocalStatus.Draw, DefeatStatus.None), (battle.results.localPlayerStatus, battle.results.defeatStatus));
        Assert.Equal(["victory 3", "victory 3", "defeat 4", "draw"], heard);
    }

    [Theory]
    [InlineData(1, "victory 0")]
    [InlineData(2, "defeat 0")]
    public void OutcomeIsReportedToLocalPlayer(int ownerOfAll, string told)
    {
        // With both buildings in one hand the match is decided from the beginning. Owner 1 is the
        // local player and wins, while owner 2 makes the local player lose.
        var battle = Start(ownerOfAll: ownerOfAll);
        // The outcome is found while frames are played. Playing all 40 also shows that later
        // frames don't report it again.
        for (var i = 0; i < 40; i++) battle.PlayFrame();
        Assert.Equal([told], heard);
    }

    [Theory]
    [InlineData(0, "victory 0")]
    [InlineData(2, "victory 2")]
    [InlineData(5, "victory 0")]
    public void ConfirmedVictoryIsReportedOnceForALocalPlayer(int channel, string told)
    {
        // The guest makes user 2 local as well, and that player gets channel 2, so a victory on
        // channel 2 is told there. Channel 5 belongs to no local player, and its victory is told
        // on channel 0.
        profile.hasGuest = true;
        var battle = Start(isMultiplayer: true, channelOfSecond: 2);
        battle.reports.ConfirmVictory(channel);
        battle.reports.ConfirmVictory(channel);
        Assert.Equal([told], heard);
    }

    /// <summary>All others may have left, while the match itself continues.</summary>
    [Fact]
    public void ConfirmedVictoryCountsWhileMatchContinues()
    {
        var battle = Start(isMultiplayer: true);
        battle.reports.ConfirmVictory(0);
        Assert.Equal((LocalStatus.Victory, 1), (battle.results.localPlayerStatus, profile.wins));
        // The result and the win count change, but the winner flag in the player's values must
        // stay unset.
        Assert.False(battle.players.players[0].values.winner);
    }

    /// <summary>
    /// The local player has won, until the server reports that they disconnected long before. The uncertain victory must not be reported.
    /// </summary>
    [Fact]
    public void OutcomeRevokedByLateCommandIsNotReported()
    {
        var battle = Start(isMultiplayer: true);
        battle.PlayFrame(330);
        // Defeating the only opponent makes the local player the winner for now.
        battle.gameMod.ForceDefeat(battle.players.players[1], DefeatStatus.Lose);
        for (var i = 0; i < 40; i++) battle.PlayFrame();
        // The package comes from the server and concerns the local player, so it turns the
        // simulated victory into a defeat.
        battle.network.AddNetworkPackage(new(new(5, RPCHeader.Server, 0), NetworkGroup.Players, 1, "OnPlayerDefeatTimeout_RPC", []), isLocal: false);
        // These frames give the defeat time to be reported. Since "defeat 0" must be the only
        // entry, the victory has to be held back during the 40 frames above.
        for (var i = 0; i < 330; i++) battle.PlayFrame();
        Assert.Equal(["defeat 0"], heard);
    }

    [Fact]
    public void AReplayHasNoOutcome()
    {
        var battle = Start(mode: Battle.Mode.Replay);
        battle.reports.Victory(0, true);
        battle.reports.Defeat(0, DefeatStatus.Lose);
        battle.reports.Draw();
        battle.Quit(false, false);
        // Five seconds would leave time for the end of the battle to be announced, but heard must
        // contain neither "module ended" nor a quit entry.
        battle.PlayFrame(5000);
        Assert.Empty(heard);
        Assert.Empty(profile.told);
    }

    [Fact]
    public void BattleStopsOnlyAfterEndGameTimeout()
    {
        var battle = Start();
        // The timeout is in seconds, while PlayFrame takes milliseconds, so the battle has to go
        // on for 2000 ms after Quit.
        battle.parameters.common.endGameTimeout = 2;
        battle.PlayFrame(500);
        battle.Quit(false, true);
        // A second call during the wait must not add another quit entry.
        battle.Quit(true, false);
        battle.PlayFrame(1900);
        Assert.Equal(Battle.Status.Started, battle.status);
        // 1900 ms have passed since Quit. The first of these frames reaches 2000 ms and the second
        // one goes beyond it.
        battle.PlayFrame(100);
        battle.PlayFrame(100);
        Assert.Equal(Battle.Status.Stopped, battle.status);
        Assert.Equal(["module ended", "quit False"], heard);
        // The end time is that of the Quit call at 500 ms, so the wait for the timeout doesn't
        // count.
        Assert.Equal(500, battle.results.endBattleTime - battle.results.startBattleTime);
    }

    [Theory]
    [InlineData(1, LocalStatus.Victory, 1)]
    [InlineData(2, LocalStatus.Defeat, 0)]
    [InlineData(0, LocalStatus.Draw, 0)]
    public void MultiplayerOutcomeFollowsWinnerFlagAndWinCountsOnce(int winner, LocalStatus status, int wins)
    {
        var battle = Start(isMultiplayer: true);
        // The cases count players from 1, and 0 means that nobody has the flag, which gives a
        // draw.
        if (winner > 0) battle.players.players[winner - 1].values.winner = true;
        battle.players.players[0].stats.Set(PlayerStatistic.Key.PointsCatched, 5);
        // It reports a victory in all three cases, but online the winner flag decides, so the case
        // with winner 2 still ends in defeat.
        battle.reports.Victory(0, false);
        battle.Quit(false, false);
        Assert.Equal(status, battle.results.localPlayerStatus);
        Assert.Equal(wins, profile.wins);
        // The final statistics are told twice, after Victory and Quit, whereas the win above is
        // counted once at most.
        Assert.Equal([(5, true), (5, true)], profile.told);
    }

    /// <summary>The server counts it as a defeat, whichever seat the player has.</summary>
    [Fact]
    public void PlayerBehindSeveralWinnersIsDefeatedOnline()
    {
        var match = new TestMatch { isMultiplayer = true, playersCount = 3, host = { localPlayers = profile } };
        var battle = match.Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Add(0, 500, 3, 10).Load();
        // The range leaves out only the first player, who is the local one, so both others win.
        battle.gameMod.ForceDraw(winners: battle.players.players[1..]);
        battle.session.OnSyncedTill(1);
        battle.Run(TestBattle.TicksOfASecond);
        Assert.Equal(LocalStatus.Defeat, battle.results.localStatus);
    }

    [Theory]
    [InlineData(Battle.Mode.Default, false, 2)]
    [InlineData(Battle.Mode.Default, true, 0)]
    [InlineData(Battle.Mode.Replay, false, 0)]
    public void LiveMatchUpdatesProfileStatisticsEveryTenSeconds(Battle.Mode mode, bool isAmongComputers, int times)
    {
        var battle = Start(mode: mode, isAmongComputers: isAmongComputers);
        // The seconds add up over the calls: 9 + 1 reaches ten and tells the profile once, then 9
        // + 2 passes ten again and tells it a second time. A single call never lasts ten seconds,
        // so a check of each call alone would tell nothing.
        foreach (var seconds in new[] { 9, 1, 9, 2 }) battle.GetModule<PlayerStatisticModule>()!.Update(seconds);
        Assert.Equal(times, profile.told.Count(told => !told.isMatchOver));
    }

    /// <summary>
    /// With ownerOfAll 0 each player owns one building, otherwise both go to the given player. The
    /// bot flags and the channel are set before the battle is constructed from the setup. The
    /// handlers are attached after Start, so heard misses report events raised during loading or
    /// starting.
    /// </summary>
    private Battle Start(bool isMultiplayer = false, Battle.Mode mode = Battle.Mode.Default, int channelOfSecond = 0, int ownerOfAll = 0,
        bool isAmongComputers = false)
    {
        var match = new TestMatch { isMultiplayer = isMultiplayer, battleMode = mode, host = { localPlayers = profile } };
        match.host.createModule = (slot, battle) => slot == ModuleSlot.Deaths ? new Listener(battle, heard) : null;
        var (first, second) = ownerOfAll == 0 ? (1, 2) : (ownerOfAll, ownerOfAll);
        var setup = match.Add(-500, 0, first, 10).Add(500, 0, second, 10).CreateSetup();
        setup.matchingResult.connectedPlayers[1].user.messageChannelIdx = channelOfSecond;
        foreach (var player in setup.matchingResult.connectedPlayers) player.isBot = isAmongComputers;
        var battle = new Battle(setup, match.host);
        battle.Load();
        battle.Start();
        battle.reports.onVictory += channel => heard.Add($"victory {channel}");
        battle.reports.onDefeat += channel => heard.Add($"defeat {channel}");
        battle.reports.onDraw += () => heard.Add("draw");
        battle.onQuit += forced => heard.Add($"quit {forced}");
        return battle;
    }

    /// <summary>
    /// It shares the list with the event handlers, which lets a test check that modules learn of
    /// the end before onQuit is raised.
    /// </summary>
    private sealed class Listener(Battle battle, List<string> heard) : ModuleBase(battle)
    {
        public override void OnBattleEnded() => heard.Add("module ended");
    }

    /// <summary>
    /// Takes the place of the profiles on this machine: user 1 is always local, user 2 only with
    /// hasGuest.
    /// </summary>
    private sealed class Profile : ILocalPlayers
    {
        public readonly List<(float caught, bool isMatchOver)> told = [];
        public int wins;
        public bool hasGuest;

        public bool IsLocalUser(long userId) => userId == 1 || (hasGuest && userId == 2);

        /// <summary>
        /// The number is read at once, so an entry keeps the value of the moment it was told, even
        /// if the statistic changes later.
        /// </summary>
        public void UpdateStatistics(PlayerStatistic ofMatch, bool isMatchOver)
            => told.Add((ofMatch.Get(PlayerStatistic.Key.PointsCatched), isMatchOver));

        public void AddMultiplayerWin() => wins++;
    }
}
