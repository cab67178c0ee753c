using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.HistoryListTO;

namespace Game.Tests.Matches.Results;

public sealed class MatchEndResponseTests : OnlineTest<FakeServer>
{
    private static readonly BattleDropTO rewards = new()
    {
        before = new(), experience = 50, slotChest = new() { id = 1 }, bonus = [new() { slots = [GiftKinds.Make(Currency.Gold, 20)] }],
    };

    private readonly ScriptedServerMatch match;

    public MatchEndResponseTests() => match = new();

    private static bool isEndShown => WindowSystem.Current is CompletedMatchScreen;

    [Fact]
    public void MatchEndIsReportedToServerOnce()
    {
        match.me.Surrender();
        match.Run(6);
        var report = Assert.Single(match.reports);
        Assert.Equal((LocalStatus.Defeat, DefeatStatus.Surrender), (report.localStatus, report.defeatStatus));
    }

    /// <summary>The end of the match stays visible for two seconds, which is enough time for most servers to answer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void EndWindowAppearsWithOrWithoutServerResponses(bool answers)
    {
        match.me.Surrender();
        match.Run(0.5f);
        if (answers)
        {
            match.Answer(MessageName.onBattleResults, Describe(isWon: false));
            match.Answer(MessageName.onBattleDrop, rewards);
        }
        match.Run(2);
        Assert.Equal(answers, isEndShown);
        match.Run(1);
        Assert.True(isEndShown);
    }

    /// <summary>A player who sends soldiers until the end may still press the same button.</summary>
    [Theory]
    [InlineData(PadButton.South)]
    [InlineData(PadButton.East)]
    public void AGamepadClosesTheResultOnlyAfterAMoment(PadButton button)
    {
        match.driver.PressPad(PadButton.Down);
        match.me.Surrender();
        while (!isEndShown) match.Run(0.1f);
        match.Run(1.5f);
        match.driver.PressPad(PadButton.Down);
        match.driver.PressPad(button);
        match.Run(1);
        Assert.True(isEndShown);
        match.driver.PressPad(PadButton.Down);
        match.driver.PressPad(button);
        match.Run(1);
        Assert.False(isEndShown);
    }

