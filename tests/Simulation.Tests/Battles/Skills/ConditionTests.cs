using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using static VL2.Database.EnergySkills.SkillDataElement;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Tests the conditions that end a skill.</summary>
public class ConditionTests
{
    public static TheoryData<SkillModifyConditionInfoBase[], ConditionType, float> conditions => new()
    {
        { [After(2)], ConditionType.Any, 2 },
        { [After(0)], ConditionType.Any, 0 },
        { [new SkillModificatorConditionInstant()], ConditionType.Any, 0 },
        { [new SkillModificatorConditionTimeoutFromDuration { time = 2 }], ConditionType.Any, 2 },
        { [new SkillModificatorConditionalTwoStage { timeFirstStage = 1, timeSecondStage = 5 }], ConditionType.Any, 1 },
        { [After(3), After(1)], ConditionType.Any, 1 },
        { [After(3), After(1)], ConditionType.All, 3 },
    };

    [Theory]
    [MemberData(nameof(conditions))]
    public void SkillDurationStartsAfterActivationDelay(SkillModifyConditionInfoBase[] conditions, ConditionType type, float seconds)
    {
        Assert.Equal(seconds, Measure(conditions, type, delay: 0), 0.07f);
        Assert.Equal(1 + seconds, Measure(conditions, type, delay: 1), 0.1f);
    }

    /// <summary>The skill waits one second for an event, and then lasts two more. An event that comes too late changes nothing.</summary>
    [Theory]
    [InlineData(0.5f, 2.5f)]
    [InlineData(1.5f, 1)]
    public void AnAwaitedEventStartsTheSecondDurationOfASkill(float happens, float end)
        => Assert.Equal(end,
            Measure([new SkillModificatorConditionalTwoStage { timeFirstStage = 1, timeSecondStage = 2 }], ConditionType.Any, 0, happens), 0.07f);

    private static SkillModificatorConditionTimeout After(float seconds) => new() { time = seconds };

    /// <returns>The duration in seconds of a skill with these conditions.</returns>
    private static float Measure(SkillModifyConditionInfoBase[] conditions, ConditionType type, float delay,
        float secondStageAt = float.PositiveInfinity)
    {
        var card = TestSkill.Card(new SkillPointsFilter(), 0, new PointsWarChains { additionalActivationDelay = delay });
        var data = card.skillDescription!.skillResource!.items[0];
        (data.deactivateConditionsInfo, data.deactivateIf) = (conditions, type);
        var battle = TestMarch.Create(setUp: match => match.skills = [card]);
        TestSkill.Cast(battle.players.players[0], default);
        for (var ticks = 0; ; ticks++)
        {
            var isOver = true;
            foreach (var element in battle.skills.FindItemBySlotIndex(battle.players.players[0], 0)!.elements)
            {
                isOver = false;
                if (ticks == (int)(secondStageAt / TestMarch.TickTime)) element.EnableSecondStage();
            }
            if (isOver) return ticks * TestMarch.TickTime;
            battle.AdvanceTick();
        }
    }
}
