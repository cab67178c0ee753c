using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests skills that replace or multiply units.</summary>
public class UnitReplacementTests
{
    [Fact]
    public void ClonesWalkBackWhereTheirOriginalsCameFrom()
    {
        var (battle, unit) = CastOnArmy([new UnitsClone { appearDuration = 1 }], units: 10);
        battle.AdvanceTick();
        var group = unit.group;
        var doubles = battle.units.GetGroup(battle.currentState.lists.value.groups.last);
        Assert.Equal((battle.players.players[1], Point(battle, 0), 10), (doubles.owner, doubles.toPoint, doubles.countWithoutDead));
        Assert.All(Units(group).Zip(Units(doubles)), pair => Assert.InRange((pair.First.position - pair.Second.position).magnitude, 0, 5));
        var start = Units(doubles)[0].position.x;
        Advance(battle, 2);
        Assert.Equal(start - 90, Units(doubles)[0].position.x, 5f);
    }

    [Theory]
    [InlineData(2, 5, 0)]
    [InlineData(1, 0, 5)]
    public void UnitsGoHomeSavesOnlyUnitsOnTheirWayToOwnBuilding(int to, int saved, int dead)
    {
        var battle = Create(setUp: match =>
        {
            match.ChangeBuildings(building => building.increaseTime = 0);
            match.skills = [Card(new SkillUnitsFilter(), 0.1f, new UnitsGoHome())];
        });
        Send(battle, 5, to: to);
        Advance(battle, 1);
        var player = battle.players.players[0];
        Cast(player, default);
        battle.Run(2);
        Assert.True(battle.units.groups is var groups && !groups.MoveNext() || groups.Current.countWithoutDead == 0);
        Advance(battle, 5);
        Assert.Equal((20 + saved, dead), (Point(battle, 2).garrison.value, player.stats.Get(PlayerStatistic.Key.UnitsDeadBySkills)));
    }
}
