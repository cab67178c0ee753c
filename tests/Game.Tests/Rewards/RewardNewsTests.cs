using Game.Tests.Online;
using KX.Engine;
using Server.Economy;
using Stage.Input;
using Stage.Windows;
using VL2.Campaign;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Menu;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using Gold = Server.People.Gold;
using Parcel = Server.People.Parcel;

namespace Game.Tests.Rewards;

/// <summary>Tests for good news in the main menu, with a player on the real server who knows their level.</summary>
public sealed class RewardNewsTests : NewcomerTest
{
    public RewardNewsTests()
    {
        OpenFromStart(FeatureId.PlayerLevel);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        AwardsManager.instance.InitializeAfterAuth(null);
        WelcomeGiftNotifier.instance.InitializeAfterAuth(null);
        driver.Run(1);
    }

    private static int countedGold
        => int.Parse(WindowSystem.Find<MainScreen>()!.FindAllInChildren<ResourceItemComponent>().First().label.text.Replace(",", ""));

    [Fact]
    public void WelcomeGiftsAreClaimedWhenWindowIsClosedByKey()
    {
        Assert.NotEmpty(Waiting());
        WindowSystem.Show<WelcomePopupScreen>();
        driver.Run(1);
        driver.Key(Key.Escape);
        driver.WaitUntil(() => Waiting().Length == 0);
        Assert.False(WindowSystem.IsOpen<WelcomePopupScreen>());

        static CargoTO[] Waiting() => SocialUtils.player.streakData.GetNotCollectedItems(GiftOccasions.Welcome);
    }

