/*
 * Checks how AI6Ranker and its helpers value buildings and order the possible actions of a
 * computer player. Most tests describe a map with TestMatch, load it and let CreateRanker fill the
 * rank lists for the first player; then they compare single ranks or the lists themselves. The
 * rankers for domination and for the hill are measured against the plain ranker on the same
 * battle, so only their bonus is tested. Buildings are addressed by the order in which they were
 * added to the match.
 */
using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Mods;
using static VL2.Gameplay.Modules.AI.Impl.AI6.AI6Ranker;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.AI;

public class AI6RankerTests
{
    /// <summary>
    /// The difficulty shared by most tests, with nothing but the worth table set. It is static, so
    /// a test that needs other settings creates its own object instead of changing this one.
    /// </summary>
    private static readonly AI6ComplexityInfo usual = new() { worth = TestBots.worth };

    /// <summary>
    /// In the three rows the upgrade rank is 10 above the village's worth. That worth rises from 20
    /// to 30 with the first forge and is still 30 with five, while the rank for a new forge falls
    /// from 60 to 40 and then disappears.
    /// </summary>
    [Theory]
    [InlineData(0, 20, 30, RankType.ConvertToSmithy, 60)]
    [InlineData(1, 30, 40, RankType.ConvertToSmithy, 40)]
    [InlineData(5, 30, 40, null, 0)]
    public void WithMoreForgesVillagesAreWorthMoreAndNewForgesLess(int forges, float worth, float upgrade, RankType? conversion, float conversionRank)
    {
        var match = new TestMatch().Add(0, 0, 1, 40).Add(900, 0, 2, 40);
        // Forges are added after the two main buildings, so the village keeps index 0 however many
        // there are.
        for (var i = 0; i < forges; i++) match.Add(-200 * (i + 1), 0, 1, 10, PointType.Smithy);
        var (battle, ranker) = Rank(match);
        var (player, village) = (battle.players.players[0], battle.gameplay.points[0]);
        Assert.Equal(worth, new AI6PointWorth(usual).GetPointRank(player, village, 1));
        Assert.Equal((upgrade, 10), (ranker.GetUpgradeRank(player, village)!.Value.rank, ranker.GetUpgradeRank(player, village)!.Value.need));
        var converted = new AI6UpgradeRanker(usual).GetConvertRank(player, village);
        // Without a conversion the result is null, which the last row expects as a null type and a
        // rank of 0.
        Assert.Equal((conversion, conversionRank), (converted?.type, converted?.rank ?? 0));
    }

    /// <summary>Two of four villages belong to the player, and six routes connect the four buildings.</summary>
    [Fact]
    public void ForgeWorthGrowsWithRoadsInTowerRange()
    {
        var match = new TestMatch().Add(0, 0, 1, 10, PointType.Smithy).Add(-300, 0, 1, 10).Add(300, 0, 2, 10);
        match.ChangeBuildings(building => building.fireRange = 250);
        var battle = match.Load();
        var ways = BuildingValues.GetRoadsCountWithinTowerRange(battle.gameplay.points[0]);
        var worth = new AI6PointWorth(new() { worth = TestBots.worth, smithyRankFactor = 4 });
        // With a smithyRankFactor of 4 the product is 20 per road, so three roads give 60. The
        // count is checked on its own below, because a count of 0 would make both sides of this
        // comparison 0.
        Assert.Equal(2 * 0.5f * 4 * 5 * ways, worth.GetPointRank(battle.players.players[0], battle.gameplay.points[0], 1));
        Assert.Equal(3, ways);
    }

