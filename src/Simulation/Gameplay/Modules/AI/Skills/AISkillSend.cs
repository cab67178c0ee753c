using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>For skills that change how units leave a building. The order to leave follows as soon as the skill has taken hold there.</summary>
public abstract class AISkillSend(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>In seconds. If nothing has come of the skill by then, its units stay at home.</summary>
    private const float LongestWait = 1;

    private PointInfo? source;
    private PointInfo? target;
    private float waitEnd;

    public override void Update()
    {
        if (source == null || target == null) return;
        if (HasTakenHold(source)) AI6Shared.InvokeSend(source, target, (int)source.garrison.value, ai);
        else if (battle.time.GetBattleTime() < waitEnd) return;
        source = target = null;
    }

    protected bool UseSkill(PointInfo from, PointInfo to)
    {
        // The army that the skill is for would only join those who are leaving already.
        if (ai.HasNotClosedGroupFrom(from) || !UseSkill(from.position)) return false;
        (source, target, waitEnd) = (from, to, battle.time.GetBattleTime() + LongestWait);
        return true;
    }

    private bool HasTakenHold(PointInfo point)
        => point.modificators.Any(effect => effect.values.isUsed && effect.skillElement.skillItem == skill);
}
