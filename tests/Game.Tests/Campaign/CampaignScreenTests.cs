using Game.Tests.Online;
using KX;
using Server.Economy;
using Server.People;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Campaign;
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Films;
using VL2.Gameplay.HUD;
using VL2.Heroes;
using VL2.Managers;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;
using VL2.UI.Popups;

namespace Game.Tests.Campaign;

public class CampaignScreenTests : NewcomerTest
{
    private static CampaignMapInfo campaign => CampaignManager.GetCampaignMapInfoGroups().First();

    public CampaignScreenTests()
    {
        foreach (var campaign in CampaignManager.GetCampaignMapInfoGroups()) new CampaignFilms(pictures, campaign).SkipAll();
    }

    /// <summary>The main button is selected at first, also for keys and gamepads, and comes when the new land was shown.</summary>
    [Theory]
    [InlineData("nothing")]
    [InlineData("key")]
    [InlineData("mouse")]
    public void MainButtonStartsNextBattleWithOnePress(string skip)
    {
        Win(0, 1, 2);
        for (var i = 0; i < 2; i++) SeenVictories.Set(campaign, i, AIComplexity.Normal);
        CampaignManager.lastComplexity = AIComplexity.Normal;
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(1);
        Assert.Null(FindMain());
        if (skip == "mouse") driver.ClickAt(new(1000, 500));
        if (skip == "key") driver.Key(Stage.Input.Key.Enter);
        driver.Run(skip == "nothing" ? 2 : 0.3f);
        Assert.Equal(NameOf(3), FindMain()!.label.text);
        Assert.Same(FindMain(), WindowSystem.Current!.GetNavigationDefault());
        driver.Key(Stage.Input.Key.Enter);
        driver.Settle();
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        Assert.Equal((campaign.maps[3].mapInfo, AIComplexity.Normal), (battle.mapHeader, battle.setup.matchingParameters.aiComplexity));
    }

    /// <summary>After the last lesson, players see how much lies ahead. Usually only the next map hops.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void AllMapsAreAnimatedOnlyAfterLastLesson(int won, bool isMoving)
    {
        Win([.. Enumerable.Range(0, won + 1)]);
        for (var i = 0; i < won; i++) SeenVictories.Set(campaign, i, AIComplexity.Normal);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.WaitUntil(() => FindMain() != null);
        var moved = new HashSet<ButtonComponent>();
        for (var frame = 0; frame < 120; frame++)
        {
            driver.Run();
            moved.UnionWith(WindowSystem.Current!.FindAllInChildren<ButtonComponent>().Where(button => !button.motion.isResting));
        }
        Assert.Equal(isMoving, moved.Count >= campaign.lastIndex);
    }

    /// <summary>Gold, souls and copies would otherwise just fly to their counters, as after a small reward.</summary>
    [Fact]
    public void MedalRewardRevealsHeroBeforeOtherRewards()
    {
        Change(person => Array.ForEach(campaign.maps[..4], map => person.campaign.stars[map.mapInfo!.mapId] = 4));
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.WaitUntil(() => FindMain() != null);
        driver.Click("16/25");
        driver.Settle();
        driver.Click(WindowSystem.Current!.FindAllInChildren<RewardItemComponent>().Last(reward => reward.isReady));
        driver.Run(5);
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
        Assert.Contains("A new hero joins you", driver.Dump());
        driver.Click("Next");
        driver.Run(5);
        Assert.All(["60", "x3"], text => Assert.Contains(text, driver.Dump()));
        driver.Click("Take it");
        driver.Settle();
        Assert.IsType<CommonTrophyRoadScreen>(WindowSystem.Current);
    }

    [Theory]
    [InlineData(1, "Including your reward for 8 medals")]
    [InlineData(0, "Your reward for 8 medals")]
    public void MainScreenOpensChestAndMedalRewardsWithOnePress(int chests, string source)
    {
        Change(person =>
        {
            Array.ForEach(campaign.maps[..2], map => person.campaign.stars[map.mapInfo!.mapId] = 4);
            person.chests = [.. Enumerable.Repeat(ChestKind.Pouch, chests)];
        });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        driver.Click("Open\u00a0it");
        driver.Run(5);
        Assert.Contains(source, driver.Dump());
        driver.Click("Take it");
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.DoesNotContain("Open\u00a0it", driver.Dump());
        Assert.Equal(0, CampaignRewards.CountReady());
    }