    /// <summary>Depending on the safety, the distance from the nearest, the average or the farthest own building counts.</summary>
    [Theory]
    [InlineData(-1, 400)]
    [InlineData(0.25f, 600)]
    [InlineData(0.5f, 800)]
    [InlineData(0.75f, 1000)]
    [InlineData(1, 1200)]
    [InlineData(1.5f, 0)]
    public void AttackDistanceDependsOnAttackDistanceSafety(float safety, float distance)
    {
        // The own buildings are 400, 800 and 1200 away from the target, 800 on average. A safety
        // of 0.25 lies halfway between nearest and average, (400 + 800) / 2 = 600, and 0.75
        // halfway between average and farthest, 1000. Values below 0 count as 0.
        var match = new TestMatch().Add(0, 0, 2, 20).Add(0, 400, 1, 20).Add(0, 800, 1, 20).Add(0, -1200, 1, 20);
        var difficulty = new AI6ComplexityInfo { worth = TestBots.worth, shared = new() { attackDistanceSafety = safety } };
        var (battle, ranker) = Rank(match, difficulty);
        var player = battle.players.players[0];
        Assert.Equal(distance, new AI6AttackNeed(difficulty, new(player)).GetAttackDistance(player, battle.gameplay.points[0]), 1f);
        // A safety above 1 gives a distance of 0, which means no attack at all, so the list must
        // not contain one.
        Assert.Equal(distance > 0, ranker.attackRanks.Exists(rank => rank.type == RankType.Attack));
    }

    [Fact]
    public void BuildingThatEndsMatchIsBestAttackTarget()
    {
        // Building 1 is closer than building 2 and has 5 units against 50. The effect that ends
        // the match must outweigh both for building 2 to come first.
        var match = new TestMatch().Add(0, 0, 1, 60).Add(0, 300, 0, 5).Add(900, 0, 0, 50).Add(1000, 200, 2, 40);
        match.map.points.list[2].autostartSkillResource
            = TestSkill.Card(new SkillPointsFilter { inRange = 10, oneNearest = true }, 600,
                new PointsEndGameOnCatch()).skillDescription!.skillResource;
        var battle = match.Load();
        battle.Run(2);
        // The lists are ordered from best to worst, so the first entry is the action to take.
        var best = CreateRanker(battle, usual).attackRanks[0];
        Assert.Equal((RankType.Attack, 2), (best.type, best.point.index));
    }

    /// <summary>
    /// The numbers fit a factor that grows from 0 at the start to 0.5 at tick 76 and 1 by tick 200.
    /// Positive ranks are multiplied by it, 40 * 0.5 = 20, and negative ones divided, -40 / 0.5 =
    /// -80, so both get lower. At tick 0 the division gives negative infinity.
    /// </summary>
    [Theory]
    [InlineData(0, 40, 0)]
    [InlineData(0, -40, float.NegativeInfinity)]
    [InlineData(76, 40, 20)]
    [InlineData(76, -40, -80)]
    [InlineData(200, 40, 40)]
    public void AttackRanksAreLowerAtMatchStart(int ticks, float rank, float expected)
    {
        var battle = new TestMatch().Add(0, 0, 1, 20).Add(900, 0, 2, 20).Load();
        battle.Run(ticks);
        Assert.Equal(expected, CreateRanker(battle, usual).FixRankByAggression(rank), 0.5f);
    }

