using Server.Tests;
using Stage.Input;
using Stage.Windows;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Menu;
using VL2.Online;

namespace Game.Tests.Starter;

/// <summary>The player returns to a server whose answers are broken, by mistake or on purpose.</summary>
public sealed class BadServerTests : ForeignServerTest
{
    public BadServerTests()
    {
        MatchConnectionManager.OpenConnection = () => new LocalConnection(castle.Accept, ConnectionClock.GetMonotonicTime);
        driver.stage.onError = _ => { }; // as in the game, which continues after errors
    }

    [Fact]
    public void BrokenAnswersAlwaysLetThePlayerPlayOrLeave()
    {
        Open();
        driver.WaitUntil(WindowSystem.IsOpen<MainScreen>);
        WinMuch();
        var hasPlayed = 0;
        for (var seed = 1; seed <= TestLength.Of(8); seed++)
        {
            var recordFuzzer = new RecordFuzzer(seed);
            castle.spoil = recordFuzzer.Spoil;
            GameManager.FullRestart();
            driver.Run(0.1f);
            WaitForMenuOrWayHome();
            if (WindowSystem.IsOpen<MainScreen>())
            {
                LookAround();
                hasPlayed++;
            }
            Assert.True(driver.Dump().Contains(WayHome) || driver.Dump().Contains("Where you play"),
                $"{seed}: {string.Join('\n', recordFuzzer.done)}\n{driver.Dump()}");
        }
        Assert.True(hasPlayed > TestLength.Of(8) / 2);
    }

    /// <summary>Opens every page of the menu, and then the settings, where the server can be changed.</summary>
    private void LookAround()
    {
        driver.Run(1);
        foreach (var page in MenuPage.all.Append(MenuPage.all[0]))
        {
            CloseAllElse();
            driver.Key(Key.Digit1 + page.tabIndex);
            driver.Run(0.5f);
        }
        CloseAllElse();
        driver.Click("icon/gear");
        driver.Run(0.5f);
    }

    /// <summary>Closes windows above the menu, such as news.</summary>
    private void CloseAllElse()
    {
        for (var tries = 0; WindowSystem.Current is not MainScreen && tries < 20; tries++)
        {
            driver.Key(tries % 2 == 0 ? Key.Escape : Key.Enter);
            driver.Run(0.5f);
        }
    }
}
