using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Accounts;
using VL2.Managers;
using VL2.Menu;
using VL2.Online;
using VL2.Starter;

namespace Game.Tests.Accounts;

public sealed class ConsentTests : StartTest
{
    [Theory]
    [InlineData(false, null)]
    [InlineData(true, null)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void StatisticsAreSentOnlyWithConsent(bool isAsked, bool? answer)
    {
        server.wantsStatistics = isAsked;
        Start();
        WaitForMenu();
        driver.Run(1);
        Log.Error("Something has gone wrong", new InvalidDataException());
        if (answer is { } given) ConsentManager.instance.isGiven = given;
        Fight();
        if (answer == true) driver.WaitUntil(() => Upload("device_performance") && Upload("01_application_open") && Upload("bug_report")); // async
        else Assert.False(WaitAMoment("device_performance") || Upload("player\"") || Upload("01_application_open"));

        ConsentManager.instance.isGiven = false;
        AnalyticsManager.SendEvent("after_the_end");
        Log.Error("And something else", new EndOfStreamException());
        Assert.False(WaitAMoment("after_the_end"));

        ConsentManager.instance.isGiven = true; // only what follows may be sent
        Assert.False(WaitAMoment(nameof(EndOfStreamException)));
    }

    /// <summary>The consent question now covers more than before, so it is asked again.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void AnOlderConsentIsAskedForAgain(int answer, bool isAsked)
    {
        server.wantsStatistics = true;
        Start();
        WaitForMenu();
        PlayerPrefs.SetInt($"LocalUser.GDPR.v2.{new Uri(UsersManager.context.statHost!).Authority}", answer);
        GameManager.FullRestart();
        WaitForMenu();
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(GameContent.pictures));
        driver.Run(2);
        Assert.Equal((isAsked, false), (WindowSystem.IsOpen<GDPRScreen>(), ConsentManager.instance.isGiven));
    }

    [Fact]
    public void PlayerSignedInWithPasswordCanSendStatistics()
    {
        server.wantsStatistics = true;
        EnterCastle();
        ConsentManager.instance.isGiven = true;
        driver.WaitUntil(() => Upload("session_start"));
    }

    /// <summary>A second start event would be counted as another session.</summary>
    [Fact]
    public void AReconnectIsNotReportedAsAnotherSession()
    {
        server.wantsStatistics = true;
        Start();
        WaitForMenu();
        ConsentManager.instance.isGiven = true;
        using var log = new CapturedLog();
        server.isGone = true;
        NetworkManager.GetMinesData();
        driver.WaitUntil(OfflineManager.IsOfflineMode);
        server.isGone = false;
        driver.WaitUntil(() => !OfflineManager.IsOfflineMode());
        Assert.DoesNotContain(log.texts, text => text.Contains("session_start"));
        AnalyticsManager.SendEvent("still_there");
        driver.WaitUntil(() => Upload("still_there"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LastAnalyticsEventIsSentBeforeQuitOrRestart(bool isEnd)
    {
        server.wantsStatistics = true;
        Start();
        WaitForMenu();
        ConsentManager.instance.isGiven = true;
        using var log = new CapturedLog();
        AnalyticsManager.SendEvent("last_word");
        if (isEnd) EntryPoint.Term();
        else GameManager.FullRestart();
        if (!isEnd) WaitForMenu();
        Assert.Contains(server.received, text => text.Contains("last_word"));
        Assert.DoesNotContain(log.texts, text => text.Contains("Auto-Registered"));
    }

    /// <summary>Fights a battle, after which the game sends its performance statistics.</summary>
    private static void Fight()
    {
        AnalyticsManager.instance.isInBattle = true;
        AnalyticsManager.instance.isInBattle = false;
    }

    /// <summary>Gives the background threads time to write and send files.</summary>
    private bool WaitAMoment(string name)
    {
        for (var i = 0; i < 5 && !Upload(name); i++) Thread.Sleep(20);
        return Upload(name);
    }

    /// <returns>Whether the game has uploaded such an event, in any format.</returns>
    private bool Upload(string name)
    {
        AnalyticsManager.instance.UpdateTick(60);
        return server.received.Any(text => text.Contains(name));
    }
}
