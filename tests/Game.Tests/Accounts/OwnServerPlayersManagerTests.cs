using Game.Tests.Online;
using KX.Engine;
using Stage.Windows;
using VL2.Accounts;
using VL2.Menu;
using VL2.Notifications;
using VL2.Online;
using VL2.ServerApi;
using VL2.UI;

namespace Game.Tests.Accounts;

/// <summary>Tests for guests, friends who play on this machine.</summary>
public sealed class OwnServerPlayersManagerTests : NewcomerTest
{
    private int closings;

    public OwnServerPlayersManagerTests()
    {
        ChosenServer.own = server;
        Application.Quitting += Count;
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
    }

    public override void Dispose()
    {
        Application.Quitting -= Count;
        base.Dispose();
    }

    [Theory]
    [InlineData("Let them play", 0)]
    [InlineData("Close anyway", 1)]
    public void ClosingGameAsksWhileGuestsAreInBattle(string answer, int expected)
    {
        Come(new OnlinePlayer(1002, "Maren", isFighting: true));
        driver.Settle();
        Application.Close();
        driver.Settle();
        Assert.Contains("Maren (in a battle)", driver.Dump());
        driver.Click(answer);
        driver.Settle();
        Assert.Equal(expected, closings);
    }

    /// <summary>A battle that the player fights has a question of its own.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void ClosingGameAsksDuringReplayButNotDuringOwnBattle(bool isPlayed, int expected)
    {
        Come(new OnlinePlayer(1002, "Maren", isFighting: true));
        WindowSystem.Show<Match>(match => match.isFought = isPlayed);
        Application.Close();
        Assert.Equal(expected, closings);
    }

    [Fact]
    public void ClosingGameAsksOnlyOnce()
    {
        Come(new OnlinePlayer(1002, "Maren", isFighting: true));
        driver.Settle();
        driver.Click("icon/close");
        driver.Click("Close anyway");
        driver.Settle();
        Assert.Equal(1, closings);
    }

    /// <summary>A person who is present but not fighting is another copy of the game on this machine, which keeps running.</summary>
    [Fact]
    public void ClosingGameDoesntAskIfGuestsAreOnlyConnected()
    {
        Come(new OnlinePlayer(1002, "Maren", isFighting: false));
        Application.Close();
        Assert.Equal(1, closings);
    }

    /// <summary>Friends have saved the address of the last session.</summary>
    [Theory]
    [InlineData(true, null, true)]
    [InlineData(false, null, false)]
    [InlineData(true, "http://castle:4670", false)]
    public void TheHostIsToldWhenFriendsNeedANewAddress(bool isOpen, string? elsewhere, bool expected)
    {
        (server.isOpen, server.usesOtherPort) = (isOpen, true);
        if (elsewhere != null) ChosenServer.address = new(elsewhere);
        Come();
        driver.Run(1);
        NotificationsManager.instance.UpdateTick(0);
        driver.Run(1);
        Assert.Equal(expected, driver.Dump().Contains("your friends write"));
    }

    private void Come(params OnlinePlayer[] people)
    {
        server.guests = people;
        for (var i = 0; i < 2; i++) OwnServerPlayersManager.instance.UpdateTick(0);
    }

    private void Count() => closings++;

    private sealed class Match : MatchScreen
    {
        public bool isFought;

        public override bool isRunning => true;
        public override bool isPlayed => isFought;

        protected override void BuildLayout(UiBuilder ui) => ui.Page(default);
    }
}
