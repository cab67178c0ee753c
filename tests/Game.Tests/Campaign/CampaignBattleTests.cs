using Game.Tests.Online;
using KX;
using Server.Tests.Battles.Played;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Views;
using Network = VL2.Gameplay.Modules.Network;

namespace Game.Tests.Campaign;

/// <summary>Tests the way through campaign battles, with the real game server.</summary>
public sealed class CampaignBattleTests : NewcomerTest
{
    private const float Countdown = 5, LongestEnd = 4;

    public CampaignBattleTests()
    {
        Onboarding.isWanted = false;
        CampaignWinner.Become(server, driver);
    }

    private static CampaignMapInfo valley => CampaignManager.GetCampaignMapInfoGroups().First();

    private static Battle battle => WindowSystem.Find<GameplayScreen>()!.gameplay.battle;

    [Fact]
    public void VictoryGivesMedalAndOpensNeighbouringMaps()
    {
        var next = valley.territories.GetNeighbours(0)[0];
        Assert.False(CampaignManager.IsOpened(valley, next));
        server.Change(player.serverUserId, person => person.heroes[0].level--); // so that the hero needs souls again
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        Begin(AIComplexity.Easy);
        Win();
        Assert.All(["A new medal!", "\"+20\"", "\"+4\""], text => Assert.Contains(text, driver.Dump())); // souls for the victory and for the medal
        Assert.Equal((AIComplexity.Easy, true), (CampaignManager.GetMaxCompletedComplexity(valley, 0), CampaignManager.IsOpened(valley, next)));
        Assert.Equal(1, player.binData.campaign.GetSeason(1)!.stars); // the server has counted it, too
        Assert.Empty(player.binData.campaign.GetItemsForSync());
        driver.Click("Onwards");
        driver.Settle();
        for (var press = 0; press < 2; press++) driver.Key(Key.Escape); // skips the film at the start of the land
        driver.Settle();
        Assert.IsType<CampaignScreen>(WindowSystem.Current);
    }

    /// <summary>Otherwise they would hear of the hero only after the next battle, even if they left it.</summary>
    [Fact]
    public void PlayersMeetANewHeroRightAfterTheVictoryThatBringsThem()
    {
        new CampaignFilms(pictures, valley).SkipAll();
        server.Change(player.serverUserId, person => person.experience = VL2.ExperienceLevels.experiences[1] - 1);
        player.Refresh(ProfileRequestMask.Full);
        ComeHome();
        AwardsManager.instance.InitializeAfterAuth(null);
        Begin(AIComplexity.Easy);
        Win();
        driver.Click("Onwards");
        driver.Run(3);
        Assert.IsType<NewLevelScreen>(WindowSystem.Current); // the hero comes with the level
    }

    /// <summary>The main button of the chest's window leads on to the land. Escape leads back to the end window.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ChestWindowLeadsToLandOrBackToEndWindow(bool isGoingOn)
    {
        new CampaignFilms(pictures, valley).SkipAll();
        Begin(AIComplexity.Normal);
        Win();
        driver.Click("Open\u00a0it");
        driver.Run(6);
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
        if (isGoingOn) driver.Click("Take it");
        else driver.Key(Key.Escape);
        driver.Run(2);
        Assert.Equal(isGoingOn ? typeof(CampaignScreen) : typeof(CompletedMatchScreen), WindowSystem.Current!.GetType());
        if (!isGoingOn) driver.Click("Onwards");
        driver.Run(4);
        driver.Click(WindowSystem.Find<CampaignScreen>()!.GetNavigationDefault()!);
        driver.Run(Countdown);
        Assert.Equal(valley.maps[1].mapInfo, battle.mapHeader);
    }

