/*
 * Checks the rules, entry conditions and payment of an event's own battle. The constructor sets up
 * two events for the same week, one with a battle for three tokens and one without any. The
 * simulated clock starts a day before them, so tests call PassDays(1) first to get a running
 * event. SetTokens fills the purse, Describe asks for a seeker and gets null if the server
 * refuses, and progress reads tokens and points back from the profile.
 */
using Server.Battles.Judging;
using Server.Battles.Matchmaking;
using Server.Economy;
using Server.People;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles.Matchmaking;

/// <summary>An event of one week that begins on the first Tuesday. Its battle costs tokens.</summary>
public sealed class EventMatchRulesTests
{
    /// <summary>
    /// Number + 1 is the other event, which has no battle.
    /// </summary>
    private const int Number = 900, Price = 3;

    private readonly PlayerSimulation simulation;

    public EventMatchRulesTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        // Without this a new player would first have to play matches to see events.
        feature.matches = 0;
        var battle = new EventBattle
        {
            like = BattleType.FFA1x1x1x1, rules = ["dizzy-builders"], tokens = Price, isEqual = true, points = new() { win = 5, defeat = 2 },
        };
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9], weekday = 2, days = 7, matches = new() { win = 10, defeat = 4 }, battle = battle,
                road = new() { steps = [new() { points = 50 }] },
            },
            new Event { number = Number + 1, name = "Other", weeks = [9], weekday = 2, days = 7 },
        ];
        simulation = new PlayerSimulation(economy: economy);
    }

    /// <summary>
    /// The battle follows the type in its "like" field, which gives four seats, and adds the
    /// special rules to it.
    /// </summary>
    [Fact]
    public void EventMatchUsesItsRulesAndEqualLevels()
    {
        simulation.PassDays(1);
        SetTokens(Price);
        var seeker = Describe()!;
        // A high rating would be a reason for stronger opponents, but isEqual must still give one
        // level to all.
        var match = new MatchComposer(SeededMatch.records, simulation.economy, new(1)).Compose([seeker with { heroRating = 1000 }]);
        Assert.Equal((Number, 4), (match.conditions, match.players));
        Assert.Single(match.connectedPlayers.Select(player => player.user.hero.level).Distinct());
        var setup = SeededMatch.records.Create(match, match.CreateParameters());
        Assert.Equal("rules/upside-down/dizzy-builders", Assert.Single(setup.FindSpecialRules()).name);
    }

    /// <summary>The match record shows afterwards which rules applied.</summary>
    [Fact]
    public async Task TheMatchRecordContainsTheEventRules()
    {
        simulation.PassDays(1);
        SetTokens(Price);
        var match = new MatchComposer(SeededMatch.records, simulation.economy, new(1)).Compose([Describe()!]);
        var record = MatchHistoryWriter.Create(match, isTournament: true);
        MatchHistoryWriter.Write(record, await new MatchReferee(SeededMatch.records, match).PlayUntil(10, []), simulation.now);
        // The record keeps just the id of the rules, so the name has to be looked up with it.
        var rules = SeededMatch.records.Get<CustomRulesInfo>(rules => rules.clientId == record.players![0].customRulesId).Single();
        Assert.Equal((true, "rules/upside-down/dizzy-builders"), (record.isTournament, rules.name));
    }

    [Fact]
    public void EventMatchNeedsTokensAndARunningEvent()
    {
        SetTokens(Price);
        // The tokens are there, but the event begins tomorrow.
        Assert.Null(Describe());
        simulation.PassDays(1);
        Assert.NotNull(Describe());
        // This event is running, too, but has no battle to enter; number 0 belongs to no event.
        Assert.Null(Describe(Number + 1));
        Assert.Null(Describe(0));
        // One token too few is refused. Afterwards the full price is set again, so that the last
        // refusal can only come from the end of the event.
        SetTokens(Price - 1);
        Assert.Null(Describe());
        SetTokens(Price);
        simulation.PassDays(7);
        Assert.Null(Describe());
    }

    /// <summary>If the connection to the database is lost during the payment, the server can't know whether it was saved, and repeats it.</summary>
    [Fact]
    public async Task ARepeatedPaymentTakesTheTokensOnce()
    {
        simulation.PassDays(1);
        SetTokens(2 * Price + 1);
        // Both rounds pass the same key, so the second counts as a repetition: 7 tokens become 4,
        // not 1.
        for (var i = 0; i < 2; i++)
            await simulation.player.server.playerDocumentUpdates.Pay(simulation.player.id, new(),
                new() { conditions = Number, connectedPlayers = [] },
                "press");
        Assert.Equal(Price + 1, progress.tokens);
        // A separate payment takes the price again, which leaves 1 of the 4 tokens.
        await simulation.player.server.PayBattle(simulation.player.id, Number, []);
        simulation.Play();
        simulation.Play(conditions: Number);
        // The ordinary victory gives 10 points, the one in the event battle 10 and another 5.
        Assert.Equal((1, 25), (progress.tokens, progress.points));
    }

    /// <summary>A match can't be cancelled any more once it is found.</summary>
    [Fact]
    public async Task TokensMissingAtTheStartAreDeductedLater()
    {
        simulation.PassDays(1);
        SetTokens(0);
        // The purse is empty, but the match goes on and the price of 3 remains as a debt. The
        // profile shows 0, not a negative number, and of the 4 tokens granted next 1 is left.
        await simulation.player.server.PayBattle(simulation.player.id, Number, []);
        Assert.Equal(0, progress.tokens);
        simulation.Do(context => context.Grant([new EventTokens { id = Number, count = Price + 1 }]));
        Assert.Equal(1, progress.tokens);
    }

    /// <summary>
    /// Read anew at each access. It is null if the profile doesn't list the event.
    /// </summary>
    private ChallengesTO.ChallengeTO progress => Array.Find(simulation.profile.challenges!.items!, item => item.id == Number)!;

    /// <summary>
    /// Replaces the count instead of adding to it, and also works before the event has begun.
    /// </summary>
    private void SetTokens(int count) => simulation.Change(person => person.eventTokens[Number] = count);

    private MatchSeeker? Describe(int number = Number) => simulation.player.server.matches.ReadSeeker(simulation.player.id,
        new() { matcher = (int)BattleType.Challenge, conditions = number, exact = RulesHash.Current });
}