    [Fact]
    public void AfterTheLastMapTheMainButtonLeadsToTheNextLand()
    {
        Change(person => Array.ForEach(campaign.maps, map => person.campaign.stars[map.mapInfo!.mapId] = 4));
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.WaitUntil(() => FindMain() != null);
        driver.Click(FindMain()!);
        driver.Run(3);
        Assert.Contains("text \"The Far North\"", driver.Dump());
        Assert.Equal("Frost Fair", FindMain()!.label.text);
    }

    /// <summary>Otherwise players who always press the main button would meet stronger opponents without knowing that their hero can grow.</summary>
    [Theory]
    [InlineData(1280, 720, 1, true)]
    [InlineData(640, 360, 1.6f, false)]
    public void NewsAboutDifficultyLeavesSpaceForUpgradableHero(int width, int height, float scale, bool hasSpace)
    {
        driver.Resize(width, height, scale);
        Change(person =>
        {
            Array.ForEach(campaign.maps[..5], map => person.campaign.stars[map.mapInfo!.mapId] = 1);
            person.balance[Currency.Gold] = 1000;
            person.heroes.ForEach(hero => hero.souls = 100);
        });
        AutomaticDifficulty.Change(AIComplexity.Normal);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.WaitUntil(() => FindMain() != null);
        Assert.Contains("Stay at: Easy", driver.Dump());
        Assert.Equal(hasSpace, WindowSystem.Current!.FindAllInChildren<HeroCaptionComponent>().Any(hero => hero.isActiveInTree));
    }

    /// <summary>Players who have won each map only at the lowest difficulty would otherwise not know how the next land opens.</summary>
    [Fact]
    public void MainButtonLeadsToMapWhoseMedalsOpenNextLand()
    {
        Change(person =>
        {
            for (var i = 0; i < campaign.maps.Length; i++) person.campaign.stars[campaign.maps[i].mapInfo!.mapId] = i < 5 ? 2 : 1;
        });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.Contains("To the next land: 2", driver.Dump());
        driver.Click(NameOf(5));
        driver.WaitUntil(() => FindMain() != null);
        Assert.Equal($"{NameOf(5)}: Normal", FindMain()!.label.text);
        Assert.Contains("Medals to The Far North: 2", driver.Dump());
        driver.Click(FindMain()!);
        driver.Settle();
        var battle = WindowSystem.Find<GameplayScreen>()!.gameplay.battle;
        Assert.Equal((campaign.maps[5].mapInfo, AIComplexity.Normal), (battle.mapHeader, battle.setup.matchingParameters.aiComplexity));
    }

    /// <summary>The player can have won further medals on another machine.</summary>
    [Fact]
    public void MainButtonStartsBattleAtTheDifficultyThatItShows()
    {
        Change(person => Array.ForEach(campaign.maps, map => person.campaign.stars[map.mapInfo!.mapId] = 1));
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.WaitUntil(() => FindMain() != null);
        Change(person => person.campaign.stars[campaign.maps[0].mapInfo!.mapId] = 4);
        Assert.Equal($"{NameOf(0)}: Normal", FindMain()!.label.text);
        driver.Click(FindMain()!);
        driver.Settle();
        Assert.Equal(AIComplexity.Normal, WindowSystem.Find<GameplayScreen>()!.gameplay.battle.setup.matchingParameters.aiComplexity);
    }

    /// <summary>The owner of a server can ask for more medals than the maps have. Then only the price opens the land.</summary>
    [Fact]
    public void HomeSaysHowManyMedalsAreMissingWhenNoMapHasMore()
    {
        server.economy.campaign.gates[0].stars = 100;
        Change(person => person.campaign.stars = campaign.maps.ToDictionary(map => map.mapInfo!.mapId, _ => 4));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        Assert.Contains($"Medals missing: {100 - 4 * campaign.maps.Length}", driver.Dump());
    }

    /// <summary>Its first medal is easier to win than the second one of any other map.</summary>
    [Fact]
    public void TheMedalOfAHiddenPlaceComesBeforeTheSecondMedalsOfOtherMaps()
    {
        Change(person => Array.ForEach(campaign.maps[..(campaign.lastIndex + 1)], map => person.campaign.stars[map.mapInfo!.mapId] = 1));
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.WaitUntil(() => FindMain() != null);
        Assert.Equal(NameOf(Array.FindIndex(campaign.maps, map => map.isHidden)), FindMain()!.label.text);
    }

