using Gameplay.Tests;
using KX.Engine;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Gameplay.Host;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Matches;

/// <summary>Tests for leaving matches in which others continue to play.</summary>
public sealed class LeavingTests : IDisposable
{
    private int quits;

    public LeavingTests() => Application.Quitting += Count;

    public void Dispose()
    {
        Application.Quitting -= Count;
        SetMinSecondsForReward(0);
    }

    [Fact]
    public void GivingUpIsExplainedConfirmedAndSentToServer()
    {
        var match = new PlayedMatch("battle/others");
        var server = new Listener();
        match.battle.host.server = server;
        match.driver.Key(Key.Escape);
        var tick = match.battle.tick;
        match.driver.Run(1);
        Assert.True(match.battle.tick > tick + 25); // the match isn't paused
        Assert.DoesNotContain("\"Home\"", match.driver.Dump());

        match.driver.Click("Give up");
        Assert.Contains("\"It counts as a defeat.\"", match.driver.Dump());
        match.driver.Click("Give up");
        match.driver.Run(0.5f);
        Assert.Equal(["OnPlayerSurrender_RPC"], server.commands);
        Assert.Equal(Battle.Results.DefeatStatus.Surrender, match.me.status.defeatStatus);
    }

    [Fact]
    public void GiveUpIsHiddenWhileHumanAllyPlays()
    {
        var match = new PlayedMatch("battle/allies");
        var partner = match.battle.players.players.Single(match.gameplay.IsAlly);
        Assert.True(CanGiveUp()); // the partner is a computer player
        partner.userInfo!.id = 1001;
        Assert.False(CanGiveUp());
        partner.Surrender();
        Assert.True(CanGiveUp());

        bool CanGiveUp()
        {
            WindowSystem.Show<PopupMenuScreen>(menu
                => menu.OnParametersPass(match.gameplay, PopupMenuScreen.Variant.InRealMatch, pauseBattle: false));
            match.driver.Settle();
            var isOffered = match.driver.Dump().Contains("\"Give up\"");
            match.driver.Key(Key.Escape);
            match.driver.Settle();
            return isOffered;
        }
    }

    /// <summary>Players who give up are rewarded at once, even if the others continue.</summary>
    [Theory]
    [InlineData("screens/menu-shared", 180, 1, "Menu|TooEarly")]
    [InlineData("screens/menu-shared", 1, 1, null)]
    [InlineData("screens/menu-shared", 1, 0, "Menu|NoAttack")]
    [InlineData("screens/menu-shared", 0, 0, null)]
    [InlineData("battle/others", 180, 1, "Menu|TooEarly")]
    public void GivingUpWarnsIfItBringsNoReward(string scene, int secondsForReward, int attacks, string? told)
    {
        var match = new PlayedMatch(scene);
        SetMinSecondsForReward(secondsForReward);
        match.driver.Run(2);
        match.me.stats.Set(PlayerStatistic.Key.AttackCount, attacks);
        if (!WindowSystem.IsOpen<PopupMenuScreen>()) match.driver.Key(Key.Escape);
        foreach (var way in new[] { "Give up", "Close the game" })
        {
            match.driver.Click(way);
            foreach (var reason in new[] { "Menu|TooEarly", "Menu|NoAttack" })
                Assert.Equal(reason == told, match.driver.Dump().Contains(Localization.Get(reason)));
            match.driver.Click("Cancel");
            match.driver.Settle();
        }
    }

    /// <summary>Without a connection it is unknown whether the others continue.</summary>
    [Fact]
    public void APlayerWithoutConnectionCanLeaveTheMatch()
    {
        var match = new PlayedMatch("battle/offline");
        match.driver.Key(Key.Escape);
        match.driver.Click("Give up");
        match.driver.Click("Give up");
        match.driver.Settle();
        Assert.False(WindowSystem.IsOpen<GameplayScreen>());
        Assert.Contains("If the others could play on, you have lost the battle.", match.driver.Dump());
    }

    /// <summary>In ranked battles nobody waits for a player who leaves. Friends keep the place free for a while.</summary>
    [Theory]
    [InlineData(BattleType.Rating, true, "It counts as a defeat.", 1)]
    [InlineData(BattleType.Custom, true, "your place stays free", 0)]
    [InlineData(BattleType.Custom, false, "it is over for everybody", 0)]
    public void ClosingGameDuringMatchExplainsConsequences(BattleType type, bool isAtFriends, string told, int defeats)
    {
        var match = new PlayedMatch("battle/others");
        if (isAtFriends) ChosenServer.address = new("http://castle:4670");
        match.battle.setup.matchingResult.matcher = (int)type;
        var server = new Listener();
        match.battle.host.server = server;
        match.driver.Key(Key.Escape);
        match.driver.Click("Close the game");
        Assert.Contains(told, match.driver.Dump());
        match.driver.Click("Close the game");
        match.driver.Run(0.5f);
        Assert.Equal((1, defeats), (quits, server.commands.Count));
        Assert.Equal(type == BattleType.Custom, WindowSystem.Find<GameplayScreen>()!.keepsPlace);
    }

    [Theory]
    [InlineData(MultiplayerSession.AbortReason.ServerGone, "outcome=None")]
    [InlineData(MultiplayerSession.AbortReason.Different, "outcome=Defeat")]
    public void AbortedMatchIsReportedAsDefeatOnlyIfItCounts(MultiplayerSession.AbortReason abortReason, string told)
    {
        using var log = new CapturedLog();
        var match = new PlayedMatch("battle/others");
        match.battle.session.QuitDisconnected(abortReason);
        match.driver.Run(0.5f);
        Assert.Contains(told, Assert.Single(log.texts, text => text.Contains("battle_end")));
    }

    [Fact]
    public void ClosingWindowDuringMatchAsksOnce()
    {
        var match = new PlayedMatch();
        Application.Close();
        match.driver.Click("Cancel");
        match.driver.Settle();
        Assert.Equal((0, Battle.Status.Started), (quits, match.battle.status));

        Application.Close();
        match.driver.Settle();
        Application.Close();
        Assert.Equal(1, quits);
    }

    private void Count() => quits++;

    private static void SetMinSecondsForReward(int seconds)
    {
        var player = SocialUtils.player;
        player.SetInfo(new() { userId = player.serverUserId, updateMask = (long)ProfileRequestMask.Regimes, spoilsAfterSeconds = seconds });
    }

    private sealed class Listener : IMatchServer
    {
        public readonly List<string> commands = [];

        void IMatchServer.SendCommand(NetworkPackage command) => commands.Add(command.methodName);
    }
}
