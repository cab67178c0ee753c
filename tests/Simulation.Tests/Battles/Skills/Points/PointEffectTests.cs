using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class PointEffectTests
{
    [Theory]
    [InlineData(1, 20)]
    [InlineData(2, 40)]
    public void IllusionSizeFollowsGarrisonAndCostsNoUnits(float unitsPerSoldier, int count)
    {
        var battle = Load(new PointsIllusionUnits { unitsPerSoldier = unitsPerSoldier });
        var (own, enemy) = (battle.gameplay.points[0], battle.gameplay.points[1]);
        Cast(battle, own);
        own.owner.MoveUnits([own], enemy, 0.5f);
        own.owner.MoveUnits([own], enemy, 0.5f);
        battle.Run(60);
        var groups = Groups(battle);
        Assert.Equal([(true, count), (false, 10)], groups.Select(group => (group.isFake, group.values.needCount)));
        Assert.Equal((10, 20), (own.garrison.value, own.owner.values.army.currentUnitsCount));
        battle.Run(300);
        Assert.Equal((1, 0), (enemy.owner.index, enemy.garrison.value)); // only the ten real units have fought
    }

    [Fact]
    public void IllusionFrozenToDeathCountsAsNoLoss()
    {
        var battle = Load(new PointsIllusionUnits());
        var (own, enemy) = (battle.gameplay.points[0], battle.gameplay.points[1]);
        Cast(battle, own);
        own.owner.MoveUnits([own], enemy, 1);
        battle.environment.weather.values.blizzardState = VL2.Gameplay.Modules.Environment.Weather.StormState.Blowing;
        battle.RunUntil(() => Groups(battle) is [{ values.deadCount: 20 }]);
        var (mine, others) = (own.owner.stats, enemy.owner.stats);
        Assert.Equal(0, mine.Get(PlayerStatistic.Key.UnitsDeadBySkills));
        Assert.Equal(others.Get(PlayerStatistic.Key.EnergyReceive), mine.Get(PlayerStatistic.Key.EnergyReceive));
        Assert.Equal((20, 20), (own.garrison.value, own.owner.values.army.currentUnitsCount));
    }

    /// <summary>Some real soldiers are leaving by the same route as the illusion.</summary>
    [Fact]
    public void EachCastMakesOneIllusion()
    {
        var battle = Load(new PointsIllusionUnits(), new PointsIllusionUnits());
        var (own, enemy) = (battle.gameplay.points[0], battle.gameplay.points[1]);
        own.owner.MoveUnits([own], enemy, 0.5f);
        for (var slot = 0; slot < 2; slot++) Cast(battle, own, slot);
        for (var i = 0; i < 2; i++) own.owner.MoveUnits([own], enemy, 0.5f);
        Assert.Equal([false, true, true], Groups(battle).Select(group => group.isFake));
    }

    [Fact]
    public void WhatSkillsDoEndsWithTheirPlayersDefeat()
    {
        var battle = Load(new PointsSuppressDefense { supressDefenseCoefficient = 0.5f });
        var target = battle.gameplay.points[1];
        Cast(battle, target);
        Assert.Equal(0.5f, target.defence.values.suppressDefenseCoefficient);
        battle.players.players[0].Defeat(Battle.Results.DefeatStatus.Lose);
        Assert.Equal(0, target.defence.values.suppressDefenseCoefficient);
    }

    [Fact]
    public void SkeletonArmyAppearsBeforeBuildingAndCapturesIt()
    {
        var battle = Load(new PointsSkeletonArmy { armyCount = 20, distanceToPoint = 100, ownerFilter = PointsSkeletonArmy.OwnerFilter.Player });
        var target = battle.gameplay.points[1];
        Cast(battle, target);
        battle.Run(5);
        var group = Assert.Single(Groups(battle));
        Assert.Equal((0, 20), (group.owner.index, group.countWithoutDead));
        Assert.Equal(100, FindFirst(group), 1f);
        battle.Run(600);
        Assert.Equal((0, 20f), (target.owner.index, battle.gameplay.points[0].garrison.value));
    }

    [Fact]
    public void PointsStopTowerBlindsTowerTemporarily()
    {
        var battle = Load(new PointsStopTower());
        var tower = battle.gameplay.points[2];
        Assert.False(tower.towerModule.isBlind);
        Cast(battle, tower);
        Assert.True(tower.towerModule.isBlind);
        battle.Run(400);
        Assert.False(tower.towerModule.isBlind);
    }

    /// <summary>
    /// Loads a house with 20 units of the first player, and a house with 10 units and a tower of the second. No units are produced.
    /// </summary>
    private static Battle Load(params SkillModificatorInfoBase[] effects)
    {
        var match =
            new TestMatch
            {
                skills = [.. effects.Select(effect =>
                TestSkill.Card(new SkillPointsFilter { inRange = 100, oneNearest = true }, 10, effect))]
            };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(0, 0, 1, 20).Add(600, 0, 2, 10).Add(600, 600, 2, 10, PointInfo.Type.Tower).Load();
    }

    private static void Cast(Battle battle, PointInfo target, int slot = 0)
    {
        TestSkill.Cast(battle.players.players[0], target.position, slot);
        battle.Run(1);
    }

    /// <summary>The remaining distance of the group's first row.</summary>
    private static float FindFirst(UnitGroup group)
    {
        var least = float.PositiveInfinity;
        foreach (var unit in group.units) least = float.Min(least, unit.pace.distanceToPoint);
        return least;
    }
}