    /// <summary>After a battle the player returns to the land, not to the main menu.</summary>
    [Fact]
    public void UnopenedChestIsAnnouncedOnce()
    {
        new CampaignFilms(pictures, valley).SkipAll();
        ComeHome();
        LeaveChest(AIComplexity.Normal);
        driver.Find("Your Pouch waits at home, and nobody has peeked.");
        driver.Click(WindowSystem.Find<NotificationScreen>()!);
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
        LeaveChest(AIComplexity.Hard);
        Assert.False(WindowSystem.IsOpen<NotificationScreen>());
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.Equal(2, player.cargoes.Length);
        driver.Click("Open\u00a0it");
        driver.Settle();
        Assert.Single(player.cargoes);

        void LeaveChest(AIComplexity complexity)
        {
            Begin(complexity);
            Win();
            driver.Find("Open\u00a0it");
            driver.Key(Key.Escape);
            driver.Run(5);
            Assert.IsType<CampaignScreen>(WindowSystem.Current);
            NotificationsManager.instance.UpdateTick(0);
            driver.Run(2);
        }
    }

    [Fact]
    public void InterruptedBattleCanBeRestarted()
    {
        BeTornOut();
        ComeHome();
        RejoinMatchManager.instance.UpdateTick(0);
        driver.Settle();
        Assert.Contains("Your battle was interrupted", driver.Dump());
        driver.Click("Begin it again");
        driver.Run(2 * Countdown);
        Assert.False(WindowSystem.IsOpen<CampaignScreen>()); // it would be visible for a moment before the battle
        Assert.Equal((valley.maps[0].mapInfo!.mapId, AIComplexity.Normal), (battle.mapHeader.mapId, battle.setup.matchingParameters.aiComplexity));
    }

    /// <summary>The very first battle restarts by itself.</summary>
    [Fact]
    public void ARestartedBattleIsNoLongerOfferedAsInterrupted()
    {
        BeTornOut();
        Begin(AIComplexity.Normal);
        RejoinMatchManager.instance.UpdateTick(0);
        ComeHome();
        Assert.DoesNotContain("Your battle was interrupted", driver.Dump());
    }

    [Fact]
    public void LostBattleCanBeRepeatedOneDifficultyLower()
    {
        Begin(AIComplexity.Hard);
        Lose();
        driver.Click("Again, with help"); // while friends can be invited, this is the main button
        driver.Run(Countdown);
        Lose();
        driver.Click("Easier: Normal");
        driver.Run(2);
        driver.Click("To battle!");
        driver.Run(Countdown);
        Assert.Equal(AIComplexity.Normal, battle.setup.matchingParameters.aiComplexity);
    }

    [Fact]
    public void ABattleThatWasLostTwiceIsRepeatedAtTheLowerDifficulty()
    {
        AutomaticDifficulty.Choose(AIComplexity.Normal);
        AutomaticDifficulty.Change(AIComplexity.Hard);
        Begin(AIComplexity.Hard, index: 3);
        Lose();
        driver.Click("Play again");
        driver.Run(Countdown);
        Assert.Equal(AIComplexity.Hard, battle.setup.matchingParameters.aiComplexity);
        Lose();
        driver.Find("Even the best lose sometimes. Play again: Normal");
        driver.Click("Play again");
        driver.Run(Countdown);
        Assert.Equal(AIComplexity.Normal, battle.setup.matchingParameters.aiComplexity);
    }

    /// <summary>The window says it also when the difficulty has been lowered. Afterwards it has the usual advice again.</summary>
    [Fact]
    public void EndWindowLeadsToBeatenHeroWhoCanGrow()
    {
        server.Change(player.serverUserId, person => (person.heroes[0].level, person.heroes[0].souls, person.balance[Currency.Gold]) = (1, 8, 150));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        AutomaticDifficulty.Change(AIComplexity.Normal);
        AutomaticDifficulty.Choose(AIComplexity.Hard);
        Begin(AIComplexity.Hard, index: 3);
        Lose();
        driver.Find("Even the best lose sometimes. Play again: Normal");
        for (var press = 0; press < 2; press++) driver.PressPad(PadButton.Up); // the first press selects the main button
        Assert.Equal(driver.Find("Marshal can grow to level 3"), WindowInput.Selected);
        driver.PressPad(PadButton.South);
        driver.Settle();
        Assert.IsType<HeroMainScreen>(WindowSystem.Current);
        foreach (var level in new[] { 2, 3 })
        {
            driver.Click($"To level {level}");
            driver.Run(3);
        }
        driver.PressPad(PadButton.East);
        driver.Settle();
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
        Assert.DoesNotContain("can grow", driver.Dump());
        Assert.Contains("image icon/info", driver.Dump());
        Assert.Equal(driver.Find("Play again"), WindowInput.Selected);
        driver.PressPad(PadButton.South);
        driver.Run(Countdown);
        Assert.Equal(3, battle.players.firstLocalPlayerNotBot!.userInfo!.hero.level);
    }

