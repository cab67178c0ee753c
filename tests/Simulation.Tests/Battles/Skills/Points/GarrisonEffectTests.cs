/*
 * Checks skills that add, remove or redistribute units in buildings. Load builds three houses
 * without growth and a skill of 2 seconds that reaches all of them, whoever owns them. A test
 * casts as the first player, advances the battle and compares the garrisons in the order in which
 * the buildings were added.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using static Simulation.Tests.Battles.TestMarch;
using LimitType = VL2.Database.EnergySkills.Modificators.PointsLanding.LimitType;

namespace Simulation.Tests.Battles.Skills;

/// <summary>The numbers of units in the buildings: 20 and 10 of the caster, and 30 of an enemy. Each building has space for 50.</summary>
public class GarrisonEffectTests
{
    /// <summary>Effects on all buildings for 2 seconds, with the numbers of units after one second and at the end.</summary>
    public static TheoryData<SkillPointModificatorInfoBase, float[], float[]?> effects => new()
    {
        { new PointsGiveUnits { giveUnits = 5 }, [25, 15, 35], null },
        { new PointsHauntedHouse { unitsCount = 10 }, [30, 20, 40], [20, 10, 30] },
        { new PointsLanding { addUnitsPerSecond = 8 }, [28, 18, 38], [36, 26, 46] },
        { new PointsLanding { addUnitsPerSecond = 20, limitType = LimitType.LimitManual, manualLimit = 25 }, [25, 25, 30], null },
        { new PointsLanding { addUnitsPerSecond = 20, limitType = LimitType.LimitByMaxValue }, [40, 30, 50], [50, 50, 50] },
        { new PointsLanding { addUnitsPerSecond = 40, limitType = LimitType.LimitByOverallValue }, [55, 45, 65], null },
        { new PointsRecoverUnits { recoverPercentTarget = 0.5f, minValue = 4 }, [22.5f, 17.5f, 32], [25, 25, 34] },
        { new PointsReplenishUnits { percentToReplenish = 0.5f }, [25, 12.5f, 37.5f], [30, 15, 45] },
        { new PointsAverageUnits { affectTypes = PointInfo.Type.House }, [15, 15, 30], null },
        { new PointsAverageUnits { affectTypes = PointInfo.Type.Tower }, [20, 10, 30], null },
        { new PointsAverageUnits { affectTypes = PointInfo.Type.House, unitsAmountCoefficients = [HalfOf(PlayersModule.PlayersFilter.Enemies)] },
            [15, 15, 15], null },
    };

    /// <summary>
    /// Some effects work gradually. Recovering half of 50 aims at 25, so 10 becomes 17.5 after one
    /// second and 25 after two; 30 is above that already and gets the minimum of 4. Replenishing by
    /// half turns 20 into 25 and then 30. A manual limit of 25 leaves the 30 alone, and averaging
    /// 20 and 10 gives 15 each, while a type that no building has changes nothing.
    /// </summary>
    [Theory]
    [MemberData(nameof(effects))]
    public void EachGarrisonEffectChangesUnitCounts(SkillPointModificatorInfoBase effect, float[] afterASecond, float[]? atTheEnd)
    {
        var battle = Load(effect);
        TestSkill.Cast(battle.players.players[0], default);
        Advance(battle, 1);
        AssertCounts(battle, afterASecond);
        // Three seconds after the cast the effect is over, so temporary units must have left
        // again.
        Advance(battle, 2);
        AssertCounts(battle, atTheEnd ?? afterASecond);
    }

    [Fact]
    public void CavesThatShareTheirUnitsGetThemOnce()
    {
        var match = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter(), 2, new PointsGiveUnits { giveUnits = 5 })] };
        match.Add(0, 0, 1, 10, PointInfo.Type.Cave).Add(600, 0, 1, 10, PointInfo.Type.Cave).Add(0, 600, 2, 30, PointInfo.Type.Tower);
        // Both caves have one common garrison. The skill hits each of them, but 10 must become 15
        // and not 20.
        match.map.points.list[0].caveGroup = match.map.points.list[1].caveGroup = 1;
        var battle = match.Load();
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(1);
        AssertCounts(battle, 15, 15, 35);
    }

    [Fact]
    public void CapturedBuildingDoesntReturnTemporaryUnits()
    {
        var battle = Load(new PointsHauntedHouse { unitsCount = 10 });
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(1);
        battle.Take(0, 1);
        // The effect has made 20 of the 10 units here. When it takes its 10 back from only 4, the
        // garrison stops at 0 instead of becoming negative.
        Point(battle, 1).garrison.value = 4; // the others have left
        Advance(battle, 3);
        // The captured building keeps all 30, while the enemy's other building goes from 40 back
        // to 30.
        AssertCounts(battle, 30, 0, 30);
    }

    [Fact]
    public void ResurrectionRestoresHalfOfFallenOnce()
    {
        var battle = Load(new PointsResurrection { restorePercent = 50 });
        var (own, player) = (Point(battle, 0), battle.players.players[0]);
        // 12 of 20 units fall. Half of them return, so 8 + 6 = 14.
        own.fight.Strike(new(battle.players.players[1], 12));
        AssertCounts(battle, 8, 10, 30);
        for (var i = 0; i < 2; i++)
        {
            TestSkill.Cast(player, default);
            // Six seconds outlast the cooldown, so the second cast is possible, but the same
            // fallen units don't return again.
            Advance(battle, 6);
            AssertCounts(battle, 14, 10, 30);
        }
    }

    private static Battle Load(SkillPointModificatorInfoBase effect)
    {
        var match = new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter(), 2, effect)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(0, 0, 1, 20).Add(600, 0, 1, 10).Add(0, 600, 2, 30).Load();
    }

    /// <summary>
    /// Lets the enemy's 30 units take part at half their number; all three buildings then end at
    /// 15.
    /// </summary>
    private static PointsAverageUnits.UnitsAmountMod HalfOf(PlayersModule.PlayersFilter owners)
        => new() { playersFilter = owners, amountMod = TestSkill.Times(0.5f) };

    /// <summary>
    /// A difference below 1 is accepted, because gradual effects needn't hit the exact number at a
    /// given tick.
    /// </summary>
    private static void AssertCounts(Battle battle, params float[] expected)
        => Assert.Equal(expected, battle.gameplay.points.Select(point => point.garrison.value), (a, b) => float.Abs(a - b) < 1);
}
