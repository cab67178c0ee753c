using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Two units die per second in all buildings of the second player near the cast. The other buildings are further away.</summary>
public class PlagueTests
{
    [Fact]
    public void PlagueEndsInBuildingWithoutUnits()
    {
        var battle = Load();
        Cast(battle);
        Advance(battle, 3);
        Assert.Equal((0, 14), (Point(battle, 0).garrison.value, Point(battle, 1).garrison.value));
        Assert.Equal(Point(battle, 1), Assert.Single(Assert.Single(battle.skills.FindEffects<PointsPlague.Modificator>()).points));
        Assert.Equal(9, battle.players.players[0].stats.Get(PlayerStatistic.Key.UnitsKilledByPlayerSkills));
    }

    /// <summary>They infect their player's own buildings and those that they capture, but not those in which they die.</summary>
    [Theory]
    [InlineData(2, false, true)]
    [InlineData(2, true, false)]
    [InlineData(3, false, false)]
    [InlineData(4, false, true)]
    [InlineData(5, false, false)]
    public void InfectedUnitsSpreadPlagueToBuildingsTheyStayIn(int target, bool areOfPaper, bool isInfected)
    {
        var battle = Load();
        Cast(battle);
        Send(battle, 10, from: 1, to: target).SetFlag(UnitGroup.GroupFlags.IsFake, areOfPaper);
        Advance(battle, 6);
        Assert.Equal(isInfected, Point(battle, target).GetFirstOrDefaultModificator<PointsPlague.Modificator>() != null);
        TestSkill.AssertRepeatable(battle, 100);
    }

    [Fact]
    public void PlayersDespellEndsPlagueForGood()
    {
        var battle = Load();
        Cast(battle);
        Send(battle, 2, from: 1, to: 2);
        Advance(battle, 1);
        TestSkill.Cast(battle.players.players[0], default, slot: 1);
        Advance(battle, 5);
        Assert.Empty(battle.skills.FindEffects<PointsPlague.Modificator>());
    }

    [Fact]
    public void DisarmedUnitsDontCarryPlague()
    {
        var battle = Load();
        Cast(battle);
        var group = Send(battle, 1, from: 1, to: 2);
        Advance(battle, 1);
        var unit = Units(group)[0];
        Assert.NotNull(unit.marks.Find<PointsPlague>());
        unit.Disarm(1);
        Assert.Null(unit.marks.Find<PointsPlague>());
    }

    private static Battle Load()
    {
        var filter = new SkillPointsFilter { inRange = 300, ownerFilter = PlayersModule.PlayersFilter.Enemies };
        var plague = TestSkill.Card(filter, 20, new PointsPlague { decreaseUnitsPerSecond = 2 });
        var match = new TestMatch { playersCount = 3, skills = [plague, TestSkill.Card(new SkillPlayersFilter(), 1, new PlayersDespell())] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        return match.Add(0, 0, 2, 3).Add(200, 0, 2, 20).Add(700, 0, 2, 20).Add(200, 500, 1, 20)
            .Add(200, -500, 3, 0).Add(700, -300, 3, 20).Load();
    }

    private static void Cast(Battle battle)
    {
        TestSkill.Cast(battle.players.players[0], default);
        battle.Run(1);
    }
}
