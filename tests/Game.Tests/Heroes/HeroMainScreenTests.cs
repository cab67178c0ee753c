using Game.Tests.Online;
using KX;
using Server.People;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Heroes;
using VL2.Matches;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Heroes;

/// <summary>Tests for the page on which heroes are improved, with the real game server.</summary>
public sealed class HeroMainScreenTests : NewcomerTest
{
    private const int Marshal = 1, Icewright = 2, Burrower = 7, Judge = 8;

    private static ProfileHero marshal => player.GetHeroItem(Marshal)!;

    [Fact]
    public void ALevelIsBoughtWithSoulsAndGold()
    {
        Open(Marshal, hero => hero.souls = 5, gold: 100);
        driver.Click("To level 2");
        driver.Run(3);
        Assert.Equal((2, 2, 40), (marshal.level, marshal.souls, player.resources.gold));
        Assert.Contains("To level 3", driver.Dump());
    }

    [Fact]
    public void HeroOfCurrentEventShowsMissingPoints()
    {
        var stage = Array.Find(server.economy.events, rules => rules.name == "OpenStage")!;
        stage.weeks = [.. Enumerable.Range(1, EventOccurrence.WeeksOfYear)];
        OpenPart(FeatureId.Events);
        Open(Judge);
        Assert.InRange(player.heroEvent.CountPointsTo(Judge)!.Value, 60, 300);
        Assert.Contains($"Points to go: {player.heroEvent.CountPointsTo(Judge)}", driver.Dump());
    }

    [Fact]
    public void MissingSoulsLeadToBattleWithThatHero()
    {
        Open(Marshal, gold: 100);
        HeroesManager.instance.chosen = HeroesManager.GetInfo(Judge)!;
        driver.Click("To level 2");
        driver.Settle();
        Assert.IsType<ResourceFinderScreen>(WindowSystem.Current);
        Assert.Contains("Battles that this hero leads bring some", driver.Dump());
        driver.Click("To battle");
        driver.Settle();
        Assert.Equal((1, Marshal), (marshal.level, HeroesManager.instance.chosen.clientId));
    }

    /// <summary>A level can also help all heroes, and give points for the tree.</summary>
    [Fact]
    public void NewLevelCanHelpAllHeroesAndGiveTreePoint()
    {
        Open(Marshal, hero => (hero.level, hero.souls) = (4, 10), gold: 1000);
        var points = marshal.skills.passiveTreePoints;
        driver.Click("To level 5");
        driver.Run(3);
        Assert.Contains("New for all your heroes", driver.Dump());
        Assert.Equal(points + 1, marshal.skills.passiveTreePoints);
    }

    /// <summary>What the next level brings is shown above the button, and the page has space reserved for it.</summary>
    [Fact]
    public void LevelButtonStaysInPlaceAfterLevelUp()
    {
        OpenPart(FeatureId.Gear);
        Open(Marshal, hero => (hero.level, hero.souls) = (3, 20), gold: 1000);
        var bounds = FindButton();
        driver.ClickAt(bounds.center);
        driver.Run(3);
        Assert.Contains("Level 5: better gear", driver.Dump());
        Assert.Equal(bounds, FindButton());

        static Rect FindButton()
            => WindowSystem.Current!.FindAllInChildren<CostButtonComponent>().First(button => button.isActiveInTree).placeOnStage;
    }

    /// <summary>What counts only in battles against other players is collected without notices until then.</summary>
    [Fact]
    public void NewcomersMeetTrainingAndRanksWhenHeroLeaguesOpen()
    {
        string[] ways = ["Training", "Road", "Rank 1"];
        Open(Marshal, hero => (hero.souls, hero.roadPoints) = (10, 50), gold: 60);
        driver.Click("To level 2");
        driver.Run(3);
        Assert.DoesNotContain(ways, driver.Dump().Contains);
        Assert.Equal((2, 1, false), (marshal.level, marshal.skills.passiveTreePoints, HeroBadgeCounts.Has(marshal)));

        OpenPart(FeatureId.HeroLeagues);
        Open(Marshal);
        Assert.All(ways, way => Assert.Contains(way, driver.Dump()));
        Assert.True(HeroBadgeCounts.Has(marshal));
    }