    [Fact]
    public void OneDefeatLowersChosenDifficultyUnlessPlayerReturnsToIt()
    {
        AutomaticDifficulty.Change(AIComplexity.Normal);
        AutomaticDifficulty.Choose(AIComplexity.Hard);
        Begin(AIComplexity.Hard, index: 3);
        Lose();
        driver.Find("Even the best lose sometimes. Play again: Normal");
        Assert.Equal((AIComplexity.Hard, AIComplexity.Normal), (AutomaticDifficulty.before, CampaignManager.lastComplexity));
        AutomaticDifficulty.GoBack();
        AutomaticDifficulty.Choose(AIComplexity.Hard); // the same again, as after a battle with help
        for (var i = 0; i < 2; i++)
        {
            driver.Click("Play again");
            driver.Run(Countdown);
            Lose();
        }
        Assert.Equal((AIComplexity.Any, AIComplexity.Hard), (AutomaticDifficulty.before, CampaignManager.lastComplexity));
    }

    /// <summary>The game itself leads to medals that need a higher difficulty.</summary>
    [Fact]
    public void MedalKeepsLowerDifficultyThatPlayerWentBackTo()
    {
        AutomaticDifficulty.Change(AIComplexity.Normal);
        AutomaticDifficulty.GoBack();
        Begin(AIComplexity.Normal);
        Win();
        Assert.Equal(AIComplexity.Easy, CampaignManager.lastComplexity);
    }

    [Theory]
    [InlineData(false, AIComplexity.Normal)]
    [InlineData(true, AIComplexity.Easy)]
    public void EasyVictoriesRaiseTheDifficultyUnlessThePlayerHasChosenTheLowest(bool isChosen, AIComplexity next)
    {
        server.Change(player.serverUserId, person => Array.ForEach(valley.maps[..4], map => person.campaign.stars[map.mapInfo!.mapId] = 1));
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        if (isChosen)
        {
            AutomaticDifficulty.Change(AIComplexity.Normal);
            AutomaticDifficulty.Choose(AIComplexity.Easy);
        }
        var match = new PlayedMatch { players = [new() { userId = LocalPlayerIds.UserId, win = true, army = [9, 9] }] };
        for (var i = 0; i < 2; i++)
            AutomaticDifficulty.Adjust(match, new(new CampaignBattle(valley, 3, AIComplexity.Easy), AIComplexity.Any, isHelped: false));
        Assert.Equal(next, CampaignManager.lastComplexity);
    }

    /// <summary>The game itself leads to these medals if the next land asks for many.</summary>
    [Theory]
    [InlineData(AIComplexity.Any, AIComplexity.Expert)]
    [InlineData(AIComplexity.Hard, AIComplexity.Normal)]
    public void FurtherMedalsOfWonMapsDontChangeTheDifficultyOfTheNextLand(AIComplexity medals, AIComplexity next)
    {
        AutomaticDifficulty.Change(AIComplexity.Normal);
        var match = new PlayedMatch { players = [new() { userId = LocalPlayerIds.UserId, win = true }] };
        AutomaticDifficulty.Adjust(match, new(new CampaignBattle(valley, 3, AIComplexity.Expert), medals, isHelped: false));
        Assert.Equal(next, CampaignManager.lastComplexity);
    }

