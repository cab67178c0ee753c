/*
 * Runs short matches in which sudden death decides by the number of buildings, and checks its
 * phases, its rules and the reported outcome. Match sets the schedule that all tick counts here
 * depend on: normal play for 10 ticks, a preview from tick 11 to 15, sudden death from tick 16,
 * and a last count of 20 ticks after that. Tests change the match parameters before Load, then run
 * to just before or after one of these limits.
 */
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Gameplay.Modules.Network;
using static Simulation.Tests.Battles.TestBattle;
using static VL2.Database.SuddenDeathInfo;

namespace Simulation.Tests.Battles;

public class SuddenDeathTests
{
    /// <summary>
    /// The local player is the one with index 0. A tie of all players leaves no winner, but with 1,
    /// 2 and 2 buildings both leaders are marked as winners, although the report is still a draw.
    /// </summary>
    [Theory]
    [InlineData(new[] { 2, 1 }, new[] { 0 }, "victory")]
    [InlineData(new[] { 1, 2 }, new[] { 1 }, "defeat")]
    [InlineData(new[] { 1, 1 }, new int[0], "draw")]
    [InlineData(new[] { 1, 2, 2 }, new[] { 1, 2 }, "draw")]
    public void TheMostBuildingsWinWhenTheLastCountHasRunOut(int[] buildings, int[] winners, string told)
    {
        var battle = Match(buildings).Load();
        var heard = battle.Listen();
        // The last count ends around tick 36, so nobody may be done after 34 ticks. The next run
        // passes that limit and adds the second until the report.
        battle.Run(34);
        Assert.DoesNotContain(battle.players.players, player => player.values.ended);
        battle.Run(3 + TicksOfASecond);
        battle.AssertWinners(winners);
        Assert.Equal([told], heard);
    }

    [Fact]
    public void SuddenDeathDoesntChangeDecidedMatch()
    {
        var battle = Match([1, 1]).Load();
        var heard = battle.Listen();
        battle.Run(34);
        battle.players.players[1].Surrender();
        // Leaves the winner without buildings while the loser still has one. If the buildings were
        // counted after the surrender, the wrong player would win or a second outcome would be
        // reported.
        battle.gameplay.points[0].SetOwner(battle.players.neutral);
        battle.Run(3 + TicksOfASecond);
        battle.AssertWinners(0);
        Assert.Equal(["victory"], heard);
    }

    [Fact]
    public void SuddenDeathSlowsMatchFirstAndThenSpeedsUpEnergy()
    {
        var battle = Match([1, 1]).Load();
        Assert.Equal([(1, 1, false), (0.5f, 1, true), (0.5f, 1, true), (1, 2, false)], new[] { 10, 1, 4, 1 }.Select(ticks =>
        {
            battle.Run(ticks);
            return (battle.time.GetSpeedFactor(), battle.time.GetSuddenDeathFactor(), battle.suddenDeathModule!.IsSuddenDeathPreview());
        }));
    }

    /// <summary>All players in these matches are in league 0. Rules for lower leagues apply there, too.</summary>
    [Theory]
    [InlineData(0, 3, true, true)]
    [InlineData(0, 0, false, false)]
    [InlineData(1, 3, true, false)]
    [InlineData(-1, 3, true, true)]
    public void ALeagueHasItsOwnRulesOrNoSuddenDeath(int league, int rulesCount, bool isThere, bool hasRules)
    {
        var match = Match([1, 1]);
        var rules = Enumerable.Range(0, rulesCount).Select(_ => new CustomRulesInfo()).ToArray();
        match.parameters.suddenDeath.defaultInfo!.customConfigsByLeague = [new() { leagueIndex = league, list = rules }];
        var module = match.Load().suddenDeathModule;
        Assert.Equal(isThere, module != null);
        // Accepts any entry of the list. For league 1 the module exists, but without one of these
        // rules.
        Assert.Equal(hasRules, module?.rules != null && rules.Contains(module.rules));
    }

    /// <summary>Rules that apply only once do so at the end of the countdown.</summary>
    [Fact]
    public void SuddenDeathRulesApplyAfterPreview()
    {
        var match = Match([1, 1]);
        var rules = new CustomRulesInfo { rules = [new KOHPoints { factor = 3 }, new PlayerEnergyOnStart { value = 30 }] };
        match.parameters.suddenDeath.defaultInfo!.customConfigsByLeague = [new() { leagueIndex = 0, list = [rules] }];
        var battle = match.Load();
        var player = battle.players.players[0];
        var before = battle.SaveState();
        // Tick 15 is the last of the preview, so the factor of 3 must not show yet, and passive
        // energy has barely grown.
        battle.Run(15);
        Assert.Equal((2f, true), (player.customRules.buildings.GetKingOfTheHillDelta(2), player.energy.skillEnergy < 15));
        battle.Run(2);
        // 2 * 3 = 6. The upper limit of 45 shows that the 30 energy came only once, as twice would
        // give at least 60.
        Assert.Equal((6f, true), (player.customRules.buildings.GetKingOfTheHillDelta(2), player.energy.skillEnergy is > 30 and < 45));
        battle.RestoreState(before);
        Assert.Equal(2, player.customRules.buildings.GetKingOfTheHillDelta(2));
    }

    /// <summary>The same rules can also apply from the start of a match, so their times must start with them here, too.</summary>
    [Fact]
    public void TimeSlotsOfSuddenDeathRulesStartWithSuddenDeath()
    {
        var match = Match([1, 1]);
        // The slot starts at 1 ms, so it is closed at time 0, open one and two ticks later, and
        // closed after three: 2, 6, 6, 2. Counted from the start of the match, it would be over
        // long before tick 16.
        var first = new TimeSlots { items = [new() { checkTime = true, from = 1, to = 2 * Module.ONE_TICK_TIME_MS }] };
        var rules = new CustomRulesInfo { rules = [new KOHPoints { factor = 3, timeSlots = first }] };
        match.parameters.suddenDeath.defaultInfo!.customConfigsByLeague = [new() { leagueIndex = 0, list = [rules] }];
        var battle = match.Load();
        battle.Run(16);
        Assert.Equal([2, 6, 6, 2], Enumerable.Range(0, 4).Select(_ =>
        {
            var delta = battle.players.players[0].customRules.buildings.GetKingOfTheHillDelta(2);
            battle.Run(1);
            return delta;
        }));
    }

    /// <param name="buildings">The number of buildings of each player.</param>
    private static TestMatch Match(int[] buildings)
    {
        // TestMatch turns sudden death off by default.
        var match = new TestMatch { header = { suddenDeathDisabled = false }, playersCount = buildings.Length };
        match.parameters.suddenDeath.defaultInfo = new()
        {
            tick = 10,
            ticksForPreview = 5,
            counterPhaseInfo = [new() { type = CounterPhaseType.BeforeMatchEnd, tick = 20 }],
        };
        // Player indexes start at 0, but Add counts owners from 1 and takes 0 as neutral.
        for (var player = 0; player < buildings.Length; player++)
            for (var i = 0; i < buildings[player]; i++) match.Add(i * 200, player * 200, player + 1, 10);
        return match;
    }
}
