using KX;
using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles;

/// <summary>Eleven tufts of grass in three rows, in the middle of the route between the two sides.</summary>
public class GrassTests
{
    /// <summary>The last tuft of the middle row.</summary>
    private static readonly Vector2 rightTuft = new(60, 0);

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(61, 2)]
    [InlineData(500, 10)]
    public void AllButTroddenGrassWithinTheEllipseCatchesFire(float range, int expected)
    {
        var battle = CreateWithGrass();
        Item(battle, new(-60, 0)).health = 0;
        battle.grassModule.fire.Burn(new(0, 0), range);
        Assert.Equal(expected, CountBurning(battle));
    }

    [Fact]
    public void ASkillWithFireLightsTheGrassWhereItIsCast()
    {
        var skill = TestSkill.Card(new SkillUnitsFilter(), 1, new PositionFlyingTower { grassBurnRadiusOnUse = 1 });
        var battle = CreateWithGrass(skill: skill);
        TestSkill.Cast(battle.players.players[1], rightTuft);
        Advance(battle, 0.5f);
        Assert.True(Item(battle, rightTuft).isBurning);
        Assert.Equal(1, CountBurning(battle));
    }

    [Fact]
    public void GrassFireSpreadsFromHalfBurnedTuftAndEnds()
    {
        var battle = CreateWithGrass();
        battle.grassModule.fire.Burn(rightTuft, 1);
        Advance(battle, 1.9f);
        Assert.Equal(1, CountBurning(battle));
        Advance(battle, 0.2f);
        Assert.Equal(6, CountBurning(battle));
        Advance(battle, 2);
        Assert.True(Item(battle, rightTuft).isBurnedOut);
        Advance(battle, 8);
        Assert.False(battle.grassModule.fire.isBurning);
        Assert.All(Items(battle), item => Assert.Equal((0, true), (item.health, item.isBurnedOut)));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 11)]
    public void RainBurnFactorDecidesWhetherNeighboursCatchFire(float chance, int expected)
    {
        var battle = CreateWithGrass(parameters => parameters.weather.grassRainBurnRandomFactor = chance, MapWeather.Rain | MapWeather.Lightning);
        battle.grassModule.fire.Burn(rightTuft, 1);
        Advance(battle, 20);
        Assert.Equal(expected, Items(battle).Count(item => item.isBurnedOut));
    }

    /// <summary>Only the right one of three tufts on the route is burning, and the middle one reaches to 40.</summary>
    [Theory]
    [InlineData(0, 1, 40)]
    [InlineData(1, 0, 90)]
    public void UnitsDieWhereTheGrassBurns(int from, int to, float expected)
    {
        var battle = CreateWithGrass(parameters => (parameters.grass.nearByDistance, parameters.grass.burningSpeed) = (0, 0.01f));
        battle.grassModule.fire.Burn(rightTuft, 1);
        var group = Send(battle, 1, from, to);
        battle.AdvanceTick();
        var (unit, deaths) = (Assert.Single(Units(group)), new TestDeaths(battle));
        battle.RunUntil(() => unit.values.isDead);
        Assert.Equal(expected, unit.position.x, 5f);
        Assert.Equal([DeathCause.Burnt], deaths.seen);
    }

    /// <summary>An army that is sent only after this check loses nobody, and other routes stay open meanwhile.</summary>
    [Fact]
    public void ArmySentAfterDangerCheckMeetsNoGrassFire()
    {
        var battle = CreateWithGrass();
        Assert.False(IsAhead(to: 1));
        battle.grassModule.fire.Burn(rightTuft, 1);
        Assert.Equal((true, false), (IsAhead(to: 1), IsAhead(to: 2)));
        battle.RunUntil(() => !IsAhead(to: 1));
        var group = Send(battle, 10);
        Advance(battle, 15);
        Assert.Equal(0, group.values.deadCount);

        bool IsAhead(int to) => battle.environment.dangers.IsAhead(battle.gameplay.points[0], battle.gameplay.points[to], 10);
    }

    /// <summary>A skill lifts the unit off the ground just before the fire reaches it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void FlyingUnitsNeitherBurnNorHideInGrass(bool isLifted)
    {
        var flight = TestSkill.Card(new SkillUnitsFilter(), 1, new UnitsGravity { minFlyDuration = 10, maxFlyDuration = 10, killProbability = 0 });
        var battle = CreateWithGrass(skill: flight);
        var group = Send(battle, 1);
        battle.RunUntil(() => group.values.count > 0 && Units(group)[0].visibility.invisible);
        var unit = Units(group)[0];
        if (isLifted) TestSkill.Cast(battle.players.players[1], unit.position);
        Advance(battle, 1);
        Assert.Equal(!isLifted, unit.visibility.invisible);
        battle.grassModule.fire.Burn(default, 500);
        battle.AdvanceTick();
        Assert.Equal(!isLifted, unit.values.isDead);
    }

    [Fact]
    public void GrassSlowsAndHidesUnitsUntilItIsTroddenDown()
    {
        var battle = CreateWithGrass(parameters => (parameters.grass.speedFactor, parameters.grass.scaleSpeed) = (0.5f, 5));
        Assert.Equal((0.5f, true), Cross());
        foreach (var item in Items(battle)) Assert.InRange(item.health, 0.5f, 1);
        for (var i = 0; i < battle.currentState.grass.count; i++) battle.currentState.grass[i].health = 0;
        Assert.Equal((1, false), Cross());

        (float speed, bool isHidden) Cross()
        {
            var group = Send(battle, 1);
            battle.AdvanceTick();
            var unit = Units(group)[0];
            battle.RunUntil(() => unit.position.x > -90);
            var before = unit.values.currentDistance;
            battle.AdvanceTick();
            var speed = MathF.Round((unit.values.currentDistance - before) / (90 * TickTime), 1);
            Advance(battle, 2);
            var isHidden = unit.visibility.invisible;
            Advance(battle, 20);
            return (speed, isHidden);
        }
    }

    private static Battle CreateWithGrass(Action<BattleParametersInfo>? setUp = null, MapWeather weather = MapWeather.Clear,
        SlotSkillInfo? skill = null)
    {
        var match = new TestMatch { startParameters = new() { mapWeather = weather }, skills = skill == null ? [] : [skill] }.Add(-500, 0, 1, 50)
            .Add(500, 0, 2, 20).Add(-500, 400, 1, 20);
        match.map.environment.grass = [[new(-100, -60), new(100, -60), new(100, 60), new(-100, 60)]];
        match.parameters.grass.burningSpeed = 0.25f;
        match.parameters.grass.invisibilityInfo.invisibleAlphaValue = 0.5f;
        setUp?.Invoke(match.parameters);
        var setup = match.CreateSetup();
        // as many points as in the routes of real maps
        setup.map.routes.list[0].SetWayPoints(Enumerable.Range(-5, 11).Select(i => new Vector2(100 * i, 0)));
        var battle = new Battle(setup);
        battle.Load();
        battle.Start();
        return battle;
    }

    private static ref GrassModule.Item Item(Battle battle, Vector2 place)
        => ref battle.currentState.grass[Array.IndexOf(battle.grassModule.layout.tufts, place)];

    private static List<GrassModule.Item> Items(Battle battle)
        => [.. Enumerable.Range(0, battle.currentState.grass.count).Select(i => battle.currentState.grass[i])];

    private static int CountBurning(Battle battle) => Items(battle).Count(item => item.isBurning);
}
