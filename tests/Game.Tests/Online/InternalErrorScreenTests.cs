using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Online.InternalErrorScreen;

namespace Game.Tests.Online;

public class InternalErrorScreenTests
{
    private readonly Driver driver = new();
    private int? way;

    [Theory]
    [InlineData("Try again", Choice.TryAgain)]
    [InlineData("Play offline", Choice.PlayOn)]
    [InlineData("Quit", Choice.Quit)]
    public void FailedStartOffersRetryOfflineAndQuit(string button, Choice expected)
    {
        Show(new() { code = ErrorCode.TIMEOUT }, onStart: true);
        driver.Key(Key.Escape);
        Assert.True(WindowSystem.IsOpen<InternalErrorScreen>()); // there is no page to return to
        driver.Click(button);
        driver.Settle();
        Assert.Equal((int)expected, way);
        Assert.False(WindowSystem.IsOpen<InternalErrorScreen>());
    }

    /// <summary>On the first visit to a server there is no stored data with which the player could continue offline.</summary>
    [Fact]
    public void AFailedFirstVisitNamesTheServer()
    {
        ChosenServer.address = new("http://castle:4671");
        Show(new() { code = ErrorCode.TRANSPORT_ERROR }, onStart: true);
        ChosenServer.address = null;
        Assert.Contains("There is no answer at castle:4671", driver.Dump());
        Assert.DoesNotContain("Play offline", driver.Dump());
    }

    /// <summary>When a player is banned, there is nothing to repair and no report to send.</summary>
    [Fact]
    public void ABannedPlayerIsToldSo()
    {
        Show(new() { code = ErrorCode.BANNED, obj = "insults others" }, onStart: true);
        Assert.Contains("The gate is closed to you", driver.Dump());
        Assert.Contains("insults others", driver.Dump());
        Assert.DoesNotContain("Copy the report", driver.Dump());
    }

    [Theory]
    [InlineData("""{"maintenanceTime":2,"maintenanceMessage":"Back for tea"}""", "Back for tea", true)]
    [InlineData("""{"maintenanceTime":0,"maintenanceMessageKey":"Common|Cancel"}""", "Cancel", false)]
    [InlineData("""{"maintenanceTime":4611686018427387904,"maintenanceMessage":"Never mind"}""", "Never mind", false)]
    [InlineData("nonsense", "A broom, a bucket, a little patience: it will soon be back.", false)]
    public void MaintenanceIsExplainedAndRetriedAfterAnnouncedTime(string details, string text, bool endsByItself)
    {
        Show(new() { code = ErrorCode.MAINTENANCE, obj = details }, onStart: true);
        Assert.Contains(text, driver.Dump());
        Assert.Contains("Quit", driver.Dump());
        driver.Run(3);
        Assert.Equal(endsByItself ? (int)Choice.TryAgain : null, way);
    }

    /// <summary>A server can fail so often that the player doesn't get as far as the settings.</summary>
    [Theory]
    [InlineData(null, false)]
    [InlineData("http://castle", true)]
    public void ErrorsOfAnotherServerOfferTheWayHome(string? server, bool isOffered)
    {
        ChosenServer.address = server == null ? null : new(server);
        Show(new() { code = ErrorCode.INTERNAL_ERROR }, onStart: false);
        Assert.Equal(isOffered, driver.Dump().Contains("To my place"));
    }

    [Fact]
    public void LongServerMessageKeepsReturnHomeButtonVisible()
    {
        ChosenServer.address = new("http://castle");
        var details = JSON.Serialize(new MaintenanceData { maintenanceMessage = string.Concat(Enumerable.Repeat("W\n", 4000)) });
        Show(new() { code = ErrorCode.MAINTENANCE, obj = details }, onStart: true);
        Assert.InRange(driver.Find("To my place").placeOnStage.yMax, 0, WindowSystem.screen.height);
    }

    [Fact]
    public void ErrorReportCanBeCopied()
    {
        Show(new() { code = ErrorCode.INTERNAL_ERROR, text = "out of ink" }, onStart: false);
        driver.Click("Copy the report");
        Assert.Contains("INTERNAL_ERROR", Clipboard.text);
        Assert.Contains("out of ink", Clipboard.text);
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<InternalErrorScreen>());
    }

    private void Show(Error error, bool onStart)
    {
        WindowSystem.Show<InternalErrorScreen>(screen => screen.OnParametersPass(error, onStart), chosen => way = chosen);
        driver.Settle();
    }
}
