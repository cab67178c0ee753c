using KX;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles;

public class MarchTests
{
    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("skill", 2)]
    [InlineData("passive skill", 1.5f)]
    [InlineData("bought morale", 1.2f)]
    [InlineData("group", 3)]
    [InlineData("mud", 0.5f)]
    [InlineData("arms", 0.7f)]
    [InlineData("stun", 0)]
    [InlineData("frost", 0)]
    [InlineData("aim", 0)]
    public void EachSpeedFactorAppliesOnce(string factor, float expected)
    {
        var battle = Create();
        var group = Send(battle, 1);
        battle.AdvanceTick();
        var unit = Units(group)[0];
        switch (factor)
        {
            case "skill": unit.values.speedCoefficient = 2; break;
            case "passive skill": unit.owner.values.passiveSkills.unitSpeed = 1.5f; break;
            case "bought morale": unit.owner.values.manualMorale.speed = 1.2f; break;
            case "group": group.values.groupSpeedCoefficient = 3; break;
            case "mud": unit.values.skillSlowdownCoefficient = 2; break;
            case "arms":
                unit.values.attackData = new()
                {
                    canAttack = true, canAttackTimer = UnitShooting.AttackData.Endless, speedFactorOnAttackState = 0.7f,
                }; break;
            case "stun": group.values.stunDuration = 1; break;
            case "frost": unit.values.freezeTimer = 1; break;
            case "aim": unit.values.attackValues.shootDelayTimer = 0.1f; break;
        }
        if (expected > 0) Assert.Equal(90 * expected, unit.pace.GetSpeed(), 0.01f);
        var before = unit.values.currentDistance;
        battle.AdvanceTick();
        Assert.Equal(90 * TickTime * expected, unit.values.currentDistance - before, 0.001f);
    }

    [Theory]
    [InlineData(1, 0, 1)]
    [InlineData(3, 0, 1.3f)]
    [InlineData(4, 2, 1)]
    public void GetPositionInTimePredictsUnitPosition(float seconds, float freeze, float boughtSpeed)
    {
        var battle = Create();
        battle.players.players[0].values.manualMorale.speed = boughtSpeed;
        var group = Send(battle, 8);
        Advance(battle, 2);
        var unit = Units(group)[5];
        unit.values.freezeTimer = freeze;
        Assert.True(unit.pace.GetPositionInTime(seconds, out var expected, out _));
        Assert.False(unit.pace.GetPositionInTime(seconds + 20, out _, out _));
        Advance(battle, seconds);
        Assert.InRange(Vector2.Distance(expected, unit.position), 0, 5);
    }

    [Fact]
    public void FrozenUnitAtRouteEndArrivesAfterThawing()
    {
        var battle = Create();
        var group = Send(battle, 1);
        Advance(battle, 1);
        var unit = Units(group)[0];
        unit.values.freezeTimer = 1;
        unit.values.currentDistance = 900;
        Advance(battle, 0.9f);
        Assert.InRange(Vector2.Distance(new(400, 0), unit.position), 0, 30);
        Assert.Equal(1, group.values.count);
        Advance(battle, 0.2f);
        Assert.Equal(0, battle.currentState.lists.value.groups.first);
    }
}
