/*
 * Checks how snow slows walking units, how their steps and fire clear it, and how it comes back. A
 * snow cell holds 0 while untouched and rises towards 1 as it is trodden or melted. Create builds
 * a match of two buildings with fixed winter settings, Send starts a group and returns its first
 * unit, and FindWay measures how far that unit gets.
 */
using KX;
using Simulation.Tests.Battles.Skills;
using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace Simulation.Tests.Battles;

/// <summary>The snow of these matches has cells of 20, and halves the speed where nobody has walked yet.</summary>
public class WinterTests
{
    /// <summary>
    /// The speed comes from the step with the lowest health that is not below the cell: 0.3 lies
    /// between 0.2 and 0.5, so the step of 0.5 gives 0.7. A road keeps the speed at 1, but the cell
    /// is trodden there too, by unitMoveForce * time = 0.5 * 0.1 = 0.05.
    /// </summary>
    [Theory]
    [InlineData(0.1f, ZoneType.None, 0.4f)]
    [InlineData(0.3f, ZoneType.None, 0.7f)]
    [InlineData(0.8f, ZoneType.None, 1)]
    [InlineData(0.1f, ZoneType.Road, 1)]
    public void TheDeeperTheSnowTheSlowerAUnit(float trodden, ZoneType zone, float expected)
    {
        var battle = Create(MapSeason.Winter);
        var unit = Send(battle);
        Cell(battle, unit.values.position) = trodden;
        var speed = 1f;
        battle.winterModule.OnMove(unit, 0.1f, ref speed, zone);
        Assert.Equal(expected, speed);
        Assert.Equal(trodden + 0.05f, Cell(battle, unit.values.position), 3);
    }

    /// <summary>In winter the first units tread a path for those behind them; in summer all need the same time.</summary>
    [Fact]
    public void UnitsWalkFasterOnTroddenSnow()
    {
        var (winter, summer) = (Create(MapSeason.Winter), Create(MapSeason.Summer));
        // The left side runs to its end before the right side sends its group, so the second unit
        // walks over snow that the first group has trodden.
        Assert.True(FindWay(winter, Send(winter)) < FindWay(winter, Send(winter)));
        Assert.Equal(FindWay(summer, Send(summer)), FindWay(summer, Send(summer)), 1);
    }

    [Fact]
    public void FlyersLeaveTheSnowAsItIs()
    {
        var battle = Create(MapSeason.Winter, TestSkill.Card(new SkillPointsFilter { inRange = 100 }, 100, new PointsFlyingUnits()));
        var from = battle.gameplay.points[0];
        TestSkill.Cast(from.owner, from.position);
        battle.Run(1);
        from.owner.MoveUnits([from], battle.gameplay.points[1], 1);
        TestMarch.Advance(battle, 5);
        Assert.True(Assert.Single(TestMarch.Groups(battle)).route.isFlying);
        Assert.All(Enumerable.Range(0, battle.currentState.snow.count), cell => Assert.Equal(0, battle.currentState.snow[cell]));
    }

    [Fact]
    public void FireMeltsEllipseOfSnowUntilItSnowsAgain()
    {
        var battle = Create(MapSeason.Winter);
        battle.grassModule.fire.Burn(new(10, 10), 80);
        Assert.Equal(1, Cell(battle, new(10, 10)));
        // This cell and the next are both 40 from the centre, one along x and one along y. Only
        // the first is partly melted, so the burnt area is narrower in y.
        Assert.InRange(Cell(battle, new(-30, 10)), 0.7f, 0.8f);
        Assert.Equal(0, Cell(battle, new(10, 50)));
        battle.winterModule.RestoreSnow(5);
        // Five seconds at snowRestoringSpeed 0.1 take 0.5 from the melted cell: 1 - 0.5.
        Assert.Equal(0.5f, Cell(battle, new(10, 10)), 3);
    }

    private static Battle Create(MapSeason season, SlotSkillInfo? skill = null)
    {
        var match = new TestMatch { startParameters = new() { mapSeason = season }, skills = skill == null ? [] : [skill] };
        match.parameters.winter = new()
        {
            gridSize = 20, unitMoveForce = 0.5f, skillsBurnRangeFactor = 1, skillsBurnForce = 1,
            speed = [new() { health = 1, speed = 1 }, new() { health = 0.5f, speed = 0.7f }, new() { health = 0.2f, speed = 0.4f }],
        };
        match.parameters.weather.snowRestoringSpeed = 0.1f;
        return match.Add(-500, 0, 1, 50).Add(500, 0, 2, 20).Load();
    }

    private static Unit Send(Battle battle)
    {
        var group = TestMarch.Send(battle, 8);
        battle.Run(2);
        return TestMarch.Units(group)[0];
    }

    /// <summary>
    /// Returns a reference into the current state, so assigning to the result changes the snow
    /// itself.
    /// </summary>
    private static ref float Cell(Battle battle, Vector2 place) => ref battle.currentState.snow[battle.winterModule.FindCell(place)];

    /// <summary>The distance that the unit covers in some seconds.</summary>
    private static float FindWay(Battle battle, Unit unit)
    {
        var start = unit.values.currentDistance;
        TestMarch.Advance(battle, 3);
        return unit.values.currentDistance - start;
    }
}
