using Game.Tests.Online;
using KX;
using Server.Economy;
using Server.People;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;
using VL2.User;
using Key = Stage.Input.Key;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace Game.Tests.Menu;

/// <summary>Tests for the main menu of a player who knows most of it. <see cref="NewcomerMenuTests"/> are about the others.</summary>
public class MainScreenTests : NewcomerTest
{
    private readonly MainScreen screen;

    public MainScreenTests()
    {
        OpenFromStart(FeatureId.Quests, FeatureId.Season, FeatureId.HeroLeagues, FeatureId.PlayerLevel, FeatureId.Knowledge);
        screen = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
    }

    [Fact]
    public void NumberKeysAndShoulderButtonsSwitchPages()
    {
        driver.Key(Key.Digit2);
        Assert.Equal(MenuPage.all[1].tabIndex, screen.menu.selectedIndex);
        var page = screen.menu.page;
        driver.Key(Key.Escape);
        driver.Run();
        Assert.Equal(HomeScreen.Play, screen.menu.selectedIndex);
        driver.PressPad(PadButton.RightShoulder);
        Assert.Same(page, screen.menu.page); // in the state in which it was left
        driver.PressPad(PadButton.LeftShoulder);
        Assert.Equal(HomeScreen.Play, screen.menu.selectedIndex);
    }

    [Fact]
    public void NameOfForeignServerIsShown()
    {
        screen.HideAtOnce();
        ChosenServer.address = new("http://castle");
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Find("at castle");
    }

    [Fact]
    public void TheMenuButtonOfAGamepadOpensTheSettings()
    {
        driver.PressPad(PadButton.Start);
        driver.Run(1);
        Assert.IsType<SettingsScreen>(WindowSystem.Current);
    }

    [Fact]
    public void ClickOnHeroOpensHeroPage()
    {
        driver.ClickAt(screen.FindAllInChildren<HeroViewComponent>().First().placeOnStage.center);
        driver.Run(1);
        Assert.IsType<HeroMainScreen>(WindowSystem.Current);
    }

    [Fact]
    public void PageTabsStayInPlaceWhileScrolling()
    {
        driver.stage.Resize(driver.pixels, 1.6f);
        screen.menu.Select(HomeScreen.Quests);
        driver.Run(1);
        var page = screen.menu.page!;
        var (way, top) = (driver.Find("Home").placeOnStage, page.placeOnStage.y);
        driver.Move(driver.stage.root.size / 2);
        driver.Send(new(InputKind.Wheel) { position = new(0, -3) });
        driver.Run(1);
        Assert.True(page.placeOnStage.y < top);
        Assert.Equal(way, driver.Find("Home").placeOnStage);
    }

    /// <summary>Players who need large texts must not have to guess that there is more below.</summary>
    [Theory]
    [InlineData(960, 540)]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    public void AllPageTabsAreVisibleWithLargestTexts(int width, int height)
    {
        driver.Resize(width, height, 1.6f);
        driver.Settle();
        var handles = screen.FindAllInChildren<ButtonComponent>()
            .Where(button => button.GetType().Name == "MenuTabComponent" && button.active).ToArray();
        Assert.NotEmpty(handles);
        Assert.All(handles, handle =>
        {
            Assert.InRange(handle.placeOnStage.yMax, 0, WindowSystem.screen.height);
            Assert.InRange(handle.label.size.y, Theme.StyleOf(TextRole.Badge).size, 100); // the pictures shrink first
        });
    }

    [Fact]
    public void TurningThePageNeverLosesTheSelection()
    {
        driver.PressPad(PadButton.Up);
        foreach (var button in new[] { PadButton.RightShoulder, PadButton.RightShoulder, PadButton.East })
        {
            driver.PressPad(button);
            driver.Settle();
            Assert.True(WindowInput.Selected?.isActiveInTree);
        }
    }

    /// <summary>A finger that rests on a chest doesn't open it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ChestShowsPossibleContentsOnHoverOrLongTouch(bool byFinger)
    {
        server.Change(player.serverUserId, person => person.chests = [ChestKind.Trunk]);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var chest = driver.Find("Open\u00a0it").placeOnStage.center;
        if (byFinger) driver.Touch(chest);
        else driver.Move(chest);
        driver.Run(1);
        Assert.Contains("New card:", driver.Dump());
        if (byFinger) driver.Lift(chest);
        else driver.Move(new(0, 0));
        driver.Run(1);
        Assert.DoesNotContain("New card:", driver.Dump());
        Assert.Same(screen, WindowSystem.Current);
    }

    /// <summary>There are other buttons above "Play", but none to its right.</summary>
    [Fact]
    public void TheArrowKeyToTheRightOfPlaySelectsNothing()
    {
        driver.PressPad(PadButton.Down); // the first press only shows the selection
        driver.PressPad(PadButton.Right);
        Assert.IsType<MpRatingBattleButtonComponent>(WindowInput.Selected);
    }