    /// <summary>The player may still be aiming with the stick, and may have used the mouse a moment ago.</summary>
    [Theory]
    [InlineData(InputDevice.Gamepad)]
    [InlineData(InputDevice.Mouse)]
    public void TheEndWindowSelectsItsMainButtonWhileThePlayerAims(InputDevice before)
    {
        if (before == InputDevice.Gamepad) Push(-1);
        match.me.Surrender();
        while (!isEndShown) match.Run(0.1f);
        Push(-0.9f);
        match.Run(3);
        var wayOn = match.driver.Find("Play again");
        Assert.Same(wayOn, WindowInput.Selected);
        Push(0);
        Push(-1);
        Assert.NotSame(wayOn, WindowInput.Selected);

        void Push(float across) => match.driver.Send(new(InputKind.PadStick) { position = new(across, 0) });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RewardsAreCountedUpOnArrivalAndPressSkipsAnimation(bool isKey)
    {
        match.me.Surrender();
        match.Run(6);
        Assert.Contains("The scribes are still counting", match.driver.Dump());
        match.Answer(MessageName.onBattleDrop, rewards);
        match.Run(0.7f);
        Assert.Contains("Gold", match.driver.Dump());
        Assert.DoesNotContain("+50", match.driver.Dump());
        if (isKey) match.driver.Key(Key.Escape); // was still meant for the battle
        else match.driver.ClickAt(new(20, 300));
        match.driver.Run();
        Assert.Contains("Open\u00a0it", match.driver.Dump());
        Assert.Contains("\"+20\"", match.driver.Dump());
        Assert.DoesNotContain("The scribes are still counting", match.driver.Dump());
    }

    /// <summary>
    /// An enemy who gives up ends the battle while the player is giving a command. The player's next presses are still meant for the battle.
    /// </summary>
    [Fact]
    public void PressesMeantForTheBattleDontAffectTheEndWindow()
    {
        match.me.Surrender();
        match.Run(0.5f);
        match.Answer(MessageName.onBattleDrop, rewards);
        while (!isEndShown) match.Run(0.1f);
        var enemy = match.driver.Find("Ben 1").placeOnStage.center;
        for (var press = 0; press < 3; press++)
        {
            match.driver.ClickAt(enemy);
            match.driver.Run(0.4f);
            Assert.True(isEndShown);
        }
        Assert.Contains("\"+20\"", match.driver.Dump()); // the counting animation is skipped
        match.driver.Run(3);
        match.driver.Click("Ben 1");
        match.driver.Settle();
        match.driver.Click("icon/back");
        match.driver.Settle();
        Assert.True(isEndShown);
    }

    /// <summary>There is nothing to press under the button that takes the chest's contents, neither for quick presses nor for later ones.</summary>
    [Fact]
    public void ExtraPressesAfterAChestHitNoOtherButton()
    {
        WinChest(""","cards":[{"skillId":1,"count":2}]""");
        var chest = match.driver.Find("Open\u00a0it").placeOnStage.center;
        match.driver.ClickAt(chest);
        match.driver.Run(1);
        Assert.Contains("\"id\":0", server.questions.Single(request => request.path == "v/profile/openCargo").text); // the newest chest
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
        var isExplained = false;
        for (var more = 3; more > 0; more -= WindowSystem.IsOpen<OpenChestScreen>() ? 0 : 1)
        {
            match.driver.ClickAt(new(590, 660));
            match.driver.Run(0.7f);
            isExplained |= match.driver.Dump().Contains("Spare parts:");
        }
        match.driver.Run(2);
        foreach (var x in (float[])[590, 640, 690]) match.driver.ClickAt(new(x, 660));
        match.driver.Run(1);
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
        Assert.Contains("+17", match.driver.Dump()); // the contents can still be read
        Assert.True(isExplained);
        Assert.True(WindowSystem.Current.FindInChildren<TextComponent>(text => text.text == "Card: Forced March")!.fits);
    }

    [Fact]
    public void AChestThatCannotBeOpenedNowStillLooksLikeAButton()
    {
        WinChest();
        server.answer = _ => Task.FromResult(FakeServer.CreateResponse($$$"""{"error":{"code":{{{(int)ErrorCode.MAINTENANCE}}}}}"""));
        match.driver.Click("Open\u00a0it");
        match.Run(1);
        Assert.Equal(ButtonKind.Quiet, Assert.IsAssignableFrom<ButtonComponent>(match.driver.Find("Open\u00a0it")).kind);
    }

    /// <summary>Two quick presses are both meant for the chest.</summary>
    [Fact]
    public void ASecondKeyPressAfterAChestContinues()
    {
        WinChest();
        PressEnter();
        PressEnter();
        Assert.IsType<OpenChestScreen>(WindowSystem.Current);
        while (WindowSystem.IsOpen<OpenChestScreen>()) PressEnter();
        PressEnter();
        Assert.IsType<CompletedMatchScreen>(WindowSystem.Current);
        Assert.Contains("+17", match.driver.Dump());
        match.driver.Run(2);
        PressEnter();
        match.driver.Run(2);
        Assert.IsNotType<CompletedMatchScreen>(WindowSystem.Current);

        void PressEnter()
        {
            match.driver.Key(Key.Enter);
            match.driver.Run(0.5f);
        }
    }

    /// <summary>The road uses the best rating of the season, which doesn't include this match yet.</summary>
    [Theory]
    [InlineData(20, 20, 1)]
    [InlineData(20, 20, 1, true)]
    [InlineData(5, 20, 0)]
    public void RewardsForTheNewRatingCanBeClaimedAfterTheMatch(int rating, int best, int taken, bool byButton = false)
    {
        OpenRoads(FeatureId.Season, FeatureId.HeroLeagues);
        match.me.Surrender();
        match.Run(0.5f);
        match.Answer(MessageName.onBattleDrop,
            new BattleDropTO { before = new() { rating = rating, bestRating = best }, ratingProgress = new() { totalCups = 12 } });
        match.Run(6);
        Assert.Contains(taken > 0 ? "Take it!" : "17 / 25 (+12)", match.driver.Dump());
        var sign = WindowSystem.Current!.FindInChildren<ImageComponent>(image => image.picture == "icon/cup")!.placeOnStage.center;
        match.driver.Move(sign);
        match.driver.Run(1);
        Assert.Contains("Rating road", match.driver.Dump());
        SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Challenges, season = new() { roadTaken = taken > 0 ? [0] : [] } });
        if (byButton) match.driver.Click("Take it!");
        else match.driver.Click(WindowSystem.Current!.FindAllInChildren<RewardItemComponent>().Single());
        match.driver.Run(1);
        Assert.Equal(taken, server.questions.Count(request => request.path == "v/trophyRoad/claimReward"));
        Assert.Contains(taken > 0 ? "\"+32\"" : "17 / 25 (+12)", match.driver.Dump());
    }

    /// <summary>The player's stored points are still those from before the match.</summary>
    [Theory]
    [InlineData(15, "Season road")]
    [InlineData(40, "Season road, step 1 of 2")]
    public void TheRoadOfTheSeasonSaysWhichStepTheMatchHasReached(int gained, string name)
    {
        OpenRoads(FeatureId.Season);
        match.me.Surrender();
        match.Run(0.5f);
        match.Answer(MessageName.onBattleDrop,
            new BattleDropTO { before = new() { passPoints = 70 }, battlePassProgress = new() { gameOutcomeTokens = gained } });
        match.Run(6);
        match.driver.Move(WindowSystem.Current!.FindInChildren<ImageComponent>(image => image.picture == "icon/ticket")!.placeOnStage.center);
        match.driver.Run(1);
        Assert.Contains($"\"{name}\"", match.driver.Dump());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NewcomersSeeOneRoadAndExperiencedPlayersAll(bool isExperienced)
    {
        if (!isExperienced) ChosenServer.address = new("http://castle"); // at home newcomers have no road for their rating yet
        OpenRoads(isExperienced ? [FeatureId.Season, FeatureId.PlayerLevel, FeatureId.HeroLeagues] : [FeatureId.Season, FeatureId.PlayerLevel]);
        match.me.Surrender();
        match.Run(0.5f);
        match.Answer(MessageName.onBattleDrop, new BattleDropTO
        {
            before = new() { experience = 10 }, experience = 50, ratingProgress = new() { totalCups = 12 },
            battlePassProgress = new() { gameOutcomeTokens = 15 },
        });
        match.Run(6);
        Assert.Contains("12 / 25 (+12)", match.driver.Dump());
        Assert.Equal((isExperienced, !isExperienced), (match.driver.Dump().Contains("15 / 100 (+15)"), match.driver.Dump().Contains("Show all")));
    }

    /// <summary>The local match can have ended differently from that of all others.</summary>
    [Fact]
    public void TheServersResultReplacesTheLocalOne()
    {
        match.me.Surrender();
        match.Run(6);
        Assert.Contains("Defeat", match.driver.Dump());
        match.Answer(MessageName.onBattleResults, Describe(isWon: true));
        match.Run(2);
        Assert.Contains("Victory!", match.driver.Dump());
        Assert.Single(WindowSystem.Windows.OfType<CompletedMatchScreen>());
    }

    /// <summary>The rewards arrive before the results, and offer to keep a winning streak that this match has ended.</summary>
    [Fact]
    public void LateRewardsAndResultsAreStillShown()
    {
        SocialUtils.player.features.SetData(1 << (int)FeatureId.HeroLeagues); // ratings are shown only with this feature
        match.me.Surrender();
        match.Run(6);
        match.Answer(MessageName.onBattleDrop, new BattleDropTO { heroLeague = new() { saveStreakCounter = 3, participants = [] } });
        var book = Describe(isWon: false);
        var me = book.players!.Single(player => player.playerInfo.color == match.me.info.color);
        (me.userInfo, me.heroScoreTotal, me.heroScore) = (new() { userId = 1 }, 88, -12);
        match.Answer(MessageName.onBattleResults, book);
        match.Run(4);
        Assert.Contains("88 (\u221212)", match.driver.Dump());
        match.driver.Click("Keep it");
        match.driver.Run(1);
        Assert.Contains($"{match.battle.setup.matchingResult.roomId}", server.questions[^1].text);
    }

    /// <summary>Players in a hurry leave before the end window appears. The server may or may not have answered by then.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void RewardsAreShownInTheMenuIfThePlayerLeavesEarly(bool answers)
    {
        match.me.Surrender();
        match.Run(0.5f);
        if (answers) match.Answer(MessageName.onBattleDrop, rewards);
        match.Run(0.3f);
        WindowSystem.Find<GameplayScreen>()!.QuitToMenu();
        match.driver.Run(5);
        Assert.Single(server.questions, request => request.path == "v/profile/get");
    }

    [Fact]
    public void PlayAgainStartsNewSearch()
    {
        server.answer = _ => new TaskCompletionSource<HttpResponseMessage>().Task; // never answers, so the search continues
        match.me.Surrender();
        match.Run(6);
        match.driver.Click("Play again");
        match.driver.Run(0.1f);
        Assert.IsType<WaitingScreen>(WindowSystem.Current);
    }

    [Fact]
    public void StatisticsAndPlayerCardsOpenOnDemand()
    {
        match.me.Surrender();
        match.Run(6);
        Assert.DoesNotContain("Soldiers lost", match.driver.Dump());
        match.driver.Click("icon/chart");
        Assert.Contains("Soldiers lost", match.driver.Dump());
        match.driver.Click("icon/crown");
        Assert.DoesNotContain("Soldiers lost", match.driver.Dump());
        match.driver.Click("Ben 1");
        match.driver.Settle();
        Assert.IsType<CompletedMatchPlayerInfoPopupScreen>(WindowSystem.Current);
        match.driver.Key(Key.Escape);
        match.driver.Settle();
        Assert.True(isEndShown);
    }

    private HistoryItem Describe(bool isWon) => new()
    {
        matchId = 5,
        players = [.. match.battle.players.players.Select(player =>
            new HistoryItem.Player { playerInfo = new() { color = player.info.color }, win = player == match.me == isWon })],
    };

    /// <summary>Unlocks these features, and creates the two roads of the season.</summary>
    private void OpenRoads(params FeatureId[] known)
    {
        SocialUtils.player.features.SetData(known.Sum(part => 1L << (int)part));
        var gold = GiftKinds.Make(Currency.Gold, 32);
        var ratings = Array.ConvertAll([1, 2], number => new TrophyRoadSeasonRewardTO
        {
            rating = 25 * number, reward = new() { rewardId = number, items = [gold] },
        });
        ChallengesResponseTO.ChallengeItemTO pass = new()
        {
            id = ChallengesTO.BattlePass, steps = [new() { points = 100, cargoFree = gold }, new() { points = 200, cargoFree = gold }],
        };
        server.answer = path => Task.FromResult(FakeServer.CreateResponse(path switch
        {
            "v/trophyRoad/getData" => $"{{\"data\":{JSON.Serialize(new TrophyRoadDataTO { activeSeasonId = 3, dataVersion = 1 })}}}",
            "v/trophyRoad/getSeasonRewardsTrack" => $"{{\"data\":{JSON.Serialize(new TrophyRoadSeasonRewardsTrackTO { seasonRewards = ratings })}}}",
            "v/profile/challenge/get" => $"{{\"data\":{JSON.Serialize(new ChallengesResponseTO { items = [pass] })}}}",
            _ => """{"data":{}}""",
        }));
        TrophyRoadManager.RequestData();
        SeasonPassManager.RequestData();
    }

    /// <param name="more">What the chest contains besides gold and spare parts.</param>
    private void WinChest(string more = "")
    {
        server.answer = path => Task.FromResult(FakeServer.CreateResponse(path switch
        {
            "v/profile/get" => $"{{\"data\":{{\"updateMask\":{(long)ProfileRequestMask.Cargoes},\"cargoes\":[{{}},{{}}]}}}}",
            "v/profile/openCargo" => $"{{\"data\":{{\"drop\":{{\"chestId\":11,\"currencies\":[{{\"clientId\":1,\"count\":17}},{{\"clientId\":4,\"count\":3}}]{more}}}}}}}",
            _ => """{"data":{}}""",
        }));
        match.me.Surrender();
        match.Run(0.5f);
        match.Answer(MessageName.onBattleDrop, rewards);
        match.Run(5);
    }
}
