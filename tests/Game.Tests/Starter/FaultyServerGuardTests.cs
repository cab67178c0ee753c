using Game.Tests.Accounts;
using Stage.Input;
using Stage.Windows;
using VL2.Gallery;
using VL2.Managers;
using VL2.Menu;
using VL2.Online;
using VL2.Starter;
using VL2.UI.Popups;

namespace Game.Tests.Starter;

/// <summary>Players on somebody else's server must be able to return home, whatever is wrong there.</summary>
public sealed class FaultyServerGuardTests : StartTest
{
    private readonly InProcessServer castle = new();

    public FaultyServerGuardTests()
    {
        HttpSender.Use(castle);
        ChosenServer.address = new("http://castle");
    }

    public override void Dispose()
    {
        base.Dispose();
        castle.Dispose();
    }

    [Fact]
    public void FailedLoadingOffersHomeServer()
    {
        SplashLoaderTests.Fragile.isBroken = true;
        SplashLoaderTests.Fragile.Register(false);
        Start();
        driver.WaitUntil(WindowSystem.IsOpen<ConfirmationPopupScreen>);
        SplashLoaderTests.Fragile.isBroken = false;
        GoHome(() => driver.Click("To my place"));
    }

    [Theory]
    [InlineData("mouse")]
    [InlineData("keys")]
    [InlineData("gamepad")]
    public void UnresponsiveServerCanBeLeftAfterFiveSeconds(string device)
    {
        castle.silence = new TaskCompletionSource().Task;
        Start();
        Assert.DoesNotContain("To my place", driver.Dump());
        driver.Run(5);
        GoHome(() =>
        {
            if (device == "mouse") driver.Click("To my place");
            else if (device == "keys") Array.ForEach([Key.Down, Key.Enter], driver.Key);
            else Array.ForEach([PadButton.Down, PadButton.South], button => driver.PressPad(button));
        });
    }

    /// <summary>The game froze on a server, and was killed. Data that it has already got from that server may be the reason.</summary>
    [Fact]
    public void AfterAFreezeTheNextStartAsksBeforeConnecting()
    {
        Start();
        driver.Run(1);
        GameReset.Kill();
        castle.received.Clear();

        Start();
        driver.Run(1);
        Assert.Contains("as far as the menu at castle", driver.Dump());
        Assert.Empty(castle.received);
        driver.Click("Try again");
        WaitForMenu();
        LookAtMenu(6);
        Restart();
        Assert.Equal("castle", ChosenServer.address?.Authority);
    }

    /// <summary>If a window keeps coming back, or the game waits for ever, the player can only close the program.</summary>
    [Theory]
    [InlineData("nothing", false)]
    [InlineData("window", true)]
    [InlineData("loader", true)]
    public void StartThatNeverReachedMenuOffersHomeServer(string cover, bool isAsked)
    {
        Start();
        WaitForMenu();
        if (cover == "loader") Loader.Show();
        LookAtMenu(4, isCovered: cover == "window");
        LookAtMenu(4, isCovered: cover == "window");
        EntryPoint.Term();
        GameReset.Kill();

        Start();
        driver.Run(1);
        Assert.Equal(isAsked, driver.Dump().Contains("as far as the menu at castle"));
    }

    /// <summary>Players who only look at the menu for a moment, or continue from there at once, have reached it.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(6, true)]
    public void StartThatReachedMenuDoesntOfferHomeServer(float seconds, bool isInSettings)
    {
        Start();
        WaitForMenu();
        LookAtMenu(1);
        if (isInSettings) driver.Click("icon/gear");
        driver.Run(seconds);
        if (!isInSettings) EntryPoint.Term(); // otherwise simulates a power failure
        GameReset.Kill();

        Start();
        driver.Run(1);
        Assert.DoesNotContain("as far as the menu at castle", driver.Dump());
    }

    /// <summary>Friends' servers are often switched off. Players who close the game then will try again another day.</summary>
    [Fact]
    public void ClosingWhileConnectingDoesntOfferHomeServer()
    {
        castle.silence = new TaskCompletionSource().Task;
        Start();
        driver.Run(3);
        EntryPoint.Term();
        GameReset.Kill();

        castle.silence = Task.CompletedTask;
        Start();
        driver.WaitUntil(() => WindowSystem.IsOpen<FirstScreen>() || WindowSystem.IsOpen<ConfirmationPopupScreen>());
        Assert.True(WindowSystem.IsOpen<FirstScreen>());
    }

    /// <summary>A server can repeatedly reject a sign-in that it has accepted a moment before.</summary>
    [Fact]
    public void RepeatedRestartsByServerOfferHomeServer()
    {
        Start();
        WaitForMenu();
        Restart();
        LookAtMenu(31); // enough time to leave
        foreach (var name in (string[])["inn", "castle", "inn", "castle", "inn", "castle"]) // players can change servers as often as they like
        {
            ChosenServer.address = new($"http://{name}");
            Restart();
        }
        Array.ForEach([2, 3, 4, 5], _ => Restart());
        GameManager.FullRestart();
        driver.WaitUntil(WindowSystem.IsOpen<ConfirmationPopupScreen>);
        Assert.Contains("starts over and over again", driver.Dump());
        GoHome(() => driver.Click("To my place"));
    }

    private void LookAtMenu(float seconds, bool isCovered = false)
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(GameContent.pictures));
        if (isCovered) WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, "Common|Ok"));
        driver.Run(seconds);
    }

    private void GoHome(Action onPress)
    {
        HttpSender.Use(server);
        onPress();
        WaitForMenu();
        Assert.Null(ChosenServer.address);
    }
}
