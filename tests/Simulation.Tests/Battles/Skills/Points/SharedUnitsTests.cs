/*
 * Checks an effect that lets two buildings of one player use a common garrison. Load prepares the
 * card and the map, Cast puts the effect on building 0, and Join follows it with the order that
 * connects building 0 to building 1. Cast has to come first, because the order is what starts the
 * sharing. The tests then look at losses, the end of the time, capture, and orders that must not
 * connect anything.
 */
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>
/// The buildings 0 and 1 of the first player contain 10 and 4 units. There are 2 seconds to connect them, and then they share their units for 10.
/// </summary>
public class SharedUnitsTests
{
    [Fact]
    public void SharedBuildingsHoldUnitsOfBothAndSplitThemAtTheEnd()
    {
        var battle = Load();
        Join(battle);
        AssertCounts(battle, 14, 14);
        // The army is counted once, as 10 + 4 = 14, although each building shows 14.
        Assert.Equal(14, battle.players.players[0].values.army.currentUnitsCount);
        Send(battle, 4, to: 2);
        Point(battle, 1).fight.Strike(new(battle.players.players[1], 2));
        Advance(battle, 1);
        AssertCounts(battle, 8, 8);
        // One of the ten seconds has passed and timeLeft is about 0.9, so it is a fraction and not
        // seconds.
        Assert.Equal(0.9f, battle.skills.FindEffects<PointsShareUnits.Modificator>()[0].skillElement.timeLeft, 0.05f);
        TestSkill.AssertRepeatable(battle, 50);
        Advance(battle, 9);
        // The common 14 lost 4 that were sent and 2 that were struck. The remaining 8 are halved,
        // regardless of the 10 and 4 at the start.
        AssertCounts(battle, 4, 4);
    }

    [Fact]
    public void CapturingSharedBuildingRequiresBeatingAllUnits()
    {
        var battle = Load();
        Join(battle);
        var enemy = battle.players.players[1];
        Point(battle, 1).fight.Strike(new(enemy, 20));
        // The 20 attackers have to beat all 14 units, which leaves 6 in the captured building and
        // none in the other.
        AssertCounts(battle, 0, 6);
        Assert.Equal((0, enemy.index), (Point(battle, 0).owner.index, Point(battle, 1).owner.index));
        Assert.Empty(battle.skills.FindEffects<PointsShareUnits.Modificator>());
    }

    /// <summary>
    /// A group on the road means that the order was an ordinary march. Only the player's own order
    /// to building 1 leaves no group.
    /// </summary>
    [Theory]
    [InlineData(1, true, 1)]
    [InlineData(2, false, 1)]
    [InlineData(1, false, 0)]
    public void OnlyOrderToOwnBuildingStartsSharing(int target, bool isSentByEnemySkill, int groups)
    {
        var battle = Load();
        Cast(battle);
        Point(battle, 0).garrison.Go(Point(battle, target), 2, isSentByEnemySkill: isSentByEnemySkill);
        var count = 0;
        foreach (var _ in battle.units.groups) count++;
        Assert.Equal(groups, count);
    }

    private static Battle Load()
    {
        var card = TestSkill.Card(new SkillPointsFilter { inRange = 100, oneNearest = true }, 0, new PointsShareUnits());
        // The card's duration is 0, so the two stages given here set the times.
        card.skillDescription!.skillResource!.items[0].deactivateConditionsInfo
            = [new SkillModificatorConditionalTwoStage { timeFirstStage = 2, timeSecondStage = 10 }];
        var match = new TestMatch { skills = [card] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(0, 0, 1, 10).Add(600, 0, 1, 4).Add(0, 700, 2, 20).Load();
    }

    private static void Cast(Battle battle)
    {
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(1);
    }

    private static void Join(Battle battle)
    {
        Cast(battle);
        battle.players.players[0].MoveUnits([Point(battle, 0)], Point(battle, 1), 0.5f);
        battle.Run(1);
    }

    private static void AssertCounts(Battle battle, float first, float second)
        => Assert.Equal((first, second), (Point(battle, 0).garrison.value, Point(battle, 1).garrison.value));
}
