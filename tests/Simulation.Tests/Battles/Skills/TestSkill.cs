using KX;
using VL2.Database;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Creates cards for the heroes in tests, and casts them.</summary>
internal static class TestSkill
{
    /// <summary>A skill that costs 10 energy, lasts the given number of seconds, and has a cooldown of 5 seconds.</summary>
    public static SlotSkillInfo Card(SkillFilterBase filter, float duration, params SkillModificatorInfoBase[] effects) => new()
    {
        skillDescription = new()
        {
            cost = 10,
            skillResource = new()
            {
                cooldown = 5,
                items =
                [
                    new()
                    {
                        isSpendsEnergy = true,
                        filter = filter,
                        deactivateConditionsInfo = [new SkillModificatorConditionTimeout { time = duration }],
                        modificators = effects,
                    },
                ],
            },
        },
    };

    public static FloatValue Times(float value) => new() { sign = Sign.Multiply, value = value };

    /// <summary>Casts a short skill on an army in the middle of its route, usually another player's, within the given range or everywhere.</summary>
    /// <returns>The match, and the first unit of the army.</returns>
    public static (Battle, Unit) CastOnArmy(SkillModificatorInfoBase[] effects, int units = 1, float range = -1, float duration = 1,
        bool isFromRight = false)
    {
        var card = Card(new SkillUnitsFilter { inRange = range }, duration, effects);
        var battle = new TestMatch { skills = [card] }.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Load();
        var group = isFromRight ? TestMarch.Send(battle, units, 1, 0) : TestMarch.Send(battle, units);
        TestMarch.Advance(battle, 4);
        Cast(battle.players.players[1], default);
        return (battle, TestMarch.Units(group)[0]);
    }

    /// <summary>Casts a skill of a player with enough energy.</summary>
    public static void Cast(Player player, Vector2 position, int slot = 0)
    {
        player.SetEnergyLevel(50);
        player.ActivateSkillElement(slot, 0, position);
    }

    /// <summary>Continues the match, and then repeats it from ever earlier states. The result must always be the same.</summary>
    public static void AssertRepeatable(Battle battle, int ticks)
    {
        const int Step = 7;
        Stack<(BattleState state, int left)> moments = [];
        for (; ticks > 0; ticks -= Step)
        {
            moments.Push((battle.SaveState(), ticks));
            battle.Run(int.Min(Step, ticks));
        }
        var end = battle.SaveState();
        foreach (var (state, left) in moments)
        {
            battle.RestoreState(state);
            battle.Run(left);
            Assert.Null(end.FindDifference(battle.currentState));
        }
    }
}
