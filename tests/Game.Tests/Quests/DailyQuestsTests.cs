using Game.Tests.Online;
using KX;
using Server.Economy;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Matches;
using VL2.Menu;
using VL2.Quests;
using VL2.Rewards;
using VL2.Seasons;
using VL2.ServerApi;
using VL2.UI;

namespace Game.Tests.Quests;

/// <summary>Tests for the page of quests in the main menu, with the real server.</summary>
public sealed class DailyQuestsTests : NewcomerTest
{
    public DailyQuestsTests()
    {
        season.matches = events.matches = 0;
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
    }

    private Start.Feature season => server.economy.start.Find(FeatureId.Season)!;
    private Start.Feature events => server.economy.start.Find(FeatureId.Events)!;

    /// <summary>Events can lead to the page before quests open.</summary>
    [Fact]
    public void LockedQuestsPageShowsBattlesToGoAndDailyGifts()
    {
        Assert.DoesNotContain("\"Quests\"", driver.Dump());
        OpenBeforeQuests();
        Assert.Contains($"0 / {CountBattlesUntil(FeatureId.Quests)}", driver.Dump());
        Assert.Equal(3, new QuestsTabCounter().Count);
        var (take, before) = (driver.Find("Take").placeOnStage.center, player.resources);
        driver.ClickAt(take);
        driver.Run(1);
        Assert.Equal(before.gold + 30, player.resources.gold);
        Assert.Equal(2, new QuestsTabCounter().Count);

        server.isGone = true; // what is known can still be viewed
        driver.Click("Home");
        OpenBeforeQuests();
        Assert.Equal(ButtonKind.Next, ((ButtonComponent)WindowInput.FindAt(take)!).kind);
    }

    [Fact]
    public void LockedQuestsPageStartsBattleWithOneClick()
    {
        OpenBeforeQuests();
        driver.Click("To battle");
        driver.Run(1);
        Assert.True(WindowSystem.IsOpen<WaitingScreen>() || WindowSystem.IsOpen<MatchScreen>(), driver.Dump());
    }

    [Fact]
    public void GiftButtonStaysInPlaceAfterDoubledGift()
    {
        OpenFromStart(FeatureId.Shop); // before that, gifts can't be doubled
        Play();
        Open();
        var take = driver.Find("Take").placeOnStage;
        driver.Click("Take double: Gold");
        driver.Settle();
        Assert.DoesNotContain("Take double", driver.Dump());
        Assert.Equal(take, driver.Find("Take").placeOnStage);
    }

    [Fact]
    public void FlyingCardNameDoesntCoverGiftButton()
    {
        OpenFromStart(FeatureId.Shop); // before that, the card is the last gift
        Play();
        Open();
        var take = driver.Find("Take");
        for (var gift = 0; gift < 2; gift++)
        {
            driver.Click(take);
            driver.Run(0.5f);
        }
        var names = WindowSystem.root.FindAllInChildren<FlyingName>().Select(name => name.ground).ToArray();
        Assert.NotEmpty(names);
        Assert.DoesNotContain(names, take.placeOnStage.Overlaps);
    }

    /// <summary>Players press without looking, so the button must still be there when the last gift has arrived.</summary>
    [Fact]
    public void OneButtonClaimsAllRewardsByRepeatedPresses()
    {
        Play(CountMuch);
        Open();
        var take = driver.Find("Take").placeOnStage.center;
        driver.Move(take);
        for (var press = 0; press < 2000 && new QuestsTabCounter().Count > 0; press++)
        {
            driver.Press(take);
            driver.Release(take);
            if (press % 2 == 0) driver.Run();
        }
        Assert.Equal(0, new QuestsTabCounter().Count);
    }

