using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

public class MagnetTests
{
    [Theory]
    [InlineData(0, 500, -1, -1, 1000)]
    [InlineData(100, 0, -1, -1, 200)]
    [InlineData(0, 100, 50, -1, 300)]
    [InlineData(0, 100, -1, 100, 150)]
    [InlineData(300, 0, -1, 100, 200)]
    [InlineData(0, 0, -1, -1, float.PositiveInfinity)]
    public void ItPullsFasterAndFasterWithinItsLimits(float start, float acceleration, float least, float most, float wayInTwoSeconds)
    {
        var magnet = new Magnet { startVelocity = start, acceleration = acceleration, minVelocity = least, maxVelocity = most };
        Assert.Equal(wayInTwoSeconds, magnet.GetWay(2), 0.01f);
    }

    /// <summary>An army walks from one side to the other, and the first player pulls it into a house 400 above its way.</summary>
    [Fact]
    public void UnitsFlyOffTheirWayIntoTheBuilding()
    {
        var stone = new Lodestone { magnet = new() { startVelocity = 200, acceleration = 0 } };
        var battle = new TestMatch { skills = [TestSkill.Card(new SkillUnitsFilter(), 1, stone)] }
            .Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Add(0, 400, 1, 20, PointInfo.Type.Smithy).Load();
        var army = Send(battle, 1);
        Advance(battle, 5);
        var unit = Units(army)[0];
        var before = unit.position;
        TestSkill.Cast(battle.players.players[0], default);
        Advance(battle, 1);
        Assert.Equal(200, KX.Vector2.Distance(before, unit.position), 10f);
        Assert.Equal(before.x, unit.position.x, 60f);
        TestSkill.AssertRepeatable(battle, 60);
        Assert.Equal(21, Point(battle, 2).garrison.value);
        Assert.Empty(Units(army));
    }

    /// <summary>Pulls everybody into the last building.</summary>
    private sealed class Lodestone : SkillUnitsModificatorInfoBase, IMagnetHolder
    {
        public required Magnet magnet { get; init; }

        public override ModificatorBase Create() => new Modificator(this);

        private sealed class Modificator(Lodestone info) : UnitsModificatorBase(info)
        {
            protected override void Apply(Unit unit) => unit.hold.Pull(info, battle.gameplay.points[^1]);
        }
    }
}