    [Fact]
    public void AClosedLandLeadsToTheMedalsThatOpenIt()
    {
        Change(person => Array.ForEach(campaign.maps, map => person.campaign.stars[map.mapInfo!.mapId] = 1));
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, CampaignManager.GetCampaignMapInfoGroups().Last()));
        driver.WaitUntil(() => FindMain() != null);
        driver.Click("The Green Valley");
        driver.WaitUntil(() => FindMain()?.label.text == $"{NameOf(0)}: Normal");
    }

    [Fact]
    public void LandIsShownLargerAfterAllCampaignsAreWon()
    {
        var lands = CampaignManager.GetCampaignMapInfoGroups();
        var (before, after) = (WinAllBut(1), WinAllBut(0));
        Assert.Null(FindMain());
        Assert.True(after > before);

        float WinAllBut(int left)
        {
            var won = lands.SelectMany(land => land.maps).SkipLast(left);
            Change(person => person.campaign.stars = won.ToDictionary(map => map.mapInfo!.mapId, _ => 4));
            foreach (var land in lands)
                for (var i = 0; i < land.maps.Length; i++) SeenVictories.Set(land, i, CampaignManager.GetMaxCompletedComplexity(land, i));
            WindowSystem.Current?.HideAtOnce();
            WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
            driver.Run(3);
            return driver.Find(NameOf(0)).placeOnStage.width;
        }
    }

    [Theory]
    [InlineData(1280, 720, 1)]
    [InlineData(1024, 600, 1)]
    [InlineData(640, 360, 1.6f)]
    [InlineData(720, 1280, 1)]
    public void MainButtonDoesntCoverOtherButtons(int width, int height, float scale)
    {
        driver.Resize(width, height, scale);
        Change(person => Array.ForEach(campaign.maps, map => person.campaign.stars[map.mapInfo!.mapId] = 4));
        AutomaticDifficulty.Change(AIComplexity.Hard);
        foreach (var land in CampaignManager.GetCampaignMapInfoGroups())
        {
            for (var i = 0; i < land.maps.Length; i++) SeenVictories.Set(land, i, CampaignManager.GetMaxCompletedComplexity(land, i));
            var screen = WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, land))!;
            driver.Run(3);
            var undo = driver.Find("Stay at: Easy");
            WindowObject[] row = [FindMain()!, undo.FindInParents<PanelComponent>()!];
            Assert.All(screen.FindAllInChildren<ButtonComponent>().Where(other => other != row[0] && other != undo && other.isActiveInTree),
                other => Assert.DoesNotContain(row, part => part.placeOnStage.Overlaps(other.placeOnStage)));
            screen.HideAtOnce();
        }
    }

    [Fact]
    public void MainScreenLeadsToNextBattleInThreePresses()
    {
        Win(0);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        driver.Click(NameOf(1));
        driver.Run(3);
        Assert.IsType<CampaignScreen>(WindowSystem.Current);
        driver.Click(NameOf(1));
        driver.Settle();
        driver.Click("To battle!");
        driver.Settle();
        Assert.True(WindowSystem.IsOpen<GameplayScreen>());
    }

    [Fact]
    public void AClosedMapSaysWhatOpensIt()
    {
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Settle();
        driver.Click("icon/lock");
        driver.Settle();
        Assert.Contains($"Win {NameOf(0)} first", driver.Dump());
        Assert.False(WindowSystem.IsOpen<CampaignMapInfoScreen>());
    }

    /// <summary>Some maps lie close below the medals of their neighbours, and to hidden ones no road leads.</summary>
    [Fact]
    public void ArrowToNextMapCoversNoMapButtons()
    {
        var lands = CampaignManager.GetCampaignMapInfoGroups().ToArray();
        var won = new List<ClientDataTO.CampaignTO.ItemTO>();
        foreach (var land in lands)
            foreach (var map in land.maps)
            {
                if (NextMap.Find(land) is { } next) AssertShowsTheWay(land, next);
                won.Add(new() { stars = 4, mapIds = [map.mapInfo!.mapId] });
                player.binData.campaign.SetData(new() { items = [.. won] });
                SeenVictories.Set(land, Array.IndexOf(land.maps, map), AIComplexity.Expert);
            }
        Assert.All(lands, land => Assert.Null(NextMap.Find(land)));

        void AssertShowsTheWay(CampaignMapInfo land, NextMap next)
        {
            WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, land));
            driver.Settle();
            var places = WindowSystem.Current!.FindAllInChildren<ButtonComponent>()
                .Where(place => place.active && place.GetType().BaseType!.Name == "PlaceButtonComponent").Select(place => place.placeOnStage).ToArray();
            var arrows = driver.stage.root.FindAllInChildren<CampaignLandView>().Last().shownArrows.ToArray();
            Assert.True(next.index == 0 || arrows.Length > 0, next.map.name);
            foreach (var (tail, tip) in arrows)
            {
                Assert.InRange(Vector2.Distance(tail, tip), 35, 90);
                foreach (var point in new[] { tail, (tail + tip) / 2, tip }) Assert.DoesNotContain(places, bounds => bounds.Contains(point));
            }
        }
    }

    /// <summary>Players who choose their own way over the land needn't look for it again after each battle.</summary>
    [Fact]
    public void KeyNavigationStartsAtLastPlayedMap()
    {
        var last = campaign.territories.GetNeighbours(2).Max();
        WinBefore(0, 1, 2);
        Assert.Equal(NameOf(3), FindStart());
        CampaignManager.StartMap(pictures, campaign, last, AIComplexity.Easy);
        Assert.Equal(NameOf(last), FindStart());
        WinBefore(0, 1, 2, last);
        Assert.Contains(FindStart(), campaign.territories.GetNeighbours(last).Select(NameOf));

        void WinBefore(params int[] won)
        {
            Win(won);
            foreach (var index in won) SeenVictories.Set(campaign, index, AIComplexity.Normal);
        }

        string FindStart()
        {
            foreach (var window in WindowSystem.Windows.ToArray()) window.HideAtOnce();
            WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
            driver.Settle();
            return ((ButtonComponent)WindowSystem.Current!.GetNavigationDefault()!).label.text;
        }
    }

    [Fact]
    public void SelectedWonMapShowsBestTime()
    {
        player.binData.campaign.SetCompleted(new() { game = campaign.maps[0].mapInfo!.mapId, stars = 2, time = 65 });
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(5);
        Assert.DoesNotContain("1:05", driver.Dump());
        WindowInput.Select(WindowSystem.Current!.FindInChildren<ButtonComponent>(place => place.label.text == NameOf(0)));
        driver.Key(Stage.Input.Key.Shift);
        driver.Run(1);
        Assert.Contains("1:05", driver.Dump());
    }

    [Fact]
    public void NextMapCanBeOpenedDuringLandAnimation()
    {
        Win(0);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(1);
        driver.Click("icon/lock"); // the next map, still locked
        driver.Run(3);
        Assert.IsType<CampaignMapInfoScreen>(WindowSystem.Current);
    }

    [Fact]
    public void TheDifficultyIsRememberedAsSoonAsItIsChosen()
    {
        Assert.Contains("text \"Easy, with a lesson\"", Open());
        driver.Click("Hard");
        WindowSystem.Current!.HideAtOnce();
        Assert.Contains("text \"Hard, without the lesson\"", Open());

        Win(0);
        foreach (var task in Enum.GetValues<FingerTask>()) CompletedBeginnerTasks.Set(task, isKnown: true);
        WindowSystem.Current.HideAtOnce();
        Assert.DoesNotContain("lesson", Open()); // whoever has learned it all just plays

        string Open()
        {
            WindowSystem.Show<CampaignMapInfoScreen>(screen => screen.OnParametersPass(pictures, campaign, 0));
            driver.Settle();
            return driver.Dump();
        }
    }

    [Fact]
    public void SkippedLessonIsNoLongerAnnounced()
    {
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.WaitUntil(() => FindMain() != null);
        Assert.Contains("with a lesson", driver.Dump());
        driver.Click(FindMain()!);
        driver.WaitUntil(() => driver.Dump().Contains("\"I know all that\""));
        driver.Click("I know all that");
        driver.Run(1);
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        driver.Settle();
        Assert.NotNull(FindMain());
        Assert.DoesNotContain("with a lesson", driver.Dump());
    }

    /// <summary>New land counts as shown even if the player leaves before the animation has ended.</summary>
    [Fact]
    public void NewLandIsRevealedOnce()
    {
        Win(0, 1);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        Assert.Equal(AIComplexity.Any, SeenVictories.Get(campaign, 0));
        driver.Run(5);
        Assert.Equal([AIComplexity.Normal, AIComplexity.Normal, AIComplexity.Any],
            Enumerable.Range(0, 3).Select(index => SeenVictories.Get(campaign, index)));
    }

    /// <summary>Otherwise an empty frame would be visible first.</summary>
    [Fact]
    public void TheNextMapComesIntoViewTogetherWithItsPicture()
    {
        Win(0, 1);
        var screen = WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign))!;
        var next = screen.FindAllInChildren<ButtonComponent>().Single(button => button.label.text == NameOf(2))
            .FindAllInChildren<MapPictureComponent>().Single();
        while (!next.isVisible) driver.Run();
        var bounds = next.placeOnStage;
        for (var i = 0; i < 2; i++)
        {
            Snapshot.Take(_ => { }, Vector2.one, pictures, scale: 2).Dispose(); // drops all images, as can happen after a battle
            using var seen = driver.Draw(pictures);
            var colors = Enumerable.Range((int)bounds.xMin, (int)bounds.width).Select(x => seen.GetPixel(x, (int)bounds.center.y));
            Assert.InRange(colors.Distinct().Count(), 12, int.MaxValue); // the frame alone has six colours
        }
    }

    [Fact]
    public void CampaignScreenAnnouncesPossibleHeroUpgrade()
    {
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(3);
        Assert.DoesNotContain("To level 2", driver.Dump());
        Change(person => (person.heroes[0].souls, person.balance[Currency.Gold]) = (5, 100));
        driver.Run(1);
        Assert.Contains("To level 2", driver.Dump());
    }

    [Fact]
    public void LockedLandCanBeBought()
    {
        OpenFromStart(FeatureId.Shop); // before that, nothing has a price
        Change(person => person.balance[Currency.Gold] = 2000);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(3);
        driver.Click("The Far North");
        driver.Settle();
        Assert.DoesNotContain("icon/lock", driver.Dump()); // only lands are visible
        driver.Click("Open it now");
        driver.Settle();
        Assert.Contains("text \"The Far North\"", driver.Dump().Split(nameof(ConfirmationPopupScreen))[1]); // the name of what is being bought
        driver.Click("Buy it");
        driver.Settle();
        driver.Run(1);
        Assert.Contains("Frost Fair", driver.Dump());
        Assert.Equal(500, player.resources.gold);
    }

    /// <summary>The player returns from a battle to the same window.</summary>
    [Fact]
    public void ANewlyUnlockedCampaignIsHighlighted()
    {
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(3);
        Assert.Contains("\"The Far North\"\n", driver.Dump());
        Change(person => Array.ForEach(campaign.maps[..5], map => person.campaign.stars[map.mapInfo!.mapId] = 4));
        Assert.Contains("\"The Far North\" (1)", driver.Dump());
    }

    [Fact]
    public void MainScreenLeadsToLastViewedLand()
    {
        Change(person => Array.ForEach(campaign.maps[..5], map => person.campaign.stars[map.mapInfo!.mapId] = 4));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        driver.Click(NameOf(5));
        driver.Run(8);
        driver.Click("The Far North");
        driver.Run(3);
        driver.Click("icon/back");
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.Contains("Frost Fair", driver.Dump());
    }

    [Fact]
    public void MainScreenAnimatesOpeningOfNextLand()
    {
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Change(person => Array.ForEach(campaign.maps[..(campaign.lastIndex + 1)], map => person.campaign.stars[map.mapInfo!.mapId] = 2));
        driver.Click("Frost Fair");
        driver.Run(0.3f);
        Assert.False(WindowSystem.IsOpen<CampaignScreen>());
        driver.Run(3);
        Assert.IsType<CampaignScreen>(WindowSystem.Current);
    }

    /// <summary>Nothing on the land hints at a hidden place before it is open.</summary>
    [Fact]
    public void HiddenMapAppearsOnceItIsOpen()
    {
        var opening = campaign.events.Single();
        Win(opening.needToCompleteIndexes![1..]);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(8);
        Assert.DoesNotContain(NameOf(opening.index), driver.Dump());
        Win(opening.needToCompleteIndexes);
        WindowSystem.Current!.HideAtOnce();
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(8);
        driver.Click(NameOf(opening.index));
        driver.Settle();
        Assert.IsType<CampaignMapInfoScreen>(WindowSystem.Current);
    }

    [Fact]
    public void MedalChestCanBeOpenedOnlyOnce()
    {
        Change(person => person.campaign.stars[campaign.maps[0].mapInfo!.mapId] = 4);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(3);
        driver.Click("4/8");
        driver.Settle();
        var rewards = new CampaignRewards(campaign);
        Assert.Equal((1, rewards.chests[1].id), (rewards.readyChests, rewards.nextChest?.id));
        var reward = WindowSystem.Current!.FindInChildren<RewardItemComponent>(reward => reward.isReady)!;
        driver.Click(reward);
        driver.Settle();
        Assert.Equal(0, new CampaignRewards(campaign).readyChests);
        Assert.False(reward.isReady);
    }

    /// <summary>Newcomers see one row of chests, with the same number on the land and on the page of its chests.</summary>
    [Fact]
    public void TreasureIsHiddenBeforeFirstSeason()
    {
        Change(person => person.campaign.stars[campaign.maps[0].mapInfo!.mapId] = 4);
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(3);
        Assert.DoesNotContain("Dig up treasure", driver.Dump());
        driver.Click("4/8");
        driver.Settle();
        Assert.Equal("4/8", WindowSystem.Current!.FindInChildren<TextComponent>(text => text.text.Contains('/'))!.text);
        Assert.DoesNotContain("Treasure", driver.Dump());
    }

    [Fact]
    public void BoughtTreasureGivesReadyRewardsAtOnce()
    {
        server.economy.start.Find(FeatureId.Season)!.matches = 0;
        Change(person =>
        {
            person.balance[Currency.Gems] = 70;
            foreach (var map in campaign.maps[..2]) person.campaign.stars[map.mapInfo!.mapId] = 4;
        });
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        driver.Run(3);
        driver.Click("Dig up treasure");
        driver.Settle();
        Assert.Contains("Rewards at once: 2", driver.Dump());
        driver.Click(WindowSystem.Current!.FindInChildren<CostButtonComponent>(_ => true)!);
        driver.Settle();
        driver.Click("Buy it");
        driver.Settle();
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
        var rewards = new CampaignRewards(campaign);
        Assert.Equal((10, true, 2), (player.resources.gems, rewards.hasTreasure, rewards.treasure.Count(rewards.IsTaken)));
        Assert.Equal(2, rewards.readyChests); // they are still ready
    }

    /// <summary>The player has come from the first land to the wardrobe; the look is won in the second land.</summary>
    [Fact]
    public void LockedSkinLeadsToLandWhereItIsWon()
    {
        const int judge = 8, look = 3;
        Change(person => person.heroes.Add(new() { clientId = judge }));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign));
        WindowSystem.Show<SkinsChooserScreen>(screen => screen.OnParametersPass(pictures, judge, SkinsType.Heroes));
        driver.Settle();
        driver.Click(Stage.Texts.Localization.Get(new ProfileSkin(player.GetHeroItem(judge)!, SkinsType.Heroes, look).info.GetTitle()));
        driver.Settle();
        driver.Click("Show me");
        driver.Run(3);
        Assert.IsType<CampaignScreen>(WindowSystem.Current);
        Assert.Contains("text \"The Far North\"", driver.Dump());
    }

    [Fact]
    public void IntroFilmIsShownOnlyOnFirstVisitOfLand()
    {
        foreach (var (seen, _) in player.binDataRaw.Find("Films.Seen.").ToArray()) player.binDataRaw.Set("Films.Seen." + seen, 0);
        Win(0);
        for (var visit = 0; visit < 2; visit++)
        {
            var screen = WindowSystem.Show<CampaignScreen>(screen => screen.OnParametersPass(pictures, campaign))!;
            driver.Run(1);
            Assert.Equal(visit == 0, WindowSystem.Current is FullscreenVideoScreen);
            for (var press = 0; visit == 0 && press < 2; press++) driver.Key(Stage.Input.Key.Space);
            driver.Run(3);
            Assert.Same(screen, WindowSystem.Current);
            Assert.Equal(AIComplexity.Normal, SeenVictories.Get(campaign, 0));
            screen.HideAtOnce();
        }
    }

    private void Change(Action<Person> change)
    {
        server.Change(player.serverUserId, change);
        ServerTables.instance.Fetch();
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    private static ButtonComponent? FindMain() => WindowSystem.Current!.FindInChildren<ButtonComponent>(
        button => button is { kind: ButtonKind.Next, isActiveInTree: true });

    private string NameOf(int index) => Stage.Texts.Localization.Get(campaign.maps[index].mapInfo!.GetTitle());

    private void Win(params int[] won) => player.binData.campaign.SetData(new()
    {
        items = [new() { stars = 2, mapIds = [.. won.Select(index => campaign.maps[index].mapInfo!.mapId)] }],
    });
}
