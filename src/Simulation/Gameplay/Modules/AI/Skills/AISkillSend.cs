using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>
/// For skills that change what the next order does in a building, mostly how units leave it. The order follows as soon as the skill has
/// taken hold there.
/// </summary>
public abstract class AISkillSend(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>How many seconds the order waits for the skill to take hold. After that there will be none.</summary>
    private const float LongestWait = 1;

    private PointInfo? building;
    private Action? order;
    private float waitEnd;

    public override void Update()
    {
        if (building == null) return;
        if (HasTakenHold(building)) order!();
        else if (battle.time.GetBattleTime() < waitEnd) return;
        building = null;
    }

    protected bool UseSkill(PointInfo from, PointInfo to)
        // The army that the skill is for would only join those who are leaving already.
        => !ai.HasNotClosedGroupFrom(from) && UseSkill(from, () => AI6Shared.InvokeSend(from, to, (int)from.garrison.value, ai));

    protected bool UseSkill(PointInfo building, Action order)
    {
        if (!UseSkill(building.position)) return false;
        (this.building, this.order, waitEnd) = (building, order, battle.time.GetBattleTime() + LongestWait);
        return true;
    }

    private bool HasTakenHold(PointInfo point)
        => point.modificators.Any(effect => effect.values.isUsed && effect.skillElement.skillItem == skill);
}
