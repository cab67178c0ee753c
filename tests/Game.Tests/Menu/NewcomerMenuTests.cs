using System.Text.RegularExpressions;
using Game.Tests.Online;
using Server.People;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2;
using VL2.Campaign;
using VL2.Features;
using VL2.Heroes;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Tutorials;
using VL2.UI;
using VL2.User;
using Key = Stage.Input.Key;

namespace Game.Tests.Menu;

/// <summary>Tests for what the main menu shows to new players, and when the rest appears.</summary>
public sealed class NewcomerMenuTests : NewcomerTest
{
    private readonly MainScreen screen;

    public NewcomerMenuTests()
    {
        FirstStartManager.instance.Initialize(null);
        screen = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        driver.Settle();
    }

    /// <summary>The first evening is for battles, heroes and cards. After that, the menu grows little by little, and nothing disappears.</summary>
    [Fact]
    public void TheMenuGrowsWithTheNumberOfBattles()
    {
        FeaturesManager.instance.InitializeAfterAuth(null);
        string[] known = [];
        foreach (var (battles, expected) in new (int, string[])[]
        {
            (1, ["Marshal", "Goose Green", "Free play", "Play", "icon/portrait", "icon/gear", "icon/close"]),
            (12, ["deck"]),
            (13, ["Home", "Quests", "hero/marshal", "hero/icewright"]),
            (14, ["Kind of battle", "icon/allies"]),
            (15, ["A traveller", "hero/tinker"]),
            (17, ["Knowledge", "icon/book"]),
            (20, ["Market"]),
        })
        {
            Fight(battles);
            var shown = FindButtons();
            Assert.Equal((battles, string.Join(", ", expected.Order())), (battles, string.Join(", ", shown.Except(known).Order())));
            Assert.Empty(known.Except(shown));
            known = shown;
        }
    }

    /// <summary>Other players find the leader's page and cards beside the figure there, since their portraits leave no room below.</summary>
    [Fact]
    public void SmallWindowShowsBeginnersNoExtraButtons()
    {
        Fight(1);
        var usual = FindButtons();
        driver.Resize(960, 540, 1.6f);
        driver.Settle();
        Assert.Empty(FindButtons().Except(usual));
    }

    /// <summary>Friends at school or in a family want to play together in the first minute, and on equal terms.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void MultiplayerButtonsAppearAtOnceOnSharedServers(bool isGuest)
    {
        if (isGuest) ChosenServer.address = new(InProcessServer.Address);
        else (ChosenServer.own, server.isOpen) = (server, true);
        Fight(1);
        Assert.Empty(new[] { "Kind of battle", "icon/allies", "Knowledge", "icon/book", "A traveller" }.Except(FindButtons()));
        driver.Click("Knowledge");
        driver.Settle();
        Assert.Contains("counter icon/rune", driver.Dump());
        driver.Click("Home");
        driver.Click("icon/allies");
        driver.Settle();
        Assert.IsType<RoomsScreen>(WindowSystem.Current);
    }

    /// <summary>
    /// The server keeps runes and the rewards for levels until then, so the menu must not offer them. The library and the player's own page, on which
    /// they choose their name, don't have to wait.
    /// </summary>
    [Fact]
    public void OwnersOfOtherServersDecideWhenLevelsAndKnowledgeAppear()
    {
        ChosenServer.address = new(InProcessServer.Address);
        foreach (var feature in new[] { FeatureId.PlayerLevel, FeatureId.Knowledge })
            (server.economy.start.Find(feature)!.matches, server.economy.start.Find(feature)!.earlier) = (5, null);
        string[] later = ["Knowledge", "hero/tinker"];
        Fight(4);
        Assert.Empty(later.Intersect(FindButtons()));
        Assert.Empty(new[] { "A traveller", "icon/book" }.Except(FindButtons()));
        Fight(5);
        Assert.Empty(later.Except(FindButtons()));
    }

    [Fact]
    public void GamepadHintForPagesAppearsOnceThereAreSeveral()
    {
        foreach (var (battles, areSeveral) in new[] { (12, false), (13, true) })
        {
            Fight(battles);
            driver.PressPad(PadButton.LeftShoulder);
            driver.Run(1);
            Assert.Equal(areSeveral, driver.Dump().Contains("Turn the page"));
        }
    }

    /// <summary>Otherwise players would stay on a page without a button that leads home.</summary>
    [Fact]
    public void OpeningOrClosingOwnServerUpdatesMenuAtOnce()
    {
        (ChosenServer.own, server.isOpen) = (server, false);
        Fight(1);
        SetOpen(true);
        Assert.Empty(new[] { "Knowledge", "A traveller", "icon/book" }.Except(FindButtons()));
        driver.Click("Knowledge");
        SetOpen(false);
        Assert.Equal(HomeScreen.Play, screen.menu.selectedIndex);

        void SetOpen(bool isOpen)
        {
            var friends = WindowSystem.Show<SettingsScreen>()!;
            driver.Settle();
            server.isOpen = isOpen;
            friends.Hide();
            driver.Settle();
        }
    }

    [Theory]
    [InlineData(1, "A traveller", "Knowledge", "With friends", "hero/icewright", "icon/book")]
    [InlineData(5, "A traveller", "Knowledge", "icon/allies", "hero/icewright", "icon/book", "icon/letter", "Quests", "Season", "Market")]
    public void PlayersOfEarlierVersionsKeepAllMenuButtons(int battles, params string[] expected)
    {
        server.Change(player.serverUserId, person => person.featureSchedule = 0);
        Fight(battles);
        Assert.Empty(expected.Except(FindButtons()));
    }

