/*
 * Checks how a computer player turns a chosen action into orders, and how often it decides. A Mind
 * takes the place of the real ranking: after each regular update it replaces the ranks with the
 * single action the test has set, and notes the time of the decision. Start builds the match
 * around that mind, PlayDecisions or Play moves it forward, and the tests then compare the orders
 * that were sent. A move is written as source building, number of units and target building.
 */
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.AI.TestBots;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;

namespace Simulation.Tests.Battles.AI;

/// <summary>Tests what the computer player does once it knows the best action.</summary>
public class AI6Tests
{
    private readonly Mind mind = new();

    /// <summary>The computer player has two buildings with 20 units each. The nearer one attacks first, and help comes from the safe one.</summary>
    [Theory]
    [InlineData(RankType.Attack, 30, 0, "1, 20, 2; 0, 10, 2")]
    [InlineData(RankType.Attack, 30, 1, "1, 20, 2")]
    [InlineData(RankType.Attack, 45, 0, "")]
    [InlineData(RankType.Attack, 45, 0, "1, 20, 2; 0, 20, 2", 5)]
    [InlineData(RankType.Attack, 0, 0, "")]
    [InlineData(RankType.Defense, 44, 0, "0, 20, 2; 1, 20, 2")]
    [InlineData(RankType.Defense, 45, 0, "")]
    public void UnitsOfSeveralBuildingsAreCombinedToMeetNeed(RankType type, int need, int limit, string expected, int spare = 0)
    {
        // The nearer building gives all of its 20 units and the other adds the missing 10. A limit
        // of 1 allows one source only, and 0 means no limit. The two buildings have 40 units
        // together, so a need of 45 is met only with 5 to spare. Defence tolerates a small gap: 40
        // units go out for a need of 44, but not for 45.
        mind.best = points => new(type, points[2], 100, need, spare);
        var shared = new AI6SharedComplexityInfo { attackLimitPerUpdate = limit };
        var battle = Start(new TestMatch().Add(-600, 0, 1, 20).Add(-300, 0, 1, 20).Add(200, 0, 2, 20), shared);
        PlayDecisions(battle, 1);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>The distance of the farther group is 300 longer, which takes more than three seconds.</summary>
    [Theory]
    [InlineData(false, "0, 15, 2; 1, 15, 2")]
    [InlineData(true, "0, 15, 2")]
    public void GroupsSetOutSoThatTheyArriveTogether(bool isNearerLost, string expected)
    {
        mind.best = points => new(RankType.Attack, points[2], 100, 30);
        var battle = Start(new TestMatch().Add(-600, 0, 1, 15).Add(-300, 0, 1, 15).Add(200, 0, 2, 20), new() { structuredAttacks = true });
        PlayDecisions(battle, 1);
        Play(battle, 1);
        // Only the farther building has sent its units so far. The nearer one waits until its
        // shorter way leads to the same arrival time.
        Assert.Equal("0, 15, 2", GetSends(battle));
        // If the waiting building is lost in the meantime, its part of the attack must be dropped.
        if (isNearerLost) battle.Take(1, 1);
        Play(battle, 4);
        Assert.Equal(expected, GetSends(battle));
        if (isNearerLost) return;
        // Groups count only after half of their route, so 30 units mean that both are included. A
        // single group of 15 would never get there, which is why the other case returns earlier.
        battle.RunUntil(() => new AI6MapState(battle.players.players[0])[2].attackerUnitsOnTheWay == 30);
        var target = new AI6MapState(battle.players.players[0])[2];
        Assert.InRange(target.lastTimeToIncomeAttack - target.minTimeToIncomeAttack, 0, 1.5f);
    }

    /// <summary>Units move from the last building to the front, but never back and forth between two.</summary>
    [Theory]
    [InlineData(2, "")]
    [InlineData(3, "0, 30, 2")]
    public void EverySecondDecisionRelocatesUnitsToFront(int count, string expected)
    {
        var match = new TestMatch().Add(900, 0, 2, 90);
        for (var i = 0; i < count; i++) match.Add(-600 + 200 * i, 0, 1, 30);
        // The enemy's building moves from the front of the list to its end, so that the own
        // buildings have the indices 0 to count - 1, and the highest of them is closest to the
        // enemy.
        match.map.points.list.Add(match.map.points.list[0]);
        match.map.points.list.RemoveAt(0);
        mind.keepsRelocations = true;
        var battle = Start(match, new());
        PlayDecisions(battle, 1);
        Assert.Equal("", GetSends(battle));
        // The number is a total since the start, so this plays just one more decision.
        PlayDecisions(battle, 2);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>These matches allow one forge, which the player already has.</summary>
    [Theory]
    [InlineData(RankType.Upgrade, true, "0, 6")]
    [InlineData(RankType.ConvertToTower, true, "0, 8")]
    [InlineData(RankType.ConvertToTower, false, "")]
    [InlineData(RankType.ConvertToSmithy, true, "")]
    public void OnlyAllowedUpgradesAndConversionsAreOrdered(RankType type, bool allowConvert, string expected)
    {
        mind.best = points => new(type, points[0], 100, 10);
        var match = new TestMatch().Add(-600, 0, 1, 20).Add(200, 0, 2, 20).Add(-600, 300, 1, 0, PointInfo.Type.Smithy);
        // One forge is allowed and exists already, so another conversion to a forge is refused. A
        // maximum of -1 sets no limit, as the tower row shows.
        match.ChangeBuildings(building => building.maxCount = building.type == PointInfo.Type.Smithy ? 1 : -1);
        var battle = Start(match, new(), allowConvert);
        PlayDecisions(battle, 1);
        Assert.Equal(expected, string.Join("; ", GetOrders(battle, "UpgradeBuildings_RPC")));
    }

    /// <summary>The first value is the number of a person's actions in 15 seconds. The computer player may take 2 to 6 seconds per action.</summary>
    [Theory]
    [InlineData(0, false, 4)]
    [InlineData(5, false, 3)]
    [InlineData(5, true, 4)]
    [InlineData(30, false, 2)]
    [InlineData(1, false, 6)]
    public void DecisionDelayFollowsActionRateOfPeople(int actions, bool ignoreAverageActionTime, float expected)
    {
        // The delay follows the time a person takes per action, 15 / 5 = 3 seconds, kept between 2
        // and 6: 30 actions would give 0.5 and become 2, and one action would give 15 and become
        // 6. Without any action, or if the rate is ignored, the middle value 4 is used.
        var shared = new AI6SharedComplexityInfo { minDelay = 2, maxDelay = 6, ignoreAverageActionTime = ignoreAverageActionTime };
        var battle = Start(new TestMatch().Add(-600, 0, 1, 20).Add(500, 0, 2, 50).Add(900, 0, 2, 50), shared);
        for (var i = 0; i < actions; i++)
        {
            // Each group moves one unit between the person's own buildings and is closed at once.
            // One is sent per frame, and the time for these frames is subtracted below, so each
            // case lasts 30 seconds.
            battle.units.Go(battle.gameplay.points[1], battle.gameplay.points[2], 1)!.SetFlag(UnitGroup.GroupFlags.Closed, true);
            battle.PlayFrame();
        }
        Play(battle, 30 - actions * TestMarch.TickTime);
        Assert.InRange(mind.decisions[0], 1, 3.1f);
        Assert.Equal(expected, mind.decisions[^1] - mind.decisions[^2], 0.1f);
    }

    /// <summary>Late commands roll the match back, so the computer player sees the person's only command six times.</summary>
    [Fact]
    public void RollbacksDontShortenDecisionDelay()
    {
        var shared = new AI6SharedComplexityInfo { minDelay = 2, maxDelay = 6 };
        var battle = Start(new TestMatch { isMultiplayer = true }.Add(-600, 0, 1, 20).Add(500, 0, 2, 50).Add(900, 0, 2, 50), shared);
        Play(battle, 1);
        battle.players.players[1].MoveUnits([battle.gameplay.points[1]], battle.gameplay.points[2], 0.5f);
        for (var i = 0; i < 6; i++)
        {
            Play(battle, 0.5f);
            // Each call makes the battle simulate again from an early tick, so the same command is
            // carried out once more.
            battle.network.SetOldestEventTick(20);
        }
        Play(battle, 26);
        // One action in 15 seconds gives the longest delay, 6. Counted six times, it would give 15
        // / 6 = 2.5 seconds.
        Assert.Equal(6, mind.decisions[^1] - mind.decisions[^2], 0.1f);
    }

    /// <summary>The building would be lost after ten seconds.</summary>
    [Theory]
    [InlineData(5, "")]
    [InlineData(15, "0, 20, 1")]
    public void ForesightEvacuatesBuildingBeforeMapShrinks(float foresight, string expected)
    {
        var match = new TestMatch().Add(-600, 0, 1, 20).Add(0, 0, 1, 2).Add(-600, 300, 0, 1).Add(500, 0, 2, 50);
        // The area shrinks within 300 ticks from one that holds all buildings to one that reaches
        // from -200 to 800 in x. Building 0 at -600 will then lie outside and building 1 at 0
        // inside. Looking 5 seconds ahead is too short to notice this, 15 seconds is enough. No
        // ranks are kept here, so the move doesn't come from an ordinary relocation.
        match.map.environment.battleRoyal = new()
        {
            startPositions = [new() { rect = new(0, 0, 2000, 1000), durationInTicks = 300, durationToNext = 1, nextIndex = 0 }],
            points = [new() { rect = new(300, 0, 1000, 1000), nextIndex = -1 }],
        };
        var battle = Start(match, new() { foresight = foresight });
        PlayDecisions(battle, 1);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>After ten seconds the computer player has one of four buildings, and a third of all units.</summary>
    [Theory]
    [InlineData(100, AI6DefeatConditions.Comparison.Less, 10, true)]
    [InlineData(100, AI6DefeatConditions.Comparison.Less, 60, false)]
    [InlineData(100, AI6DefeatConditions.Comparison.More, 10, false)]
    [InlineData(0, AI6DefeatConditions.Comparison.Less, 10, false)]
    public void BotSurrendersOnlyWhenAllDefeatConditionsHold(int chance, AI6DefeatConditions.Comparison botHas, float delta, bool givesUp)
    {
        // The bot has one of four buildings and the enemy two, a gap wide enough for a delta of 10
        // but not of 60. The conditions on units and time hold in each row, so only the first
        // condition or the chance decides.
        AI6DefeatConditions.Condition[] conditions =
        [
            new AI6DefeatConditions.PointsCount { botHas = botHas, botPercentDelta = delta },
            new AI6DefeatConditions.UnitsCount { botHas = AI6DefeatConditions.Comparison.Less },
            new AI6DefeatConditions.GameplayTime { battleTimeIs = AI6DefeatConditions.Comparison.More, seconds = 8 },
        ];
        mind.defeat = [new() { timeToCheck = 10, chance = chance, conditions = conditions }];
        var battle = Start(new TestMatch().Add(-600, 0, 1, 20).Add(500, 0, 2, 20).Add(900, 0, 2, 20).Add(0, 300, 0, 20), new());
        // The check is due at 10 seconds, so the battle is stopped shortly before and shortly
        // after it.
        Play(battle, 9.8f);
        Assert.Empty(GetOrders(battle, "OnPlayerSurrender_RPC"));
        Play(battle, 0.4f);
        Assert.Equal(givesUp ? 1 : 0, GetOrders(battle, "OnPlayerSurrender_RPC").Count);
    }

    /// <summary>Normally 100 points would be gained here, and one per second lost after ten seconds.</summary>
    [Fact]
    public void MoraleCoefficientsSpeedUpGainAndLoss()
    {
        var shared = new AI6SharedComplexityInfo { increaseMoraleCoefficient = 2, decreaseMoraleCooldownCoefficient = 3 };
        var battle = Start(new TestMatch().Add(-600, 0, 1, 20).Add(500, 0, 2, 20), shared);
        var player = battle.players.players[0];
        player.morale.AddMoralePoints(100, GenericMoraleChangeSource.Generic, resetCooldown: true);
        Assert.Equal(200, player.morale.moralePoints);
        Play(battle, 13);
        // Normal loss would take about 3 points in 13 seconds and leave 197. The range asks for 8
        // to 10 lost points, which shows that the second coefficient works too.
        Assert.InRange(player.morale.moralePoints, 190, 192);
    }

    /// <summary>A bot that is far behind or far ahead attacks the hill even if it lacks a few units.</summary>
    [Theory]
    [InlineData(100, 40, "0, 21, 1")]
    [InlineData(100, 80, "")]
    public void HillIsAttackedWithTooFewUnitsIfScoresDifferALot(float own, float enemy, string expected)
    {
        // The bot has 21 units for a need of 30, but that is still one more than the 20 on the
        // hill. A score difference of 60 is enough to try it, one of 20 is not.
        mind.best = points => new(RankType.Attack, points[1], 100, 30);
        var match = new TestMatch { winMode = ModType.KingOfTheHill }.Add(-600, 0, 1, 21).Add(0, 0, 0, 20).Add(600, 0, 2, 20).Mark(hill: 1);
        var battle = Start(match, new());
        // The scores must be set before the first decision, which comes more than a second after
        // the start.
        battle.players.players[0].kingOfTheHillScore = own;
        battle.players.players[1].kingOfTheHillScore = enemy;
        PlayDecisions(battle, 1);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>The enemy has three of the five domination buildings, so half of the units stay.</summary>
    [Theory]
    [InlineData(15, "0, 15, 1")]
    [InlineData(16, "")]
    public void DominationBuildingKeepsPartOfItsGarrison(int need, string expected)
    {
        // Building 0 counts for domination, so it may send only 15 of its 30 units. A need of 16
        // can't be met, and then nothing is sent at all.
        mind.best = points => new(RankType.Attack, points[1], 100, need);
        var match = new TestMatch { winMode = ModType.Domination }.Add(-600, 0, 1, 30).Add(0, 0, 0, 20);
        for (var i = 0; i < 3; i++) match.Add(600, 200 * i, 2, 20);
        match.Mark(domination: [0, 1, 2, 3, 4]).map.points.list[0].values[0].startDominationValue = 30;
        var battle = Start(match, new());
        PlayDecisions(battle, 1);
        Assert.Equal(expected, GetSends(battle));
    }

    /// <summary>Starts a match in which garrisons don't grow, so that tests can count units.</summary>
    private Battle Start(TestMatch match, AI6SharedComplexityInfo shared, bool allowConvert = true)
    {
        match.ChangeBuildings(building => building.increaseTime = 0);
        // Tests that don't care about timing get a fixed delay of 5 seconds. This changes the
        // object that was passed in.
        if (shared.maxDelay == 0) shared.minDelay = shared.maxDelay = 5;
        // The defeat conditions are read from the mind here, so a test has to set them before it
        // calls Start. The best action is looked up at each decision instead.
        return TestBots.Start(match, new AI6ComplexityInfo
        {
            worth = TestBots.worth, shared = shared, customAI = mind, defeatConditions = mind.defeat, allowConvert = allowConvert,
        });
    }

    /// <summary>
    /// Plays until the given total of decisions has been made, counting those of earlier calls. It
    /// needs a bot that keeps deciding, since nothing else ends the loop.
    /// </summary>
    private void PlayDecisions(Battle battle, int count)
    {
        while (mind.decisions.Count < count) battle.PlayFrame();
        battle.PlayFrame(); // groups that leave together start in the next frame
    }

    private static void Play(Battle battle, float seconds)
    {
        for (var end = battle.time.GetBattleTime() + seconds; battle.time.GetBattleTime() < end;) battle.PlayFrame();
    }

    private static string GetSends(Battle battle) => string.Join("; ", GetOrders(battle, "MoveUnits_RPC"));

    /// <summary>A mind that only does what the test tells it to.</summary>
    private sealed class Mind : AI6CustomFactory
    {
        public readonly List<float> decisions = [];
        public Func<List<PointInfo>, Rank>? best;
        public bool keepsRelocations;
        public AI6DefeatConditions[] defeat = [];

        public override AI6Ranker CreateRanker(AI6ComplexityInfo difficulty, AI6MapState mapState) => new Ranker(this, difficulty, mapState);

        private sealed class Ranker(Mind mind, AI6ComplexityInfo difficulty, AI6MapState mapState) : AI6Ranker(difficulty, mapState)
        {
            public override void Update(Player player)
            {
                // The regular update has to come first, because it fills the lists that are
                // emptied below. Done the other way round, its own ranks would stay and compete
                // with the test's action.
                base.Update(player);
                mind.decisions.Add(battleTime);
                attackRanks.Clear();
                if (!mind.keepsRelocations) defenseRanks.Clear();
                // The function gets the current buildings at each decision, so a test can name its
                // target by index before the battle exists. Without a function there is nothing to
                // attack.
                if (mind.best != null) attackRanks.Add(mind.best(player.battle.gameplay.points));
            }
        }
    }
}