    /// <summary>The first player is the computer player, the third one its ally. An enemy attacks both.</summary>
    [Fact]
    public void AllyBuildingsAreDefendedButNotUpgraded()
    {
        var match = new TestMatch { playersCount = 4, mode = Mode.COOP };
        var battle = match.Add(0, 0, 1, 20).Add(200, 0, 3, 20).Add(600, 0, 2, 50).Add(800, 0, 4, 50).Add(0, 200, 1, 20).Load();
        foreach (var target in new[] { 0, 1 }) battle.units.Go(battle.gameplay.points[2], battle.gameplay.points[target], 25);
        // Attackers are noticed only in the second half of their route, so the ranker must not be
        // created before the state reports one.
        battle.RunUntil(() => new AI6MapState(battle.players.players[0])[0].firstEnemyAttacker != null);
        var ranker = CreateRanker(battle, usual);
        Assert.Equal("Defense, Relocation, ConvertToSmithy, Upgrade", Describe(0));
        Assert.Equal("Defense, Relocation", Describe(1));
        Assert.Equal("Attack", Describe(2));

        // Defence ranks are kept in attackRanks, next to attacks and upgrades, while relocations
        // are in defenseRanks. The text puts defence first, then relocations, then the rest, so
        // its order says nothing about how ranks of different lists compare.
        string Describe(int point) => string.Join(", ", ranker.attackRanks.Where(rank => rank.type == RankType.Defense).Concat(ranker.defenseRanks)
            .Concat(ranker.attackRanks.Where(rank => rank.type != RankType.Defense)).Where(rank => rank.point.index == point)
            .Select(rank => rank.type));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void LimitOneUpgradeAllowsOnlyOneUpgradeAtATime(bool limitOneUpgrade, bool canBuild)
    {
        var battle = new TestMatch().Add(0, 0, 1, 40).Add(0, 300, 1, 40).Add(900, 0, 2, 40).Load();
        var player = battle.players.players[0];
        // No frame is played after this order, so the ranker has to see the running upgrade at
        // once. Without the limit the second building may still be upgraded.
        player.UpgradeBuildings([battle.gameplay.points[0]], InputAction.UpgradeToNextLevel);
        var ranker = CreateRanker(battle, new() { worth = TestBots.worth, shared = new() { limitOneUpgrade = limitOneUpgrade } });
        Assert.Equal(canBuild, ranker.attackRanks.Exists(rank => rank.type == RankType.Upgrade));
    }

    /// <summary>The match is about five buildings: two own ones, one of the enemy, and two neutral ones.</summary>
    [Fact]
    public void DominationBuildingsGetHigherAttackRank()
    {
        var match = new TestMatch { winMode = ModType.Domination }.Add(0, 0, 1, 20).Add(0, 300, 1, 20).Add(600, 0, 2, 20).Add(300, 0, 0, 20)
            .Add(300, 300, 0, 20);
        var battle = match.Mark(domination: [0, 1, 2, 3, 4]).Load();
        var (player, target) = (battle.players.players[0], battle.gameplay.points[3]);
        var ranker = new AI6DominationRanker(usual, new(player));
        ranker.Update(player);
        var plain = CreateRanker(battle, usual).GetAttackRank(player, target)!.Value.rank;
        // The bonus uses the absolute value so that it raises negative ranks too: 10 becomes 22,
        // and -10 becomes 2. Multiplying -10 by 2.2 would lower it to -22.
        Assert.Equal(plain + MathF.Abs(plain) * 1.2f, ranker.GetAttackRank(player, target)!.Value.rank, 0.01f);
    }

    /// <summary>At the start both still need 300 points. A player who falls behind must not neglect the hill.</summary>
    [Theory]
    [InlineData(300, 300, 0)]
    [InlineData(300, 150, 7500)]
    [InlineData(150, 300, 7500)]
    [InlineData(100, 40, 9200)]
    public void HillAttackRankGrowsWithScoreDifference(float own, float enemy, float bonus)
    {
        var match = new TestMatch { winMode = ModType.KingOfTheHill }.Add(0, 0, 1, 20).Add(900, 0, 2, 20).Add(300, 0, 0, 20);
        var battle = match.Mark(hill: 2).Load();
        var (player, target) = (battle.players.players[0], battle.gameplay.points[2]);
        player.kingOfTheHillScore = own;
        battle.players.players[1].kingOfTheHillScore = enemy;
        var plain = CreateRanker(battle, usual).GetAttackRank(player, target)!.Value.rank;
        var rank = new AI6KingOfTheHillRanker(usual, new(player)).GetAttackRank(player, target)!.Value.rank;
        // Scores count down from 300. The bonuses fit 200 * difference * (1 - average / 300): for
        // 100 and 40 that is 200 * 60 * (1 - 70 / 300) = 9200. It is the same whoever leads, and a
        // negative plain rank is raised to 0 before it is added.
        Assert.Equal(float.Max(plain, 0) + bonus, rank, 1f);
    }

    /// <summary>Allies have equal scores, which is no reason to neglect the hill. The target score is higher than for single players.</summary>
    [Fact]
    public void HillAttackRankIgnoresScoresOfAllies()
    {
        var match = new TestMatch { winMode = ModType.KingOfTheHill, mode = Mode.COOP, playersCount = 4 };
        var battle = match.Add(0, 0, 1, 20).Add(900, 0, 2, 20).Add(0, 200, 3, 20).Add(900, 200, 4, 20).Add(300, 0, 0, 20).Mark(hill: 4).Load();
        var players = battle.players.players;
        foreach (var player in players) player.kingOfTheHillScore = battle.players.InAlliance(player, players[0]) ? 450 : 600;
        var plain = CreateRanker(battle, usual).GetAttackRank(players[0], battle.gameplay.points[4])!.Value.rank;
        var rank = new AI6KingOfTheHillRanker(usual, new(players[0])).GetAttackRank(players[0], battle.gameplay.points[4])!.Value.rank;
        // The difference to the enemies is 150 and the average of 450 and 600 is 525. Against a
        // target of 600 this gives the factor 1 - 525 / 600 = 0.125.
        Assert.Equal(float.Max(plain, 0) + 0.125f * 200 * 150, rank, 1f);
    }

    /// <summary>The enemy could recapture either building. Only the hill is worth holding even for a moment.</summary>
    [Fact]
    public void TheHillIsAttackedEvenIfItCantBeHeld()
    {
        // Both neutral buildings have 10 units and are equally far from the enemy's 50, so a
        // different need can only come from the hill.
        var match = new TestMatch { winMode = ModType.KingOfTheHill }.Add(0, 0, 1, 60).Add(300, 0, 0, 10).Add(300, 200, 0, 10).Add(400, 100, 2, 50);
        var battle = match.Mark(hill: 1).Load();
        var player = battle.players.players[0];
        var ranker = new AI6KingOfTheHillRanker(usual, new(player));
        Assert.InRange(ranker.GetAttackRank(player, battle.gameplay.points[1])!.Value.need, 11, 40);
        // Here the need covers at least the 10 defenders plus the 50 enemy units nearby. For the
        // hill, 11 units can be enough, just one more than its garrison.
        Assert.InRange(ranker.GetAttackRank(player, battle.gameplay.points[2])!.Value.need, 60, 200);
    }

    [Fact]
    public void MapStateAndRankerLeaveNoGarbage()
    {
        var battle = new TestMatch().Add(0, 0, 1, 40).Add(0, 300, 1, 40, PointType.Tower).Add(900, 0, 2, 40).Add(900, 300, 0, 40).Load();
        battle.units.Go(battle.gameplay.points[2], battle.gameplay.points[0], 20);
        battle.Run(100);
        var player = battle.players.players[0];
        var mapState = new AI6MapState(player);
        var ranker = new AI6Ranker(usual, mapState);
        // The first pass may allocate, for example while lists grow to their final size. Only the
        // second one is measured, and only on this thread, so tests running in parallel don't
        // disturb the result.
        Look();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Look();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Look()
        {
            mapState.Update();
            ranker.Update(player);
        }
    }

    private static (Battle battle, AI6Ranker ranker) Rank(TestMatch match, AI6ComplexityInfo? difficulty = null)
    {
        var battle = match.Load();
        return (battle, CreateRanker(battle, difficulty ?? usual));
    }

    /// <summary>The ranker of the first player, just after an update.</summary>
    private static AI6Ranker CreateRanker(Battle battle, AI6ComplexityInfo difficulty)
    {
        var player = battle.players.players[0];
        var ranker = new AI6Ranker(difficulty, new(player));
        // The rank lists are filled by Update, so a ranker must not be read before it.
        ranker.Update(player);
        return ranker;
    }
}
