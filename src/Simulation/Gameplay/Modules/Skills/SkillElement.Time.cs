using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>How a part of a skill goes on, and what ends it.</summary>
public sealed partial class SkillElement
{
    /// <summary>The seconds after which time ends this part; endless when something else does.</summary>
    public float maxDuration
    {
        get
        {
            var isAll = element.deactivateIf == SkillDataElement.ConditionType.All;
            var duration = isAll ? 0 : float.PositiveInfinity;
            foreach (var condition in element.deactivateConditionsInfo)
            {
                if (condition is not SkillModificatorConditionTimeout timeout) return float.PositiveInfinity;
                duration = isAll ? float.Max(duration, timeout.time) : float.Min(duration, timeout.time);
            }
            return duration;
        }
    }

    /// <summary>How much of the time is left, from 1 to 0; always 1 when something else than time ends this part.</summary>
    public float timeLeft
    {
        get
        {
            var isAll = element.deactivateIf == SkillDataElement.ConditionType.All;
            var left = isAll ? 0f : 1;
            for (var i = 0; i < element.deactivateConditionsInfo.Length; i++)
                left = isAll ? float.Max(left, values.conditions[i].timeLeft) : float.Min(left, values.conditions[i].timeLeft);
            return left;
        }
    }

    internal void AdvanceTick(float deltaTime)
    {
        if (values.isComplete) return;
        // Nothing runs out before everything has begun: even what is over at once acts for one tick.
        var isAllUsed = AreAllUsed();
        if (isAllUsed && !IsAnyUnderway()) AdvanceConditions(deltaTime);
        foreach (var effect in modificators)
            if (!values.isComplete && !effect.values.isDeactivated) effect.AdvanceTick(deltaTime);
        if (!isAllUsed) return;
        values.prevTime = values.time;
        values.time += deltaTime;
    }

    /// <summary>Ends one effect, and with the last one the whole part.</summary>
    public void Deactivate(ModificatorBase effect)
    {
        effect.End();
        foreach (var other in modificators)
            if (!other.values.isDeactivated) return;
        Deactivate();
    }

    public void Deactivate()
    {
        if (values.isComplete) return;
        values.isComplete = true;
        foreach (var effect in modificators) effect.End();
    }

    /// <summary>Gives the first condition that ends this part a new time in seconds, which begins now.</summary>
    public void UpdateTimer(float newTimer) => values.conditions[0].Start(newTimer);

    /// <summary>Begins the second time of conditions that have waited for something.</summary>
    public void EnableSecondStage()
    {
        for (var i = 0; i < element.deactivateConditionsInfo.Length; i++)
            if (element.deactivateConditionsInfo[i] is SkillModificatorConditionalTwoStage stages)
                values.conditions[i].Start(stages.timeSecondStage);
    }

    private void StartConditions()
    {
        for (var i = 0; i < element.deactivateConditionsInfo.Length; i++)
            values.conditions[i].Start(element.deactivateConditionsInfo[i].startTime);
    }

    private bool AreAllUsed()
    {
        foreach (var effect in modificators)
            if (effect.values is { isUsed: false, isDeactivated: false }) return false;
        return true;
    }

    private bool IsAnyUnderway()
    {
        foreach (var effect in modificators)
            if (effect is { values.isDeactivated: false, isUnderway: true }) return true;
        return false;
    }

    private void AdvanceConditions(float deltaTime)
    {
        var (count, ready) = (element.deactivateConditionsInfo.Length, 0);
        for (var i = 0; i < count; i++)
        {
            ref var condition = ref values.conditions[i];
            if (!condition.isReady)
            {
                condition.timer -= deltaTime;
                condition.isReady = condition.timer <= 0;
            }
            if (condition.isReady) ready++;
        }
        if (ready > 0 && (ready == count || element.deactivateIf == SkillDataElement.ConditionType.Any)) Deactivate();
    }
}
