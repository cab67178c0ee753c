using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that replace a command to send units. Armies of both sides walk 800 towards each other, at 90 per second.</summary>
public class ReplacedOrderTests
{
    [Fact]
    public void FreezeWaveFreezesEnemiesAndMakesSomeNeutral()
    {
        var battle = Load(new PointsFreezeWave
        {
            waveVelocity = 400, freezeFilter = new() { inRange = 40, ownerFilter = VL2.Gameplay.Modules.PlayersModule.PlayersFilter.Enemies },
            minFreezeDuration = 2, maxFreezeDuration = 2, proportionOfReversedUnits = 0.5f, skin = new(),
        });
        var group = Send(battle, 16, from: 1, to: 0);
        Advance(battle, 2);
        var army = Units(group);
        Order(battle);
        AssertRepeatable(battle, 60);
        Assert.Equal(40, Point(battle, 0).garrison.value);
        Assert.Equal(16, army.Count(unit => unit.values.freezeTimer > 0));
        Advance(battle, 2);
        Assert.Equal(8, army.Count(unit => unit is { owner.info.isNeutral: true, group.shape: PointsFreezeWave }));
        Order(battle); // the skill is used up
        battle.Run(1);
        Assert.True(Point(battle, 0).garrison.value < 40);
    }

    /// <summary>Otherwise they would fall down in the middle of their flight.</summary>
    [Fact]
    public void FlyingUnitsKeepFlyingWhenTheyBecomeNeutral()
    {
        var wave = new PointsFreezeWave { skin = new() };
        var flight = TestBuildingSkill.Card(new PointsFlyingUnits { flyingInArc = true, minFlyHeight = 100 });
        var battle = new TestMatch { skills = [flight, TestBuildingSkill.Card(wave)] }.Add(-500, 0, 1, 40).Add(500, 0, 2, 20).Load();
        Cast(battle.players.players[0], Point(battle, 0).position);
        battle.Run(1);
        Order(battle);
        Advance(battle, 1);
        var unit = Units(Groups(battle)[0])[0];
        var height = unit.height;
        unit.marks.Add(wave, 1);
        battle.Run(2);
        Assert.True(unit.owner.info.isNeutral);
        Assert.Equal(height, unit.height, 30f);
    }

    [Fact]
    public void FreezeWaveWithoutRouteIsNotUsedUp()
    {
        var battle = Load(new PointsFreezeWave(), hasRoutes: false);
        Order(battle);
        Assert.Single(battle.skills.FindEffects<PointsFreezeWave.Modificator>());
        Assert.Empty(battle.environment.skillObjects.GetSkillObjects());
    }

    /// <summary>No soldiers leave for such a command, so it works even if the route is blocked or the target can't be entered.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void CommandsWithoutSoldiersNeedNoOpenRoute(bool isWall)
    {
        var battle = Load(isWall ? new PointsBarrier() : new PointsMapWind(), hasRoutes: false);
        Cast(battle.players.players[1], Point(battle, 1).position, slot: 1);
        battle.Run(1);
        var before = battle.currentState.GetFullHash();
        Assert.Equal(0, Point(battle, 0).garrison.CountLeaving(Point(battle, 1), 20, battle.players.players[0]));
        Assert.Equal(before, battle.currentState.GetFullHash()); // a prediction must not cast anything
        Order(battle);
        Assert.Equal(isWall, battle.skills.FindEffects<PointsBarrier.Modificator>().Any(wall => wall.FindSpan() != null));
        Assert.Equal(!isWall, battle.environment.wind.shownDirection >= 0);
    }

    [Fact]
    public void AmuletAlsoBlocksArmiesChangedBySkill()
    {
        var battle = Load(new PointsCloseRows());
        Cast(battle.players.players[1], Point(battle, 1).position, slot: 1);
        battle.Run(1);
        Order(battle);
        Assert.Equal((0, false), (Groups(battle).Count, Point(battle, 0).garrison.CanSendTo(Point(battle, 1), 20, battle.players.players[0])));
    }