    [Fact]
    public void MatchMenuShowsQuestProgressOfRunningMatch()
    {
        Play();
        var quest = QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY)[0];
        var ofMatch = new PlayerStatistic();
        ofMatch.values.Set((PlayerStatistic.Key)quest.counts![0], 1);
        var list = new QuestsInMatchComponent();
        list.UpdateInfo(ofMatch);
        Assert.Equal(1 / (float)quest.maxProgress, list.FindInChildren<ProgressComponent>()!.value, 0.001f);
        ofMatch.values.Set((PlayerStatistic.Key)quest.counts[0], 500_000);
        list.UpdateInfo(ofMatch);
        Assert.Equal(1, list.FindInChildren<ProgressComponent>()!.value);
    }

    /// <summary>The season has more quests than the day, and many of them are nearly complete at some time.</summary>
    [Fact]
    public void MatchMenuShowsFewQuestsWithDailyOnesFirst()
    {
        Play();
        var today = QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY);
        foreach (var quest in QuestsManager.GetQuests().Except(today)) quest.progress = quest.maxProgress - 1;
        var list = new QuestsInMatchComponent();
        list.UpdateInfo(new());
        Assert.Equal([0, 0, 0, 1], list.FindAllInChildren<ProgressComponent>().Select(bar => MathF.Round(bar.value)));
    }

    [Fact]
    public void MatchMenuCountsCastsForCardQuest()
    {
        Play(person => person.quests.daily = [new() { id = 99, card = 7, matches = 2 }]);
        var ofMatch = new PlayerStatistic();
        ofMatch.values.Set(PlayerStatistic.Key.SkillSlot2, 3);
        var list = new QuestsInMatchComponent();
        list.UpdateInfo(ofMatch, 5, 7);
        var needed = QuestsManager.GetQuests().Single(quest => quest.skillId == 7).maxProgress;
        Assert.Equal(3f / needed, list.FindInChildren<ProgressComponent>()!.value, 0.001f);
    }

    [Theory]
    [InlineData(100, false)]
    [InlineData(0, true)]
    public void SeasonQuestsAppearOnceSeasonIsUnlocked(int matches, bool isOpen)
    {
        (season.matches, season.earlier) = (matches, null);
        Play();
        Open();
        Assert.Equal(isOpen, driver.Dump().Contains("This season"));
        Assert.Equal(isOpen, QuestsManager.GetQuests().Any(quest => quest.slot is QuestSlot.SEASON or QuestSlot.COMPLEX));
    }

    /// <summary>Newcomers see few pages. Players who plan a battle for several quests see them all together.</summary>
    [Theory]
    [InlineData(100, false)]
    [InlineData(0, true)]
    public void ExperiencedPlayersHaveAPageWithAllQuests(int matches, bool isShown)
    {
        (season.matches, season.earlier) = (matches, null);
        Play();
        Open();
        Assert.Equal(isShown, driver.Dump().Contains("button \"All\""));
        if (!isShown) return;
        driver.Click("All");
        driver.Settle();
        var ofWeek = MetaQuestsManager.GetData().GetQuestsByType(MetaQuestType.WEEKLY);
        var lists = new[] { QuestSlot.DAILY, QuestSlot.SEASON }.Select(QuestsManager.GetSeasonQuestsBySlots).ToArray();
        Assert.DoesNotContain(lists, list => list.Length == 0);
        Assert.Equal(lists.Sum(list => list.Length) + ofWeek.Length, FindCards().Length);
    }

    /// <summary>The page would be empty. The others say when there will be new quests.</summary>
    [Fact]
    public void ThePageOfAllQuestsIsHiddenWhenAllAreDone()
    {
        Play(person => person.quests.daily.Concat(person.season.quests).ToList().ForEach(quest => quest.taken = true));
        Open();
        Assert.Contains("This season", driver.Dump());
        Assert.DoesNotContain("button \"All\"", driver.Dump());
    }

    /// <summary>For newcomers, progress in achievements and in the daily and weekly roads is collected without notices.</summary>
    [Fact]
    public void HiddenQuestRewardsAreClaimableOnceEventsUnlock()
    {
        (events.matches, events.earlier, season.matches, season.earlier) = (100, null, 100, null);
        Play(CountMuch);
        Open();
        Assert.DoesNotContain("This week", driver.Dump());
        Assert.DoesNotContain("Deeds", driver.Dump());
        Assert.Equal(2 + 3, new QuestsTabCounter().Count); // gifts without the gem, for which there is no market yet, and quests
        for (var taken = 0; taken < 5; taken++)
        {
            driver.Click("Take");
            driver.Run(1);
        }
        Assert.Equal(0, new QuestsTabCounter().Count);
        events.matches = 0;
        Play();
        driver.Click("Deeds");
        var achievements = FindCards().Length;
        Assert.InRange(achievements, 1, 20);
        Assert.InRange(new QuestsTabCounter().Count, achievements + 5, 100); // one step of each achievement, and the daily road
    }

    [Fact]
    public void ClaimingQuestsDoesntMoveOtherQuests()
    {
        OpenFromStart(FeatureId.Shop); // before that, no quests are for sale
        Play(CountMuch);
        Open();
        var (places, gold, road) = (FindCards(), player.resources.gold, FindRoad().placeOnStage);
        Assert.Equal(3, places.Length);
        foreach (var place in new[] { 0, 2, 1 })
        {
            Assert.Equal(places, FindCards());
            driver.ClickAt(places[place].center);
            driver.Run(0.3f);
        }
        Assert.Equal(gold + 20 + 30 + 40, player.resources.gold);
        Assert.Empty(FindCards());
        Assert.Equal(road, FindRoad().placeOnStage);
        driver.ClickAt(places[1].center); // where more quests are for sale now
        driver.Run(1);
        Assert.Contains("More quests for today", driver.Dump());
        driver.Click("Cancel");
        driver.Settle();
        driver.Click("This season");
        driver.ClickAt(FindCards()[0].center);
        driver.Run(1);
        Assert.Equal(gold + 90 + 20, player.resources.gold);
        driver.Click("Home");
        Open();
        driver.Click("This season");
        Assert.Contains("The next big wish", driver.Dump());
    }

    [Fact]
    public void ClaimedQuestDoesntReplayItsProgress()
    {
        Play(CountMuch);
        Open();
        driver.ClickAt(FindCards()[0].center);
        driver.Run(0.1f);
        Assert.Equal(1, WindowSystem.root.FindAllInChildren<QuestTaskItemComponent>().First().FindInChildren<ProgressComponent>()!.value);
    }

    [Fact]
    public void QuestsCanBeExchangedFreeOnceADayAndMoreBoughtForGems()
    {
        OpenFromStart(FeatureId.Shop); // before that, no quests are for sale
        Play();
        Open();
        foreach (var (button, price) in new[] { ("Another one, free", 0), ("Another one", 3) })
        {
            var (quest, gems) = (QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY)[0], player.resources.gems);
            driver.ClickAt(FindCards()[0].center);
            driver.Settle();
            Assert.Contains("Suns", driver.Dump());
            driver.Click("Another quest");
            Assert.Equal(price == 0, driver.Dump().Contains("Free exchanges left today: 1"));
            driver.Click(button);
            driver.Run(1);
            Assert.Equal(gems - price, player.resources.gems);
            Assert.DoesNotContain(QuestsManager.GetQuests(), other => other.id == quest.id);
            Assert.False(WindowSystem.IsOpen<QuestReplaceScreen>());
        }

        Play(person => person.quests.daily.ForEach(quest => quest.taken = true));
        driver.Click("More!");
        driver.Settle();
        driver.Click("Buy it"); // it is most of what they have
        driver.Run(1);
        Assert.Equal(20 - 3 - 10, player.resources.gems);
        Assert.DoesNotContain(QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY), quest => quest.rewarded);
    }

    [Fact]
    public void QuestProgressIsMarkedUntilQuestsPageIsSeen()
    {
        Play();
        Assert.Empty(player.quests.GetMoved());
        Play(person => person.statistic.seasons.Add(new() { id = person.season.id, groups = { [MatchGroup.All] = new() { games = 6, wins = 6 } } }));
        Assert.Equal((QuestSlot.COMPLEX, 5), Assert.Single(player.quests.GetMoved().Select(quest => (quest.slot, quest.progress))));
        Play(CountMuch);
        Assert.Equal(3 + 1 + 1, player.quests.GetMoved().Length);
        Open();
        Assert.Empty(player.quests.GetMoved());
    }

    [Fact]
    public void OpenQuestsPageShowsNewQuestsAtDayChange()
    {
        Play(CountMuch);
        Open();
        var places = FindCards();
        driver.ClickAt(places[0].center);
        driver.Run(1);
        server.ahead = TimeSpan.FromSeconds(player.quests.secondsLeftForDaily - 5);
        Play();
        Assert.Contains("New ones in 0:0", driver.Dump());
        server.ahead += TimeSpan.FromSeconds(10);
        driver.Run(10);
        player.Update();
        driver.Run(1);
        Assert.Equal(places, FindCards());
        Assert.Equal(3, QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY).Count(other => !other.rewarded));
        Assert.DoesNotContain("New ones in", driver.Dump());
    }

    [Fact]
    public void TheNextLevelOfAnAchievementGoesOnWhereTheLastHasEnded()
    {
        Play(person =>
        {
            person.counts = new float[PlayerStatistic.KeysCount];
            person.counts[(int)PlayerStatistic.Key.MultiplayerWins] = 10;
        });
        Open();
        driver.Click("Deeds");
        var achievement = WindowSystem.root.FindAllInChildren<QuestTaskItemComponent>()
            .Single(card => card is { isActiveInTree: true, isReady: true });
        driver.Click(achievement);
        driver.Run(2);
        Assert.InRange(achievement.FindAllInChildren<ProgressComponent>().Single().value, 0.13f, 0.14f);
        driver.Click(achievement);
        driver.Run(1);
        Assert.Contains("Battles won: 10\u00a0/\u00a075", driver.Dump());
    }

    /// <summary>Players with premium get one more daily quest.</summary>
    [Fact]
    public void RoadStaysOnScreenWithFourDailyQuests()
    {
        Play(person => person.quests.daily.Add(new() { id = 99, matches = 2 }));
        Open();
        Assert.Equal(4, QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY).Length);
        Assert.InRange(FindRoad().placeOnStage.yMax, 1, WindowSystem.screen.height);
    }

    /// <summary>Players who don't know the season yet aren't offered its pass.</summary>
    [Fact]
    public void LockedQuestSlotOpensSeasonPassScreen()
    {
        Play();
        Open();
        driver.Click("This season");
        driver.Click("More quests: +1");
        driver.Settle();
        Assert.IsType<SeasonPassScreen>(WindowSystem.Current);
        Assert.Equal(HomeScreen.Season, WindowSystem.Find<MainScreen>()!.menu.selectedIndex);
    }

    private static RoadComponent FindRoad() => WindowSystem.root.FindInChildren<RoadComponent>(road => road.isActiveInTree)!;

    private static Rect[] FindCards()
        => [.. from card in WindowSystem.root.FindAllInChildren<QuestTaskItemComponent>() where card.isActiveInTree select card.placeOnStage];

    private void Open()
    {
        driver.Click("Quests");
        driver.Settle();
    }

    private void OpenBeforeQuests()
    {
        HomeScreen.current!.Open(HomeScreen.Quests);
        driver.Settle();
    }

    /// <summary>Plays as many matches as unlock the quests.</summary>
    private void Play(Action<Person>? change = null)
    {
        server.Change(player.serverUserId, person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = CountBattlesUntil(FeatureId.Quests) };
            change?.Invoke(person);
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    /// <summary>Sets all counters higher than any quest requires.</summary>
    private static void CountMuch(Person person)
    {
        person.counts = new float[PlayerStatistic.KeysCount];
        Array.Fill(person.counts, 500_000);
    }
}