    /// <summary>Only what this hero has won since the player's last visit flies to the counter.</summary>
    [Theory]
    [InlineData(int.MaxValue, 5)]
    [InlineData(1, 1)]
    public void PlayButtonShowsDailyRewardAndAnimatesWonRewards(int gemsEvery, int each)
    {
        OpenFromStart(); // also the market, for gems
        server.economy.matches.daily.gemsEvery = gemsEvery;
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Contains($"\"+{each}\"", driver.Dump());
        var box = WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.None, "Common|Ok"))!;
        server.Change(player.serverUserId, person => person.heroes[0].victoriesToday = 2);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.False(WindowSystem.IsOpen<ResourcesEffectScreen>());
        box.Hide();
        driver.Run(0.5f);
        Assert.True(WindowSystem.IsOpen<ResourcesEffectScreen>());
    }

    [Fact]
    public void PlayButtonShowsRatingChangeOfLeader()
    {
        server.Change(player.serverUserId, person =>
        {
            person.heroes[0].eloRating = 300;
            person.heroes.Add(new() { clientId = 2, level = 1 });
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Contains("+12 / −12", driver.Dump());
        HeroesManager.instance.chosen = HeroesManager.GetInfo(2)!;
        driver.Run();
        Assert.Contains("+12 / 0", driver.Dump());
    }

    /// <summary>The leader's page opens by their name, or by their portrait, which is already selected.</summary>
    [Theory]
    [InlineData("Marshal")]
    [InlineData("hero/marshal")]
    public void TheSelectedHerosPageOpensWithOnePress(string pressed)
    {
        driver.Click(pressed);
        driver.Settle();
        Assert.IsType<HeroMainScreen>(WindowSystem.Current);
        Assert.Contains("selector \"Marshal\"", driver.Dump());
    }

    /// <summary>Without any server all heroes seem to be unlocked, but none of them has joined.</summary>
    [Fact]
    public void WithoutAnyServerNoNextHeroIsAnnounced()
    {
        OfflineManager.SetOfflineMode(true);
        ServerTables.instance.heroes.data = new() { heroes = [new() { clientId = 3, unlocked = true }] };
        player.RaiseCallback(CallbackEventType.HeroesChanged);
        driver.Run();
        Assert.Equal(0, screen.Get<NextHeroComponent>()!.alpha);
        driver.Click("hero/tinker");
        driver.Run();
        Assert.IsType<NoInternetScreen>(WindowSystem.Current);
    }

    /// <summary>The experience arrives while a match covers the menu.</summary>
    [Fact]
    public void NextHeroProgressMovesWhenMenuIsVisibleAgain()
    {
        var progress = screen.Get<NextHeroComponent>()!.FindAllInChildren<ProgressComponent>().Single();
        var above = WindowSystem.Show<SettingsScreen>()!;
        driver.Settle();
        player.SetInfo(new() { userId = player.serverUserId, name = player.userName, exp = 100 });
        driver.Run(2);
        Assert.Equal(0, progress.value);
        above.Hide();
        driver.Run(0.4f);
        Assert.InRange(progress.value, 0.05f, 0.49f);
        driver.Run(1);
        Assert.Equal(0.5f, progress.value);
    }

    [Theory]
    [InlineData(1, false)] // already selected
    [InlineData(2, true)]
    [InlineData(3, false)] // not open yet
    public void CoinMarksOtherOpenMatchTypeWithDailyBonus(int ofTheDay, bool isShown)
    {
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.Duels] = new() { games = 1 });
        player.Refresh(ProfileRequestMask.Full); // whoever has met others can choose between types of matches
        driver.Run(1);
        SelectedMode.Save(new(1));
        player.SetInfo(new()
        {
            userId = player.serverUserId,
            name = player.userName,
            updateMask = (long)ProfileRequestMask.Regimes,
            regimes = new()
            {
                group2 = [.. Enumerable.Range(1, 3)
                .Select(kind => new BattleModeItemTO { clientId = kind, isActive = true, dailyMode = kind == ofTheDay })]
            },
        });
        driver.Run();
        var images = screen.Get<MpRatingButtonsComponent>()!.FindAllInChildren<ImageComponent>();
        Assert.Equal(isShown,
            images.Any(image => image.isActiveInTree && image.picture == "icon/coin"
                && image.FindInParents<MpRatingBattleButtonComponent>() == null));
    }

    /// <summary>Some types of match open later, and another version of the game may have different ones.</summary>
    [Theory]
    [InlineData("""{"clientId":2,"subClientId":0,"dailyMode":true,"openTargetWindow":false}""", 2)]
    [InlineData("""{"clientId":3}""", 1)]
    [InlineData("""{"clientId":99}""", 1)]
    [InlineData("", 1)]
    [InlineData("{", 1)]
    public void TheLastKindOfMatchIsRememberedWhileItCanBePlayed(string stored, int expected)
    {
        PlayerPrefs.SetString("LocalProfile.Temp.Main.SelectedMode", stored);
        Assert.Equal(expected, SelectedMode.Read().clientId);
        SelectedMode.Save(new(2, openTargetWindow: true));
        Assert.Equal(new BattleTypeSelection(2), SelectedMode.Read());
    }
}
