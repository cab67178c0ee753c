/*
 * Checks when a computer player gives up, by playing real battles up to a moment just before and
 * just after the deadline. Production is switched off in both tests, so the soldiers set at the
 * start decide the result. The first test varies the armies, buildings, goal and mode, and the
 * second one takes the only building away for a while.
 */
using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using static Simulation.Tests.Battles.AI.TestBots;

namespace Simulation.Tests.Battles.AI;

/// <summary>The numbers are the soldiers in all buildings of each player. The first one is a computer player, and the others do nothing.</summary>
public class ComputerSurrenderTests
{
    /// <summary>
    /// The limit is a tenth of the strongest opponent's army, not of the sum: 9 is below a tenth of
    /// 100, but above a tenth of 60, although three armies of 60 make 180. The row with three
    /// buildings exceeds mostBuildings.
    /// </summary>
    [Theory]
    [InlineData(new[] { 9, 100 }, true)]
    [InlineData(new[] { 11, 100 }, false)]
    [InlineData(new[] { 9, 60, 60, 60 }, false)] // each opponent could still lose against another one
    [InlineData(new[] { 9, 60, 100, 60 }, true)]
    [InlineData(new[] { 9, 100 }, false, 3)]
    [InlineData(new[] { 9, 100 }, false, 2, MapHeader.Goal.HoldOut)]
    [InlineData(new[] { 9, 100 }, false, 2, MapHeader.Goal.Lanterns)]
    [InlineData(new[] { 9, 100 }, false, 2, MapHeader.Goal.Journey)]
    [InlineData(new[] { 4, 100, 4, 0 }, false, 1, MapHeader.Goal.Usual, Mode.COOP)] // it has an ally
    public void AComputerPlayerGivesUpThreeSecondsAfterItIsBeaten(
        int[] soldiers, bool givesUp, int buildings = 2, MapHeader.Goal goal = MapHeader.Goal.Usual, Mode mode = Mode.FFA)
    {
        var match = new TestMatch { playersCount = soldiers.Length, mode = mode };
        match.header.goal = goal;
        match.parameters.surrender = new() { armyShare = 0.1f, mostBuildings = 2, duration = 3 };
        match.ChangeBuildings(building => building.increaseTime = 0);
        // Only the first building gets soldiers, so the total stays at soldiers[0] however many
        // buildings there are.
        for (var i = 0; i < buildings; i++) match.Add(-900, 300 * i, 1, i == 0 ? soldiers[0] : 0);
        for (var i = 1; i < soldiers.Length; i++) match.Add(900, 300 * i - 300, i + 1, soldiers[i]);
        var battle = Start(match, new AITamselComplexityInfo());
        // The duration is 3 seconds, so 2.9 is still too early in each case, and 3.5 leaves some
        // frames for the decision.
        var bot = battle.players.players[0];
        while (battle.time.GetBattleTime() < 2.9f) battle.PlayFrame();
        Assert.False(bot.values.dead);
        while (battle.time.GetBattleTime() < 3.5f) battle.PlayFrame();
        Assert.Equal(givesUp, bot.values.dead);
    }

    /// <summary>All its soldiers are in a building that it gets back after ten seconds.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BotDoesntSurrenderWhileLastBuildingIsTemporarilyTaken(bool hasOwnReasons)
    {
        var match = new TestMatch { skills = [TestBuildingSkill.Card(new PointsPossession())] };
        // With reasons of its own the common rule gets a share of 0, which leaves the AI6
        // conditions to be tested.
        match.parameters.surrender = new() { armyShare = hasOwnReasons ? 0 : 0.1f, mostBuildings = 2, duration = 3 };
        match.ChangeBuildings(building => building.increaseTime = 0);
        AI6DefeatConditions reasons = new()
        {
            timeToCheck = 3,
            chance = 100,
            conditions = [new AI6DefeatConditions.UnitsCount { botHas = AI6DefeatConditions.Comparison.Less, botPercentDelta = 40 }],
        };
        var battle = Start(match.Add(-900, 0, 1, 50).Add(900, 0, 2, 100),
            hasOwnReasons ? new AI6ComplexityInfo { worth = worth, defeatConditions = [reasons] } : new AITamselComplexityInfo());
        var (building, bot) = (battle.gameplay.points[0], battle.players.players[0]);
        TestSkill.Cast(battle.players.players[1], building.position);
        while (battle.time.GetBattleTime() < 8) battle.PlayFrame();
        // By now it has owned nothing for longer than the 3 seconds that both rules wait, and must
        // still be alive.
        Assert.Equal((1, false), (building.owner.index, bot.values.dead));
        while (battle.time.GetBattleTime() < 12) battle.PlayFrame();
        Assert.Equal((0, false), (building.owner.index, bot.values.dead));
    }
}