    /// <summary>The owner of a server can disable a feature. What is merely introduced together with it must still appear.</summary>
    [Fact]
    public void TrainingOpensEvenIfLeaguesAreDisabled()
    {
        server.economy.start.features.Single(feature => feature.name == FeatureId.HeroLeagues).matches = 1_000_000;
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = 50 });
        Open(Marshal);
        Assert.Contains("Training", driver.Dump());
        Assert.DoesNotContain("League", driver.Dump());
    }

    [Fact]
    public void TrainingIsVisibleIfHeroHasLearnedSkills()
    {
        Open(Marshal, hero => hero.learned[1] = 1);
        Assert.Contains("Training", driver.Dump());
        Assert.DoesNotContain("Rank 1", driver.Dump());
    }

    [Fact]
    public void MissingGoldLeadsToRewardsOnHeroRoads()
    {
        OpenPart(FeatureId.HeroLeagues);
        Open(Marshal, hero => (hero.souls, hero.roadPoints) = (10, 50), gold: 10);
        driver.Click("To level 2");
        driver.Settle();
        Assert.IsType<ResourceFinderScreen>(WindowSystem.Current);
        Assert.Equal(1, marshal.level);
        Assert.Contains("on the roads of your heroes: 30", driver.Dump());
        driver.Click("Take it");
        driver.Run(1);
        Assert.Equal(40, player.resources.gold);
    }

    [Fact]
    public void ProgressOfFirstRatedBattlesReplacesRating()
    {
        OpenPart(FeatureId.HeroLeagues);
        Open(Marshal, hero => SetRatedBattles(hero, 3));
        driver.Click("First rated battles: 3/5");
        driver.Run(1);
        Assert.Contains("Still to fight: 2", driver.Dump());
        Assert.DoesNotContain("in a higher league", driver.Dump());
    }

    [Fact]
    public void TheRatingTellsWhereTheNextLeagueBegins()
    {
        OpenPart(FeatureId.HeroLeagues);
        Open(Marshal, hero =>
        {
            SetRatedBattles(hero, 5);
            hero.eloRating = 50; // where a league begins
        });
        driver.Click("50");
        driver.Run(1);
        Assert.Contains("From 120 on the hero begins the week in a higher league", driver.Dump());
        Assert.Contains("Victory: +12, defeat: −4", driver.Dump());
    }

    [Fact]
    public void MissingRankLeadsToHeroRoad()
    {
        Open(Marshal, hero => (hero.level, hero.souls) = (10, 100), gold: 5000);
        driver.Click("Rank 2 comes first");
        driver.Settle();
        Assert.IsType<HeroTrophyRoadScreen>(WindowSystem.Current);
    }

    /// <summary>Ranks are earned just by playing, so they can be ahead of the hero's level.</summary>
    [Fact]
    public void RankProgressIsVisibleBeforeTheLevelIsReached()
    {
        Open(Marshal, hero => (hero.level, hero.roadPoints) = (8, 250));
        Assert.Contains("Up to level 20", driver.Dump());
        Assert.Contains("progress 40%", driver.Dump());
    }

    [Fact]
    public void HeroAtHighestLevelHasNoLevelButton()
    {
        Open(Marshal, hero => (hero.level, hero.roadPoints) = (30, 2000), gold: 5000);
        Assert.Contains("The highest level!", driver.Dump());
        Assert.DoesNotContain("To level", driver.Dump());
    }

    [Fact]
    public void BoughtHeroJoinsEarlyAndBecomesLeader()
    {
        OpenFromStart(FeatureId.PlayerLevel, FeatureId.Shop);
        Open(Judge, gems: 80);
        Assert.Contains("Joins you at player level 9", driver.Dump());
        driver.Click("Invite them now");
        driver.Settle();
        driver.Click("Buy it");
        driver.Run(3);
        Assert.Equal((1, 0), (player.GetHeroItem(Judge)!.level, player.resources.gems));
        Assert.Equal(Judge, HeroesManager.instance.leader.clientId);
        Assert.Contains("To level 2", driver.Dump());
    }

    /// <summary>"Play" still starts with the hero whom the player has chosen.</summary>
    [Fact]
    public void LockedHeroesCanBeTriedInAMatch()
    {
        Open(Judge);
        driver.Click("Try in battle");
        driver.Settle();
        Assert.Equal(Judge, WindowSystem.Find<GameplayScreen>()!.gameplay.actor!.heroInfo!.clientId);
        Assert.Equal(Marshal, HeroesManager.instance.leader.clientId);
    }

    [Fact]
    public void ViewedHeroBecomesLeaderOnlyByButton()
    {
        Open(Icewright);
        Assert.Equal(Marshal, HeroesManager.instance.leader.clientId);
        driver.Click("Lead the army");
        driver.Run();
        Assert.Equal(Icewright, HeroesManager.instance.leader.clientId);
        Assert.Contains("Leads your army", driver.Dump());
    }

    /// <summary>
    /// Heroes who can still win gold today come first, then those who can be improved, then those who were played most; heroes who haven't joined
    /// come in the order in which they will.
    /// </summary>
    [Fact]
    public void HeroesAreSortedByRelevance()
    {
        OpenFromStart(FeatureId.PlayerLevel); // beginners only see their leader
        server.Change(player.serverUserId, person =>
        {
            person.heroes.Find(hero => hero.clientId == Marshal)!.victoriesToday = 3;
            person.heroes.Add(new() { clientId = Judge, souls = 10 });
            person.heroes.Add(new() { clientId = Burrower, statistic = { total = { groups = { [MatchGroup.All] = new() { games = 7 } } } } });
        });
        Open(Marshal, gold: 1000);
        Assert.Equal([Judge, Burrower, Icewright, Marshal, 3, 4, 5, 6], HeroSortOrder.GetAll().Select(hero => hero.clientId));
        driver.PressPad(PadButton.RightShoulder); // wraps around to the first hero
        Assert.Contains("selector \"Judge\"", driver.Dump());
    }

    [Fact]
    public void WardrobeButtonDoesntCoverHeroInLargeInterface()
    {
        server.Change(player.serverUserId, person => person.wardrobe.heroes[Marshal] = new() { owned = [1] });
        Open(Marshal);
        driver.Resize(1280, 720, 1.45f);
        driver.Settle();
        var screen = WindowSystem.Find<HeroMainScreen>()!;
        var door = screen.FindAllInChildren<ButtonComponent>().Single(button => button.isActiveInTree && button.meaning == "Wardrobe|Heroes");
        Assert.False(door.placeOnStage.Overlaps(screen.FindInChildren<HeroViewComponent>()!.placeOnStage));
    }

    private static void SetRatedBattles(OwnedHero hero, int count) => hero.statistic.total.groups[MatchGroup.Melees] = new() { games = count };

    /// <param name="change">Changes to the hero before the page opens.</param>
    private void Open(int hero, Action<OwnedHero>? change = null, int gold = 0, int gems = 0)
    {
        server.Change(player.serverUserId, person =>
        {
            (person.balance[Currency.Gold], person.balance[Currency.Gems]) = (gold, gems);
            if (person.FindHero(hero) is not { } own) return;
            change?.Invoke(own);
            foreach (var (group, fought) in own.statistic.total.groups) person.statistic.total.groups[group] = fought;
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        WindowSystem.Show<HeroMainScreen>(screen => screen.OnParametersPass(pictures, hero));
        driver.Settle();
    }
}