    [Fact]
    public void NewLevelsAreShownTogetherBeforeNewHero()
    {
        var gold = countedGold;
        var match = WindowSystem.Show<Match>()!;
        Receive(new() { levelUps = [new() { gold = 100 }], currencies = [new(Currency.Gold, gold + 100)] });
        Receive(new()
        {
            levelUps = [new() { gold = 100, gems = 2 }],
            drops = [new() { slots = [GiftKinds.Make(GiftType.Hero, 3, 1), GiftKinds.Make(GiftType.Card, 2, 1)] }],
            currencies = [new(Currency.Gold, gold + 200)],
        });
        match.Hide();
        driver.Run(2);
        Assert.Contains("\"+200\"", driver.Dump());
        Assert.DoesNotContain("Tinker", driver.Dump()[driver.Dump().IndexOf(nameof(NewLevelScreen), StringComparison.Ordinal)..]);

        driver.Click("Open the door");
        driver.Run(2);
        Assert.Contains("Tinker", driver.Dump());
        Assert.Equal(gold, countedGold);
        var seen = "";
        for (var i = 0; i < 10 && WindowSystem.IsOpen<OpenChestScreen>(); i++)
        {
            driver.ClickAt(new(200, 200));
            driver.Run(1);
            seen += driver.Dump();
        }
        Assert.Contains("Cold Ring", seen); // a card that the hero brings
        driver.Click("Take it");
        driver.Run(3);
        Assert.Equal(gold + 200, countedGold);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>From the campaign's land the player enters the next battle, and can choose the leader.</summary>
    [Fact]
    public void ANewHeroIsIntroducedOnTheCampaignMap()
    {
        CampaignManager.ShowLand(pictures, CampaignManager.GetCampaignMapInfoGroups().First());
        driver.Settle();
        for (var press = 0; press < 2; press++) driver.Key(Key.Escape); // skips the film at the start of the land
        driver.Settle();
        Receive(new() { levelUps = [], drops = [new() { slots = [GiftKinds.Make(GiftType.Hero, 3, 1)] }] });
        driver.Click("Open the door");
        driver.Run(2);
        Assert.Contains("Tinker", driver.Dump());
    }

    /// <summary>
    /// Players who fight beside the same friend again go directly from the match to their room, where they can choose another hero.
    /// </summary>
    [Fact]
    public void ANewHeroIsIntroducedInTheRoomOfTwoFriends()
    {
        WindowSystem.Show<Match>();
        Receive(new() { levelUps = [], drops = [new() { slots = [GiftKinds.Make(GiftType.Hero, 3, 1)] }] });
        WindowSystem.Show<Match2x2PopupScreen>(screen => screen.OnParametersPass(pictures));
        driver.Run(2);
        driver.Click("Open the door");
        driver.Run(2);
        Assert.Contains("Tinker", driver.Dump());
    }

    [Fact]
    public void ClickOutsideNewLevelScreenClaimsItsRewards()
    {
        var gold = countedGold;
        Receive(new() { levelUps = [new() { gold = 100 }], currencies = [new(Currency.Gold, gold + 100)] });
        driver.Settle();
        Assert.IsType<NewLevelScreen>(WindowSystem.Current);
        driver.ClickAt(new(60, 360));
        driver.Run(3);
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.Equal(gold + 100, countedGold);
    }

    [Fact]
    public void ALevelThatBringsNothingIsToldAllTheSame()
    {
        Receive(new() { levelUps = [new()] });
        driver.Settle();
        Assert.IsType<NewLevelScreen>(WindowSystem.Current);
        driver.Click("OK");
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>A hero who was invited early is announced neither before their level is reached nor then.</summary>
    [Fact]
    public void AHeroInvitedEarlyIsNotAnnouncedAgain()
    {
        const int Tinker = 3, Next = 4, Judge = 8;
        server.Change(player.serverUserId, person =>
        {
            person.experience = VL2.ExperienceLevels.experiences[2];
            person.heroes.AddRange([new() { clientId = Tinker }, new() { clientId = Next }, new() { clientId = Judge }]);
            person.news.drops.Add(new() { slots = [GiftKinds.Make(GiftType.Hero, Next, 1)] });
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        driver.Click("Open the door");
        var seen = "";
        for (var i = 0; i < 20 && WindowSystem.Find<OpenChestScreen>() is { } reveal; i++)
        {
            driver.Run(1);
            seen += driver.Dump()[driver.Dump().IndexOf(nameof(OpenChestScreen), StringComparison.Ordinal)..];
            driver.ClickAt(new(200, 200));
            driver.Run(1);
        }
        Assert.Contains("Gravekeeper", seen);
        Assert.DoesNotContain("Tinker", seen);
        Assert.DoesNotContain("Judge", seen);
    }

    /// <summary>
    /// A player who leaves a match early is in the menu when the news arrives. The server can report the level first, and its rewards later.
    /// </summary>
    [Fact]
    public void RewardsOfALevelAreCountedAfterItsAnnouncement()
    {
        var gold = countedGold;
        foreach (var part in new[] { 100, 50 })
        {
            Receive(new() { levelUps = [new() { gold = part }], currencies = [new(Currency.Gold, player.resources.gold + part)] });
            Assert.Equal(gold, countedGold);
        }
        var seen = new List<int>();
        for (var i = 0; i < 40; i++)
        {
            if (WindowSystem.Current is not MainScreen) driver.Key(Key.Escape);
            for (var frame = 0; frame < 15; frame++)
            {
                driver.Run();
                seen.Add(countedGold);
            }
        }
        Assert.Equal(seen.Order(), seen);
        Assert.Equal(gold + 150, seen[^1]);
    }

    /// <summary>The answer to a press can also report a new level. Both are shown one after the other.</summary>
    [Fact]
    public void ClaimedRewardsAreShownBeforeANewLevel()
    {
        var (gold, counted) = (countedGold, new List<int>());
        server.Change(player.serverUserId, person =>
        {
            person.experience = VL2.ExperienceLevels.experiences[1];
            person.balance[Currency.Gold] += 100;
            person.news.levelUps.Add(new() { gold = 100 });
        });
        AdsManager.Take(FreeUse.Gold, null);
        for (var frame = 0; frame < 300 && !WindowSystem.IsOpen<NewLevelScreen>(); frame++)
        {
            driver.Run();
            counted.Add(countedGold);
        }
        Assert.IsType<NewLevelScreen>(WindowSystem.Current);
        Assert.Equal((gold, gold + 25), (counted[0], counted[^1]));
        Assert.Equal(counted.Order(), counted);
    }

    /// <summary>After the restart there may be another player, on another server.</summary>
    [Fact]
    public void RestartDiscardsUnseenRewardNews()
    {
        Receive(new()
        {
            levelUps = [new() { gold = 100 }], drops = [new() { slots = [GiftKinds.Make(GiftType.Hero, 3, 1)] }],
            currencies = [new(Currency.Gold, countedGold + 100)],
        });
        Assert.IsType<NewLevelScreen>(WindowSystem.Current);
        GameManager.FullRestart();
        driver.Run(1);
        Assert.Empty(WindowSystem.Windows);
        Assert.Equal(0, Counters.GetHeld(ResourceType.Gold));
    }

    [Fact]
    public void WelcomeGiftsStartWithFirstVictory()
    {
        var gold = countedGold;
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Win();
        driver.Click("Take it");
        driver.Run(3);
        Assert.Equal((gold + 150, gold + 150), (player.resources.gold, countedGold));
        Win();
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>Players who keep their chests for later would otherwise have to close the same window at each start.</summary>
    [Fact]
    public void ForgottenRewardsAreOfferedOnceADay()
    {
        server.Change(player.serverUserId, person => person.chests = [ChestKind.Coffer, ChestKind.Coffer]);
        player.Refresh(ProfileRequestMask.Full);
        TrophyRoadManager.RequestData(_ => SeasonPassManager.RequestData());
        driver.Run(1);
        foreach (var (day, isOffered) in new[] { (0, true), (0, false), (1, true) })
        {
            WallClock.StopAt(DateTimeOffset.UtcNow.AddDays(day));
            new ForgottenRewardsManager().InitializeAfterAuth(null); // as after another start
            driver.Run(1);
            Assert.Equal(isOffered, WindowSystem.IsOpen<ForgottenRewardsScreen>());
            WindowSystem.Find<ForgottenRewardsScreen>()?.Hide();
            driver.Run(1);
        }
        WallClock.Resume();
    }

    [Fact]
    public void ForgottenRewardsAreAllClaimedWithOneClick()
    {
        OpenPart(FeatureId.HeroLeagues);
        ForgottenRewardsManager.instance.InitializeAfterAuth(null);
        Leave();
        var gold = player.resources.gold;
        driver.Click("Take all");
        driver.Run(1);
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
        Assert.Empty(player.cargoes);
        Assert.Equal(0, player.heroes[0].trophyRoad.notTakenCount);
        Assert.True(player.resources.gold > gold + 30);
        for (var press = 0; press < 20 && WindowSystem.IsOpen<OpenChestScreen>(); press++)
        {
            driver.Key(Key.Escape);
            driver.Run(1);
        }
        Leave();
        Assert.IsType<MainScreen>(WindowSystem.Current);

        void Leave()
        {
            server.Change(player.serverUserId,
                person => (person.chests, person.heroes[0].roadPoints) = ([ChestKind.Coffer], person.heroes[0].roadPoints + 50));
            player.Refresh(ProfileRequestMask.Full);
            driver.Run(1);
            TrophyRoadManager.RequestData(_ => SeasonPassManager.RequestData());
            driver.Run(1);
        }
    }

    /// <summary>
    /// A parcel waits only for the end of a match, whichever page is open then. The counter waits until the player has seen the parcel's contents,
    /// even if they are in a hurry.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ParcelIsShownOnAnyPageRightAfterMatch(bool isInHurry)
    {
        ParcelsManager.instance.InitializeAfterAuth(null);
        MatchConnectionManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
        HomeScreen.current!.Open(HomeScreen.Quests);
        var gold = countedGold;
        var match = WindowSystem.Show<Match>()!;
        server.Send(player.serverUserId, new Parcel { from = "Ann", reward = [new Gold { count = 50 }] });
        MatchConnectionManager.instance.UpdateTick(0);
        driver.Run(1);
        Assert.Equal(gold, player.resources.gold);
        match.Hide();
        driver.Run(2);
        Assert.Contains("From Ann", driver.Dump());
        Assert.Equal((gold, gold + 50), (countedGold, player.resources.gold));
        if (isInHurry) driver.Key(Key.Escape);
        else driver.Click("Untie the ribbon");
        driver.Run(3);
        Assert.Equal(gold + 50, countedGold);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }

    /// <summary>Otherwise a server that endlessly announces news could fill the memory during a match.</summary>
    [Fact]
    public void ParcelsDuringMatchAreFetchedWithOneRequest()
    {
        ParcelsManager.instance.InitializeAfterAuth(null);
        MatchConnectionManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
        var match = WindowSystem.Show<Match>()!;
        for (var i = 0; i < 3; i++) server.Send(player.serverUserId, new Parcel { from = "Ann", reward = [new Gold { count = 50 }] });
        MatchConnectionManager.instance.UpdateTick(0);
        driver.Run(1);
        server.received.Clear();
        match.Hide();
        driver.Run(2);
        Assert.Contains("From Ann", driver.Dump());
        Assert.Single(server.received, question => question.Contains($"\"updateMask\":{(long)ProfileRequestMask.Full},"));
    }

    /// <summary>A server can tell the game to show what has arrived, and nothing else.</summary>
    [Theory]
    [InlineData("Ads UpdateCargo", true)]
    [InlineData("ads updatecargo ", false)]
    [InlineData("uiws cleanforced", false)]
    public void ANotificationCanOnlyLetTheGameShowRewards(string action, bool isObeyed)
    {
        ParcelsManager.instance.InitializeAfterAuth(null);
        MatchConnectionManager.instance.InitializeAfterAuth(null);
        driver.Run(1);
        server.Change(player.serverUserId, person => person.news.drops.Add(new() { reason = "We slept", slots = [] }));
        server.Send(player.serverUserId,
            new Message(MessageName.OnNotifyConsoleAction, JSON.Serialize(new NotifyConsoleActionTO { action = action })));
        MatchConnectionManager.instance.UpdateTick(0);
        driver.Run(2);
        Assert.Equal(isObeyed, driver.Dump().Contains("We slept"));
    }

    [Fact]
    public void ParcelWithoutSenderShowsItsReason()
    {
        ParcelsManager.instance.InitializeAfterAuth(null);
        var gold = countedGold;
        server.Send(player.serverUserId, new Parcel { from = "Ann", reward = [new Gold { count = 50 }] });
        server.Change(player.serverUserId, person
            => person.news.drops.AddRange([new() { reason = "We slept", slots = [] }, new() { skillsRebalance = true, slots = [] }]));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        Assert.Contains("We slept", driver.Dump());
        Assert.Contains("Knowledge takes fewer runes now", driver.Dump());
        driver.Click("Untie the ribbon");
        driver.Run(2);
        Assert.Contains("From Ann", driver.Dump());
        driver.Click("Untie the ribbon");
        driver.Run(3);
        Assert.Equal(gold + 50, countedGold);
    }

    [Fact]
    public void AllThatAParcelBringsIsCountedWhenItLands()
    {
        OpenFromStart(FeatureId.Shop); // before that, there is no counter for gems
        ParcelsManager.instance.InitializeAfterAuth(null);
        var before = Count();
        server.Send(player.serverUserId, new Parcel { from = "Ann", reward = [new Gold { count = 50 }, new Server.People.Gems { count = 5 }] });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(2);
        driver.Click("Untie the ribbon");
        driver.Run(0.3f);
        Assert.Equal(before, Count());
        driver.Run(3);
        Assert.Equal([before[0] + 50, before[1] + 5], Count());

        static int[] Count() => [.. WindowSystem.Find<MainScreen>()!.FindAllInChildren<ResourceItemComponent>().Take(2)
            .Select(counter => int.Parse(counter.label.text.Replace(",", "")))];
    }

    /// <summary>Players who close the game before they have seen a parcel get it at the next start.</summary>
    [Fact]
    public void TheServerTellsOfAParcelUntilItWasSeen()
    {
        ParcelsManager.instance.InitializeAfterAuth(null);
        server.Send(player.serverUserId, new Parcel { from = "Ann", reward = [new Gold { count = 50 }] });
        for (var i = 0; i < 2; i++)
        {
            player.Refresh(ProfileRequestMask.Full);
            driver.Run(2);
        }
        Assert.Equal(1, CountNews());
        driver.Click("Untie the ribbon");
        driver.Run(3);
        Assert.IsType<MainScreen>(WindowSystem.Current); // reported twice, but shown once
        Assert.Equal(0, CountNews());

        int CountNews()
        {
            var count = 0;
            server.Change(player.serverUserId, person => count = person.news.drops.Count);
            return count;
        }
    }

    private void Win() => Receive(new() { stat = new() { total = new() { total = new() { gameCount = 1, victoryCount = 1 } } } });

    private void Receive(ProfileResponseTO news)
    {
        news.updateMask = (long)((news.levelUps == null ? 0 : ProfileRequestMask.LevelUps | ProfileRequestMask.Drops | ProfileRequestMask.Heroes)
            | (news.currencies == null ? 0 : ProfileRequestMask.Resources)
            | (news.stat == null ? 0 : ProfileRequestMask.Statistics));
        (news.userId, news.name, news.exp) = (player.serverUserId, player.userName, news.levelUps == null ? player.experience : 220);
        news.heroes = [.. Enumerable.Range(1, 3).Select(hero => new ProfileResponseTO.HeroClientTO { clientId = hero, level = 1 })];
        player.SetInfo(news);
        driver.Run(1);
    }

    private sealed class Match : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Page(default);
    }
}
