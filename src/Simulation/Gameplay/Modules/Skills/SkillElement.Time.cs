using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Database.EnergySkills;

/// <summary>The duration of an element, and the conditions that end it.</summary>
public sealed partial class SkillElement
{
    /// <summary>The duration in seconds; infinite if any end condition isn't a <see cref="SkillModificatorConditionTimeout"/>.</summary>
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

    /// <summary>The remaining fraction of the duration, from 1 to 0.</summary>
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
        // The conditions only advance when all effects have been applied. So even an element without a duration acts for one tick.
        var isAllUsed = AreAllUsed();
        if (isAllUsed && !IsAnyUnderway()) AdvanceConditions(deltaTime);
        foreach (var effect in modificators)
            if (!values.isComplete && !effect.values.isDeactivated) effect.AdvanceTick(deltaTime);
        if (!isAllUsed) return;
        values.prevTime = values.time;
        values.time += deltaTime;
    }

    /// <summary>Ends an effect. If no other effect of the element is active, the element ends, too.</summary>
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

    /// <summary>Restarts the timer of the first condition with a new duration in seconds.</summary>
    public void UpdateTimer(float newTimer) => values.conditions[0].Start(newTimer);

    /// <summary>Starts the second stage of all conditions that have two stages.</summary>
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
            if (effect is { values.isDeactivated: false, isBusy: true }) return true;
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