    [Fact]
    public void NextHeroAppearsWithPlayerLevelAndAllHeroesWithSeason()
    {
        var joined = HeroesManager.GetItems().Count(HeroesManager.HasJoined);
        foreach (var (opened, count) in new[]
        {
            (FeatureId.Quests, joined), (FeatureId.PlayerLevel, joined + 1), (FeatureId.Season, HeroSortOrder.GetAll().Length),
        })
        {
            Fight(CountBattlesUntil(opened));
            Assert.Equal(count,
                screen.Get<LeaderChoiceComponent>()!.FindAllInChildren<HeroPortraitComponent>().Count(portrait => portrait.isActiveInTree));
        }
    }

    /// <summary>The market is the last of four places with rewards.</summary>
    [Fact]
    public void NewPlayersSeeNoMoreThanThreeNumbersAtOnce()
    {
        Fight(CountBattlesUntil(FeatureId.Season));
        driver.Run(1);
        ButtonComponent[] places = [screen.menu.FindTab(FeatureId.Quests)!, screen.menu.FindTab(FeatureId.Season)!,
            .. screen.FindAllInChildren<CampaignButtonComponent>(), screen.menu.FindTab(FeatureId.Shop)!];
        foreach (var place in places) place.SetCount(2);
        driver.Run();
        Assert.Equal([false, false, false, true], places.Select(place => place.description!.Contains("(new)")));
        places[0].SetCount(0);
        driver.Run();
        Assert.DoesNotContain("(new)", driver.Dump());
    }

    /// <summary>Prices that the player can't pay lead to the market even before its time.</summary>
    [Fact]
    public void TheClosedMarketHasNoButtonAndSaysWhenItOpens()
    {
        var battles = CountBattlesUntil(FeatureId.Knowledge);
        Fight(battles);
        Assert.DoesNotContain("\"Market\"", driver.Dump());
        screen.OpenShop();
        driver.Run(1);
        Assert.Equal(HomeScreen.Play, screen.menu.selectedIndex);
        Assert.Contains($"Battles to go:\u00a0{CountBattlesUntil(FeatureId.Shop) - battles}", driver.Dump());
        driver.Key(Key.Escape);
        driver.Settle();
        driver.PressPad(PadButton.RightShoulder);
        driver.PressPad(PadButton.RightShoulder);
        Assert.Equal(HomeScreen.Lore, screen.menu.selectedIndex);
    }

    /// <summary>Battles in free play unlock nothing, so a player who doesn't like the campaign would never find online matches.</summary>
    [Fact]
    public void FreePlayVictoryUnlocksChoiceOfBattleTypes()
    {
        FinishedMatches.instance.mapVictories = new(player.binDataRaw);
        player.RaiseCallback(CallbackEventType.BinDataChanged);
        driver.Run(1);
        Assert.DoesNotContain("Kind of battle", driver.Dump());
        FinishedMatches.instance.mapVictories.Add(mapId: 1, AIComplexity.Easy, seconds: 300);
        player.RaiseCallback(CallbackEventType.BinDataChanged);
        driver.Run(1);
        Assert.Contains("\"Kind of battle\"", driver.Dump());
    }

    [Fact]
    public void NextHeroIsShownButCantBeChosenYet()
    {
        Fight(CountBattlesUntil(FeatureId.PlayerLevel));
        Assert.Contains("Joins you at player level 2", driver.Dump());
        var leader = HeroesManager.instance.leader;
        driver.Click("hero/tinker");
        driver.Settle();
        Assert.Same(leader, HeroesManager.instance.leader);
        Assert.IsType<HeroMainScreen>(WindowSystem.Current);
    }

    /// <summary>New players have two heroes, but only see the leader until they can choose.</summary>
    [Fact]
    public void SecondStartingHeroIsIntroducedBeforeFirstNewHero()
    {
        const int Tinker = 3;
        AwardsManager.instance.InitializeAfterAuth(null);
        server.Change(player.serverUserId, person =>
        {
            person.experience = ExperienceLevels.experiences[1];
            person.heroes.Add(new() { clientId = Tinker });
            person.news.drops.Add(new() { slots = [GiftKinds.Make(GiftType.Hero, Tinker, 1)] });
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(4);
        Assert.Contains("Icewright", DescribeReveal());
        Assert.DoesNotContain("Tinker", DescribeReveal());
        driver.Click("Next");
        driver.Run(4);
        Assert.Contains("Tinker", DescribeReveal());
        driver.Click("Welcome!");
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<OpenChestScreen>()); // a summary would only repeat both

        static string DescribeReveal()
            => string.Join('\n', WindowSystem.Find<OpenChestScreen>()!.FindAllInChildren<TextComponent>().Select(text => text.text));
    }

    /// <summary>Returns what is written or drawn on each button of the menu, without numbers.</summary>
    private string[] FindButtons()
        => [.. Regex.Matches(driver.Dump(), "^ +button \"([^\"]+)\"", RegexOptions.Multiline).Select(button => button.Groups[1].Value)];

    /// <summary>Lets the player return to the menu from their last battle, and close all news.</summary>
    private void Fight(int battles)
    {
        var match = WindowSystem.Show<SettingsScreen>()!;
        driver.Settle();
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = battles, wins = battles });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        match.Hide();
        driver.Run(1);
        for (var news = 0; news < 10 && WindowSystem.Current != screen; news++)
        {
            driver.Key(Key.Escape);
            driver.Run(1);
        }
    }
}
