using Game.Tests.Accounts;
using Server.Economy;
using Server.Tests;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Menu;
using VL2.Online;
using VL2.Starter;

namespace Game.Tests.Starter;

/// <summary>Somebody who has won much there comes back to a server that breaks its answers, by mistake or in bad faith.</summary>
public sealed class BadServerTests : StartTest
{
    private const string WayHome = "Play at my place";

    private readonly Pictures pictures = GameContent.Load();
    private readonly OwnGameServer castle = new();

    public BadServerTests()
    {
        LineManager.OpenLine = () => new LinePair(castle.Accept, TcpConnector.GetCurrentMilliseconds);
        HttpSender.Use(castle);
        ChosenServer.address = new("http://castle");
        driver.stage.onError = _ => { }; // as in the game, which goes on
    }

    public override void Dispose()
    {
        LineManager.OpenLine = () => new TcpConnector();
        base.Dispose();
        castle.Dispose();
    }

    [Fact]
    public void WhoeverComesThereCanPlayOrGetHome()
    {
        driver.stage.root.Add(new SplashLoader(server, () => WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))));
        driver.WaitUntil(WindowSystem.IsOpen<MainScreen>);
        WinMuch();
        var hasPlayed = 0;
        for (var seed = 1; seed <= TestLength.Of(8); seed++)
        {
            var spoiler = new Spoiler(seed);
            castle.spoil = spoiler.Spoil;
            GameManager.FullRestart();
            driver.Run(0.1f);
            WaitForMenuOrWayHome();
            if (driver.Dump().Contains("on its way to castle")) // there were many starts in a short time
            {
                driver.Click("Try again");
                WaitForMenuOrWayHome();
            }
            if (WindowSystem.IsOpen<MainScreen>())
            {
                LookAround();
                hasPlayed++;
            }
            Assert.True(driver.Dump().Contains(WayHome) || driver.Dump().Contains("Where you play"),
                $"{seed}: {string.Join('\n', spoiler.done)}\n{driver.Dump()}");
        }
        Assert.True(hasPlayed > TestLength.Of(8) / 2);
    }

    private void WaitForMenuOrWayHome() => driver.WaitUntil(() => WindowSystem.IsOpen<MainScreen>() || driver.Dump().Contains(WayHome));

    /// <summary>Every page of the menu, and then the settings, where one can go elsewhere.</summary>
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

    /// <summary>News can lie over the menu.</summary>
    private void CloseAllElse()
    {
        for (var tries = 0; WindowSystem.Current is not MainScreen && tries < 20; tries++)
        {
            driver.Key(tries % 2 == 0 ? Key.Escape : Key.Enter);
            driver.Run(0.5f);
        }
    }

    private void WinMuch()
    {
        castle.Change(profile.serverUserId, person =>
        {
            person.experience = 50_000;
            foreach (var hero in DatabaseManager.GetFiltered<HeroInfo>(hero => hero.clientId > 0 && person.FindHero(hero.clientId) == null))
                person.heroes.Add(new() { clientId = hero.clientId, level = 5, eloRating = 500 });
            person.chests = [ChestKind.Trunk, ChestKind.Trunk];
        });
        castle.Befriend(profile.serverUserId);
        foreach (var feature in castle.economy.start.features) (feature.needs, feature.matches) = (null, 0);
    }
}
