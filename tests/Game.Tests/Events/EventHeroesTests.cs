using Game.Tests.Online;
using Server.Economy;
using Server.People;
using Stage.Windows;
using VL2.Events;
using VL2.Events.Battles;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Matches;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;
using ScriptedServerMatch = Game.Tests.Matches.Results.ScriptedServerMatch;

namespace Game.Tests.Events;

/// <summary>An event with a battle that began today. The choice of the hero matters.</summary>
public sealed class EventHeroesTests : NewcomerTest
{
    private const int Number = 900, Marshal = 1, Icewright = 2;

    private readonly Event rules = new()
    {
        number = Number, name = "Masks", days = 3, matches = new() { win = 6, newWinner = 12, tokens = 2 },
        battle = new() { rules = ["party"], tokens = 9 },
    };
    private readonly int today;

    public EventHeroesTests()
    {
        today = Begin(rules);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        Change(person => person.eventTokens[Number] = 20);
    }

    [Fact]
    public void SelectedEventHeroShowsPointsAndFights()
    {
        Change(person => person.events = [new() { number = Number, firstDay = today, winners = [Marshal] }]);
        CustomEventScreen.Open(Number);
        driver.Run(1);
        Assert.Contains("A victory brings points: 6", driver.Dump());
        driver.ClickAt(
            WindowSystem.Current!.FindInChildren<HeroPortraitComponent>(portrait => portrait.hero.clientId == Icewright)!.placeOnStage.center);
        driver.Run(1);
        Assert.Contains("A victory brings points: 18", driver.Dump());
        Assert.Equal(Icewright, MatchRequests.PrepareChallenge(Number).heroClientId);
    }

    [Fact]
    public void EventRulesForOneHeroDontChangeChosenHero()
    {
        rules.ruleGroup = new()
        {
            name = "topsy-turvy", reward = [new Gold { count = 1 }],
            challenges = [new() { rules = "drums", reward = [new Gold { count = 1 }], heroes = [Icewright] }],
        };
        Change(_ => { });
        Assert.Equal((Marshal, Icewright), (HeroesManager.instance.leader.clientId, MatchRequests.PrepareChallenge(Number).heroClientId));
        Assert.Equal(Marshal, MatchRequests.PrepareMatching().heroClientId);
    }

    /// <summary>After a victory another hero can win more, unless all have won already. After a defeat the same hero tries again at once.</summary>
    [Theory]
    [InlineData(true, new[] { Marshal }, typeof(ChallengeChooseHeroScreen))]
    [InlineData(true, new[] { Marshal, Icewright }, typeof(WaitingScreen))]
    [InlineData(false, new int[0], typeof(WaitingScreen))]
    public void PlayAgainOffersHeroChoiceOnlyIfAnotherHeroCanWinMore(bool isWon, int[] winners, Type next)
    {
        Change(person => person.events = [new() { number = Number, firstDay = today, winners = [.. winners] }]);
        EndBattle(isWon);
        driver.Click("Play again");
        driver.Run(0.5f);
        Assert.IsType(next, WindowSystem.Current);
    }

    /// <summary>Otherwise the player would fight for nothing, and learn it only afterwards.</summary>
    [Theory]
    [InlineData(2, typeof(WaitingScreen))]
    [InlineData(3, typeof(CustomEventScreen))]
    public void PlayAgainAfterTheLastTournamentBattleOfTheDayExplainsTheLimit(int fought, Type next)
    {
        rules.tournament = new()
        {
            battles = 3, best = 2, win = 100, defeat = 20, fastSeconds = 300, secondsPerPoint = 3,
            daily = new()
            {
                places = 5, rivals = new() { matches = 0, winPercent = 50 }, prizes = [new() { place = 5, reward = [new Gold { count = 33 }] }],
            },
        };
        Change(person => person.events = [new() { number = Number, firstDay = today, places = [new() { day = 1, scores = [.. new int[fought]] }] }]);
        EndBattle(isWon: false);
        driver.Click("Play again");
        driver.Run(0.5f);
        Assert.IsType(next, WindowSystem.Current);
    }

    /// <summary>Players aren't sent to quests that give no tokens, nor to battle when the event is over.</summary>
    [Fact]
    public void MissingTokensPopupShowsOnlyAvailableSources()
    {
        PurchasesManager.ShowPopup([new() { eventTokens = new() { challengeId = Number, count = 50 } }], _ => { });
        driver.Run(1);
        Assert.Contains("For a victory: 2", driver.Dump());
        Assert.DoesNotContain("quests", driver.Dump());
        server.ahead += TimeSpan.FromDays(3);
        Change(_ => { });
        Assert.DoesNotContain("To battle", driver.Dump());
    }

    private void EndBattle(bool isWon)
    {
        var match = new ScriptedServerMatch(driver: driver);
        match.battle.setup.matchingResult.conditions = Number;
        match.me.Surrender();
        match.Run(0.5f);
        match.Answer(MessageName.onBattleDrop, new BattleDropTO { before = new() });
        match.Answer(MessageName.onBattleResults, new HistoryItem
        {
            matchId = 5,
            players = [.. match.battle.players.players.Select(player =>
                new HistoryItem.Player { playerInfo = new() { color = player.info.color }, win = player == match.me == isWon })],
        });
        match.Run(6);
        server.silence = Task.Delay(Timeout.Infinite); // otherwise the next battle would begin at once
    }

    private void Change(Action<Person> change)
    {
        server.Change(player.serverUserId, change);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }
}