    public static TheoryData<SkillPointModificatorInfoBase> armies =>
    [
        new PointsCloseRows { count = 30 }, new PointsCloseRows { count = 100 }, new PointsFlyingUnits { maxValue = 10 }, new PointsFlyingUnits(),
        new PointsShortWay { count = 10 }, new PointsIllusionUnits(), new PointsDefenseCalculation(),
    ];

    [Theory]
    [MemberData(nameof(armies))]
    public void CountLeavingPredictsSentUnits(SkillPointModificatorInfoBase effect)
    {
        var battle = Load(effect);
        var home = Point(battle, 0);
        var expected = home.garrison.CountLeaving(Point(battle, 1), 20, home.owner);
        Order(battle);
        Advance(battle, 12);
        Assert.Equal(expected, 40 - home.garrison.value);
    }

    /// <summary>The wall blocks both armies, but only one of them is an enemy.</summary>
    [Fact]
    public void BarrierEndsAfterKillingItsNumberOfEnemies()
    {
        var battle = Load(new PointsBarrier { unitsCount = 5 });
        var (own, foreign) = (Send(battle, 9, from: 2, to: 3), Send(battle, 9, from: 3, to: 2));
        Order(battle);
        AssertRepeatable(battle, 30);
        Assert.Equal(40, Point(battle, 0).garrison.value);
        battle.RunUntil(() => !battle.skills.FindEffects<PointsBarrier.Modificator>().Any());
        Assert.Equal((9, 4), (own.countWithoutDead, foreign.countWithoutDead));
        Assert.Equal(5, battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerSkills));
    }

    [Theory]
    [InlineData(0, 1, 90)]
    [InlineData(1, 0, 40)]
    [InlineData(3, 2, 90)]
    public void PointsMapWindSlowsEnemiesMarchingAgainstIt(int from, int to, float speed)
    {
        var battle = Load(new PointsMapWind { windSpeed = 50, windSpeedFluctuation = 0 });
        var group = Send(battle, 1, from, to);
        Advance(battle, 1);
        var unit = Units(group)[0];
        Order(battle);
        Assert.Equal(2, battle.environment.wind.shownDirection);
        Assert.Equal(speed, Walk(), 4f);
        Advance(battle, 5); // the second stage of the skill is over
        Assert.Equal(-1, battle.environment.wind.shownDirection);
        Assert.Equal(90, Walk(), 1f);

        float Walk()
        {
            var before = unit.values.currentDistance;
            Advance(battle, 1.02f);
            return unit.values.currentDistance - before;
        }
    }

    [Fact]
    public void OnlyTheLastWindBlows()
    {
        var battle = Load(new PointsMapWind { windSpeed = 50, windSpeedFluctuation = 0 });
        Order(battle);
        var other = battle.players.players[1];
        Cast(other, Point(battle, 1).position);
        battle.Run(1);
        other.MoveUnits([Point(battle, 1)], Point(battle, 0), 1);
        Assert.Equal(other, Assert.Single(battle.skills.FindEffects<PointsMapWind.Modificator>()).owner);
        Assert.Equal(-50, battle.environment.wind.GetForce(battle.players.players[0]).x, 0.01f);
    }

    /// <summary>
    /// Loads a match in which the skill is on the first of two pairs of buildings. A wall between them crosses the route of the other pair.
    /// </summary>
    private static Battle Load(SkillModificatorInfoBase effect, bool hasRoutes = true)
    {
        var card = Card(new SkillPointsFilter { inRange = 100, oneNearest = true }, 20, effect);
        card.skillDescription!.skillResource!.items[0].deactivateConditionsInfo = [new SkillModificatorConditionalTwoStage
        {
            timeFirstStage = 10, timeSecondStage = effect is PointsMapWind ? 3 : 20,
        }];
        var match = new TestMatch { skills = [card, TestBuildingSkill.Card(new PointsAmulet())] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        var setup = match.Add(-500, 0, 1, 40).Add(500, 0, 2, 20).Add(0, 500, 1, 20).Add(0, -500, 2, 20).CreateSetup();
        if (!hasRoutes) setup.map.routes.list.Clear();
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        Cast(battle.players.players[0], Point(battle, 0).position);
        battle.Run(1);
        return battle;
    }

    private static void Order(Battle battle) => battle.players.players[0].MoveUnits([Point(battle, 0)], Point(battle, 1), 0.5f);
}