    /// <summary>While the next land is closed, players can win many battles at Easy, and the difficulty stays.</summary>
    [Fact]
    public void EasyVictoriesDontCountTowardsHard()
    {
        var north = CampaignManager.GetCampaignMapInfoGroups().Last();
        WinAll(medals: 1);
        for (var i = 0; i < 4; i++) Adjust(valley, AIComplexity.Easy);
        Adjust(valley, AIComplexity.Normal);
        WinAll(medals: 2);
        Adjust(north, AIComplexity.Normal);
        Assert.Equal(AIComplexity.Normal, CampaignManager.lastComplexity);

        void WinAll(int medals)
        {
            server.Change(player.serverUserId, person => Array.ForEach(valley.maps, map => person.campaign.stars[map.mapInfo!.mapId] = medals));
            player.Refresh(ProfileRequestMask.Full);
            driver.Settle();
        }

        static void Adjust(CampaignMapInfo land, AIComplexity complexity)
        {
            var match = new PlayedMatch { players = [new() { userId = LocalPlayerIds.UserId, win = true, army = [9, 9] }] };
            var medals = CampaignManager.GetMaxCompletedComplexity(land, 3);
            AutomaticDifficulty.Adjust(match, new(new CampaignBattle(land, 3, complexity), medals, isHelped: false));
        }
    }

    /// <summary>Otherwise the land would still say that the battle before was easy, and the next ones would stay as hard.</summary>
    [Fact]
    public void LeavingABattleCountsAsADefeat()
    {
        new CampaignFilms(pictures, valley).SkipAll();
        AutomaticDifficulty.Choose(AIComplexity.Easy);
        AutomaticDifficulty.Change(AIComplexity.Normal);
        Leave();
        Assert.Equal((AIComplexity.Easy, AIComplexity.Normal), (AutomaticDifficulty.before, CampaignManager.lastComplexity));
        Assert.Contains("Even the best lose sometimes. Next battle: Normal", driver.Dump());
        driver.Find("Back to: Easy");
        Leave();
        Assert.Equal((AIComplexity.Normal, AIComplexity.Easy), (AutomaticDifficulty.before, CampaignManager.lastComplexity));

        void Leave()
        {
            Begin(AIComplexity.Normal, index: 3);
            driver.Run(31);
            WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
            driver.Settle();
        }
    }

    /// <summary>
    /// That release has stored the difficulty as the highest one that it may select. It no longer counts after the player has chosen a lower one.
    /// </summary>
    [Theory]
    [InlineData(AIComplexity.Normal, AIComplexity.Normal)]
    [InlineData(AIComplexity.Easy, AIComplexity.Easy)]
    public void DifficultyChosenInRelease1160IsKeptUntilPlayerLowersIt(AIComplexity last, AIComplexity expected)
    {
        PlayerPrefs.SetInt("Campaign.Difficulty.Highest", (int)AIComplexity.Normal);
        CampaignManager.lastComplexity = last;
        if (last != AIComplexity.Normal) AutomaticDifficulty.Change(AIComplexity.Normal);
        Begin(AIComplexity.Normal, index: 3);
        Lose();
        driver.Click("Play again");
        driver.Run(Countdown);
        Lose();
        Assert.Equal(expected, CampaignManager.lastComplexity);
    }

