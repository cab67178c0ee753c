/*
 * Checks what skills do to the speed, halos and attack of a marching unit, both while the skill
 * lasts and after it. Cast builds a match with one card, lets a unit walk for 4 seconds and has
 * the other player use the card on it. The tests then advance the battle past the end of the
 * one-second skill and read the unit's values. Some effects end with the skill, while others stay
 * on the unit or run for a time of their own.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;
using static VL2.Database.SkillEffectInfo;

namespace Simulation.Tests.Battles.Skills;

public class UnitEffectsTests
{
    /// <summary>The speed half a second after the cast, and when all is over.</summary>
    [Theory]
    [InlineData("slow area", 0.5f, 1)]
    [InlineData("two slow areas", 0.25f, 1)]
    [InlineData("stiff legs", 0.5f, 0.5f)]
    [InlineData("very stiff legs", 1 / 3f, 1 / 3f)]
    [InlineData("haste", 2, 2)]
    [InlineData("haste, then weariness", 2, 0.5f)]
    [InlineData("frost", 0, 1)]
    [InlineData("push", -4, 1)]
    public void UnitsChangeTheirSpeed(string effect, float during, float after)
    {
        // Two areas multiply: 1/2 * 1/2 = 1/4. UnitsSlowdown2 outlasts the skill, and its
        // coefficient of 10 still leaves a third of the speed. Weariness begins after 0.8 seconds,
        // between the two measurements. The push goes back 4 seconds of walking within 1 second,
        // hence -4.
        var (battle, unit) = Cast(effect switch
        {
            "slow area" => [new UnitsSlowdown { slowdownCoefficient = 2 }],
            "two slow areas" => [new UnitsSlowdown { slowdownCoefficient = 2 }, new UnitsSlowdown { slowdownCoefficient = 2 }],
            "stiff legs" => [new UnitsSlowdown2 { slowdownCoefficient = 2 }],
            "very stiff legs" => [new UnitsSlowdown2 { slowdownCoefficient = 10 }],
            "haste" => [new UnitsSpeedCoefficient { value = Times(2) }],
            "haste, then weariness" => [new UnitsSpeedCoefficient { value = Times(2), stage2SpeedMod = Times(0.5f), stage1Duration = 0.8f }],
            "frost" => [new UnitsFreeze { minFreezeDuration = 1.1f, maxFreezeDuration = 1.1f }],
            "push" => [new UnitsThrowBack { timeBack = 4, duration = 1 }],
            _ => throw new NotSupportedException(effect),
        });
        Advance(battle, 0.5f);
        Assert.Equal(during, MeasureSpeed(), 0.001f);
        Advance(battle, 1.5f);
        Assert.Equal(after, MeasureSpeed(), 0.001f);

        // Gives the speed as a multiple of the normal 90 per second, negative when the unit moves
        // backwards. Measuring moves the battle on by one tick.
        float MeasureSpeed()
        {
            var before = unit.values.currentDistance;
            battle.AdvanceTick();
            return (unit.values.currentDistance - before) / (90 * TickTime);
        }
    }

    [Fact]
    public void EverybodySeesWhatSkillsHaveDone()
    {
        // The three effects end at different times: the slowdown with the area after 1 second, the
        // freeze after its own 1.5 seconds, and the rage not within this test.
        var (battle, unit) = Cast(
        [
            new UnitsSlowdown { auraType = EffectType.Slowdown },
            new UnitsAttackCoefficient { value = Times(1.5f), auraType = EffectType.Rage },
            new UnitsFreeze { minFreezeDuration = 1.5f, maxFreezeDuration = 1.5f, auraType = EffectType.Freeze },
        ]);
        battle.AdvanceTick();
        Assert.Equal((true, true, true), ReadHalos());
        Advance(battle, 1.2f); // the area is gone
        Assert.Equal((false, true, true), ReadHalos());
        Advance(battle, 0.5f);
        Assert.Equal((false, true, false), ReadHalos());
        // The attack bonus stays after the skill has ended, just like its halo.
        Assert.Equal(1.5f, unit.values.attackCoefficient);

        (bool, bool, bool) ReadHalos()
        {
            var halos = unit.values.halos;
            return (halos.Has(EffectType.Slowdown), halos.Has(EffectType.Rage), halos.Has(EffectType.Freeze));
        }
    }

    private static FloatValue Times(float value) => new() { sign = Sign.Multiply, value = value };

    /// <summary>A skill of one second hits everybody on the map, among them a unit in the middle of its way.</summary>
    private static (Battle, Unit) Cast(SkillModificatorInfoBase[] effects)
    {
        // The filter has no range, so the unit is hit wherever it is. The army must be sent before
        // the cast, and the energy set before it too, as the card costs 10.
        var battle = new TestMatch { skills = [TestSkill.Card(new SkillUnitsFilter(), 1, effects)] }.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Load();
        var group = Send(battle, 1);
        Advance(battle, 4);
        var player = battle.players.players[1];
        player.SetEnergyLevel(50);
        player.ActivateSkillElement(0, 0, default);
        return (battle, Units(group)[0]);
    }
}