    /// <summary>Otherwise a single defeat at the usual difficulty would lower it, as if they had just chosen a higher one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void DifficultyOnlyViewedOrPlayedWithHelpIsNotRemembered(bool isHelped)
    {
        AutomaticDifficulty.Change(AIComplexity.Normal);
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, valley, 3));
        driver.Settle();
        Choose(AIComplexity.Easy);
        if (isHelped) driver.Click("Make it easier: the neighbours help for free");
        else Choose(AIComplexity.Normal);
        driver.Click("To battle!");
        driver.Run(Countdown);
        if (isHelped)
        {
            Assert.Equal(AIComplexity.Easy, battle.setup.matchingParameters.aiComplexity);
            Lose();
            Begin(AIComplexity.Normal, index: 3);
        }
        Lose();
        Assert.Equal(AIComplexity.Normal, CampaignManager.lastComplexity);

        void Choose(AIComplexity other) => driver.Click(
            WindowSystem.Current!.FindAllInChildren<ButtonComponent>().Single(button => button.description == $"button \"{other}\""));
    }

    [Theory]
    [InlineData(AIComplexity.Easy, AIComplexity.Normal)]
    [InlineData(AIComplexity.Normal, null)]
    public void ALostBattleIsRepeatedAtALowerDifficultyOnlyForANewMedal(AIComplexity medals, AIComplexity? lowered)
    {
        AutomaticDifficulty.Choose(AIComplexity.Hard);
        AutomaticDifficulty.Change(AIComplexity.Normal);
        var battle = new CampaignBattle(CampaignManager.GetCampaignMapInfoGroups().First(), 3, AIComplexity.Hard);
        Assert.Equal(lowered, new CampaignEnd(battle, medals, isHelped: false).lowered);
    }

    /// <summary>The land would only lead back to the same battle.</summary>
    [Fact]
    public void NoEasierBattleIsOfferedThatCantBringANewMedal()
    {
        server.Change(player.serverUserId, person => person.campaign.stars[valley.maps[3].mapInfo!.mapId] = 1);
        player.Refresh(ProfileRequestMask.Full);
        driver.Settle();
        Begin(AIComplexity.Normal, index: 3);
        CampaignBattle.Find(battle.setup)!.MarkHelpUsed(); // otherwise the help of friends is offered instead
        Lose();
        driver.Find("Play again");
        Assert.DoesNotContain("Easier", driver.Dump());
    }

    /// <summary>Players who give up early get a reward only a few times a day.</summary>
    [Fact]
    public void LosingLastBuildingDoesntCountAsGivingUp()
    {
        server.Change(player.serverUserId, person => (person.heroes[0].level, person.tree) = (1, new()));
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Begin(AIComplexity.Expert);
        server.ahead += TimeSpan.FromMinutes(20);
        var fighter = new AiPlayer(battle);
        while (!battle.isQuitCalled)
        {
            if (battle.tick < 300) fighter.Play(Network.Module.ONE_TICK_TIME);
            battle.AdvanceTick();
        }
        End();
        driver.WaitUntil(() => player.binData.campaign.GetItemsForSync().Length == 0);
        server.Change(player.serverUserId, person => Assert.Equal(0, person.today.givenUpEarly));
    }

    [Fact]
    public void FriendsHelpOnceAfterADefeat()
    {
        Begin(AIComplexity.Easy);
        Lose();
        driver.Click("Again, with help");
        driver.Run(Countdown);
        Assert.Equal(Battle.Status.Started, battle.status);
        Assert.True(CampaignBattle.Find(battle.setup)!.IsHelped(battle.setup));
        Lose();
        Assert.DoesNotContain("Again, with help", driver.Dump());
        driver.Click("Play again");
        driver.Run(Countdown);
        Win();
        Assert.Contains("neighbours have helped", driver.Dump());
    }

    [Fact]
    public void HelpIsUsedUpOnlyByFinishedBattle()
    {
        OpenBriefing();
        driver.Click("Make it easier: the neighbours help for free");
        Assert.Contains("come once to each map", driver.Dump());
        WindowSystem.Current!.Hide();
        driver.Settle();
        OpenBriefing(); // the friends still wait
        driver.Click("To battle!");
        driver.Run(2 * Countdown);
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu(); // no battle was finished yet
        driver.Settle();
        OpenBriefing();
        Assert.Contains("\" on", driver.Dump());
        driver.Click("To battle!");
        driver.Run(Countdown);
        Assert.True(CampaignBattle.Find(battle.setup)!.IsHelped(battle.setup));
        Win();
        Assert.Contains("neighbours have helped", driver.Dump());
        Assert.Equal(1, player.binData.campaign.GetSeason(1)!.stars); // the server has counted the friends, too
        OpenBriefing();
        Assert.DoesNotContain("Make it easier", driver.Dump());

        void OpenBriefing()
        {
            WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, valley, 0));
            driver.Settle();
        }
    }

    [Fact]
    public void RestartedBattleCanGetHelp()
    {
        Begin(AIComplexity.Easy);
        Restart("Make it easier: the neighbours help for free");
        Assert.True(CampaignBattle.Find(battle.setup)!.IsHelped(battle.setup));
        Restart(); // the friends are still there and needn't be invited again
        Assert.True(CampaignBattle.Find(battle.setup)!.IsHelped(battle.setup));

        void Restart(string? button = null)
        {
            driver.Key(Key.O);
            driver.Settle();
            Assert.Equal(button != null, driver.Dump().Contains("Make it easier"));
            if (button != null) driver.Click(button);
            driver.Click("Restart");
            driver.Run(Countdown);
        }
    }

    /// <summary>Campaign battles count for achievements, too. The player already knows them from an earlier step.</summary>
    [Fact]
    public void AnAchievementIsAnnouncedInTheBattleThatCompletesIt()
    {
        AchievementNotifier.Register(auto: false);
        OpenFromStart(FeatureId.Quests);
        Begin(AIComplexity.Easy);
        int[] counts = [(int)PlayerStatistic.Key.PointsCatchedTower];
        player.SetMetaQuests(new()
        {
            achievements = [new() { id = 3, clientId = 3, currentLevel = 1, progress = 17, maxProgress = 20, counts = counts }],
        });
        battle.players.firstLocalPlayerNotBot!.stats.Set(PlayerStatistic.Key.PointsCatchedTower, 3);
        battle.GetModule<PlayerStatisticModule>()!.Update(10);
        driver.Run(0.5f);
        Assert.Contains("Another step of", driver.Dump());
    }

    /// <summary>The first battle against troublemakers starts from the land, the next one from the end of the first.</summary>
    [Fact]
    public void RepeatedSkirmishIsOneDifficultyHarder()
    {
        var skirmish = valley.skirmishes[0];
        server.Change(player.serverUserId,
            person => person.campaign.stars[valley.maps[valley.territories.FindOwner(skirmish.position)].mapInfo!.mapId] = 1);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var first = CampaignManager.GetSkirmish(valley, skirmish);
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, first));
        driver.Settle();
        driver.Click("To battle!");
        driver.Run(Countdown);
        Assert.Equal((first.map, first.hero.clientId),
            (battle.mapHeader, battle.players.players.First(other => other != battle.players.firstLocalPlayerNotBot).userInfo!.hero.clientId));
        Win();
        Assert.DoesNotContain("new medal", driver.Dump());
        Assert.Equal(1, player.binData.campaign.CountSkirmishes(skirmish.number));
        Assert.Empty(player.binData.campaign.GetItemsForSync()); // the server has received it
        WindowSystem.Find<GameplayScreen>()!.Restart();
        driver.Run(Countdown);
        Assert.Equal(AIComplexity.Normal, battle.setup.matchingParameters.aiComplexity);
    }

    /// <summary>On maps for several players the starting positions are random.</summary>
    [Fact]
    public void ThePageOfAMapShowsTheStartingPositionsOfTheBattle()
    {
        var skirmish = CampaignManager.GetSkirmish(valley, valley.skirmishes[0]);
        do
        {
            WindowSystem.Find<CampaignMapInfoScreen>()?.Hide();
            WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, skirmish));
            driver.Settle();
        }
        while (SideColors.own == skirmish.map.players![0].player);
        var shown = SideColors.own;
        driver.Click("To battle!");
        driver.Run(Countdown);
        Assert.Equal((skirmish.map.players[1].player, shown), (shown, battle.players.firstLocalPlayerNotBot!.info));
    }

    [Fact]
    public void MapWithDefaultBoosterHasHelpFromTheStart()
    {
        var battle = new CampaignBattle(valley, 0, AIComplexity.Easy);
        battle.map.boosterActivatedByDefault = true;
        try
        {
            Assert.True(battle.IsHelped(battle.Prepare(HeroesManager.instance.leader)));
            Assert.False(battle.canRequestHelp);
            WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, valley, 0));
            driver.Settle();
            Assert.Contains("The neighbours help you", driver.Dump());
        }
        finally
        {
            battle.map.boosterActivatedByDefault = false;
        }
    }

    /// <summary>If it closed earlier, the bright land behind it would be visible for a moment.</summary>
    [Fact]
    public void ThePageOfAMapStaysOpenUntilTheBattleIsVisible()
    {
        WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, valley, 0));
        driver.Settle();
        driver.Click("To battle!");
        Assert.True(WindowSystem.IsOpen<CampaignMapInfoScreen>());
        driver.Run(Countdown);
        Assert.False(WindowSystem.IsOpen<CampaignMapInfoScreen>());
    }

    [Fact]
    public void CustomHeroOfMapIsShownBeforeBattle()
    {
        var (map, own) = (valley.maps[0].mapInfo!, HeroesManager.GetItems().First(hero => !HeroesManager.HasJoined(hero)));
        map.campaignCustomHeroId = own.clientId;
        try
        {
            WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, valley, 0));
            driver.Settle();
            Assert.Equal([own], WindowSystem.Current!.FindAllInChildren<HeroPortraitComponent>().Select(portrait => portrait.hero));
            driver.Click("To battle!");
            driver.Run(Countdown);
            Assert.Equal(own.clientId, battle.players.firstLocalPlayerNotBot!.heroInfo!.clientId);
            Win();
            Assert.Equal(1, player.binData.campaign.GetSeason(1)!.stars); // the server has come to the same result
        }
        finally
        {
            map.campaignCustomHeroId = 0;
        }
    }

    [Fact]
    public void OfflineVictoryCountsAtOnceAndIsReportedLater()
    {
        WatchServer();
        server.isGone = true;
        driver.Run(30);
        Begin(AIComplexity.Easy);
        Win();
        Assert.Equal(AIComplexity.Easy, CampaignManager.GetMaxCompletedComplexity(valley, 0));
        Assert.Single(player.binData.campaign.GetItemsForSync());
        driver.Find("The land is yours. The server is out just now, and pays when it is back.");
        server.isGone = false;
        driver.WaitUntil(() => player.binData.campaign.GetItemsForSync().Length == 0);
        driver.Find("The land is yours. The server is back, and your reward is at home.");
        Assert.Equal(1, player.binData.campaign.GetSeason(1)!.stars);
    }

    [Fact]
    public void FailedVictoryReportIsSentAgain()
    {
        WatchServer();
        var isAway = true;
        server.interrupt = path =>
        {
            if (path == Calls.SignIn.CheckServer.path) isAway = false; // the connection was lost only for seconds
            return isAway && path == Calls.Campaign.ReportBattle.path ? throw new HttpRequestException(HttpRequestError.ConnectionError) : null;
        };
        Begin(AIComplexity.Easy);
        Win();
        Assert.False(isAway);
        Assert.Equal(1, player.binData.campaign.GetSeason(1)!.stars);
    }

    /// <summary>The server refuses requests that are too long, so all victories at once would never be accepted.</summary>
    [Fact]
    public void ManyOfflineVictoriesAreSentInSeveralRequests()
    {
        for (var i = 1; i <= 20; i++)
            player.binData.campaign.SetCompleted(new()
            {
                id = i, game = 1, stars = 1, win = true, exact = i < 10 ? "old" : RulesHash.Current, commands = new('A', 100_000),
            });
        server.ahead += TimeSpan.FromMinutes(20);
        CampaignManager.TryToSendOfflineCache();
        driver.WaitUntil(() => player.binData.campaign.GetItemsForSync().Length == 0);
    }

    /// <summary>The server would treat the second map as locked if it didn't receive the first victory.</summary>
    [Fact]
    public void OfflineVictoriesAreReportedInOrder()
    {
        server.isGone = true;
        driver.Run(30);
        Begin(AIComplexity.Easy);
        Win();
        Assert.Contains("pays when it is back", driver.Dump());
        driver.Click("Onwards");
        server.isGone = false;
        driver.Run(30);
        Begin(AIComplexity.Easy, valley.territories.GetNeighbours(0)[0]);
        Win();
        Assert.Contains("+80", driver.Dump()); // with those for both medals: this hero needs no souls, and gets gold for them
        Assert.Empty(player.binData.campaign.GetItemsForSync());
        Assert.Equal(2, player.binData.campaign.GetSeason(1)!.stars);
    }

    /// <summary>
    /// Without the server, the game starts battles with unused battle numbers. The server would reject a victory whose number is already used.
    /// </summary>
    [Fact]
    public void UsedBattleNumbersAreNotReused()
    {
        Begin(AIComplexity.Easy);
        var number = battle.setup.matchingResult.roomId;
        Assert.Contains(number, Read());
        Win();
        Assert.Equal((30, false), (Read().Length, Read().Contains(number)));

        static long[] Read()
        {
            var request = new OutgoingRequest("", Calls.Profile.Get, JSON.Serialize(new RequestData<ModelTO>(new ProfileRequestTO())), null);
            var kept = OfflineManager.instance.responses.FindLast(request)!;
            return JSON.Deserialize<ResponseData<ProfileResponseTO>>(kept.text)!.data!.data!.campaign!.numbers!;
        }
    }

    [Fact]
    public void NumberOfOfflineCampaignBattlesIsLimited()
    {
        OfflineManager.SetOfflineMode(true);
        for (var battle = 1; battle <= 30; battle++) player.binData.campaign.SetCompleted(new() { id = battle, game = 1, stars = 1, win = true });
        Begin(AIComplexity.Easy);
        Assert.False(WindowSystem.IsOpen<GameplayScreen>());
    }

    /// <summary>The game describes the player by the profile, the server by its stored document. Both must agree.</summary>
    [Fact]
    public void GameAndServerDescribeThePlayerEquallyInCampaignBattles()
    {
        server.Change(player.serverUserId, person =>
        {
            (person.heroes[0].level, person.heroes[0].roadPoints) = (12, 5000);
            person.tree.levels[3] = 2;
            person.cards.ForEach(card => card.level = 3);
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Begin(AIComplexity.Expert);
        var me = battle.players.firstLocalPlayerNotBot!.userInfo!;
        Assert.Equal((12, 3, 2, 2), (me.hero.level, me.hero.skills![0].level, me.battlePassiveSkills[3], me.sharedModifiers.Length));
        var opponent = battle.players.players.First(other => other.userInfo != me).userInfo!;
        Assert.Equal((24, 4), (opponent.hero.level, opponent.hero.skills![0].level)); // set by the place, whichever hero comes
    }

    [Fact]
    public void ChosenHeroIsUsedInCampaignBattle()
    {
        var hero = HeroesManager.GetItems().First(hero => HeroesManager.HasJoined(hero) && hero != HeroesManager.instance.leader);
        HeroesManager.instance.chosen = hero;
        Begin(AIComplexity.Easy);
        Assert.Equal(hero.clientId, battle.players.firstLocalPlayerNotBot!.userInfo!.hero.clientId);
    }

    private static void WatchServer()
    {
        CampaignManager.Register(auto: false);
        Coroutines.Run(OfflineManager.instance.InitializeAfterAuth(null), OfflineManager.instance);
    }

    private void Begin(AIComplexity complexity, int index = 0)
    {
        CampaignManager.StartMap(pictures, valley, index, complexity);
        driver.Run(Countdown);
    }

    /// <summary>Ends the game as if it was killed: only what was saved so far remains.</summary>
    private void BeTornOut()
    {
        Begin(AIComplexity.Normal);
        RejoinMatchManager.instance.UpdateTick(0);
        RejoinMatchManager.instance.Destroy();
        WindowSystem.HideAll(atOnce: true);
    }

    private void ComeHome()
    {
        WindowSystem.HideAll(atOnce: true);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
    }

    private void Win()
    {
        CampaignWinner.Win(server, driver);
        End();
    }

    private void Lose()
    {
        server.ahead += TimeSpan.FromMinutes(20); // the server rejects battles that were faster than real time
        battle.gameMod.ForceDefeat(battle.players.firstLocalPlayerNotBot!, Battle.Results.DefeatStatus.Lose);
        End();
        driver.WaitUntil(() => player.binData.campaign.GetItemsForSync().Length == 0);
    }

    private void End()
    {
        driver.Run(LongestEnd);
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
        driver.Run(3);
    }
}
