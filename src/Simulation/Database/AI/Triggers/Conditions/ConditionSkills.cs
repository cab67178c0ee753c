using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.Triggers;

namespace VL2.Database.AI.Conditions;

/// <summary>The human player, or the player in <see cref="seat"/>, has at least this much energy.</summary>
public sealed class ConditionSkillEnergy : ConditionInfoBase
{
    public float energy;

    /// <summary>The seat of the player whose energy counts; null for the human player.</summary>
    public PlayerInfo? seat;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state)
        => (seat == null ? script.person : script.battle.players.GetByColor(seat.color))?.energy.skillEnergy >= energy;
}

/// <summary>The last skill that ended is of this kind.</summary>
public sealed class ConditionSkillStopped : ConditionInfoBase
{
    public AISkillAssistant.SkillType skillType;

    internal override bool isEndless => true;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state)
        => script.values.lastStoppedSkill is > 0 and var item && script.battle.skills.GetItem(item).skillData.botSkill == skillType;
}

/// <summary>The last skill that was cast is of this kind, and has hit the required targets.</summary>
public sealed class ConditionSkillUsed : ConditionInfoBase
{
    public AISkillAssistant.SkillType skillType;

    /// <summary>Whether any cast of the skill counts, regardless of what it has hit.</summary>
    public bool checkOnlySkill;

    /// <summary>The skill has to hit at least one of these buildings, and no others; empty for any.</summary>
    [PointIndex] public int[] affectedBuildingIds = [];

    /// <summary>How many units the skill has to hit at least; 0 or less for any number.</summary>
    public int affectedUnitsCount = -1;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state)
    {
        if (!script.battle.skills.history.FindLastUsed(out var number, out var used)
            || script.battle.skills.GetItem(used.item).skillData.botSkill != skillType) return false;
        if ((checkCount < 0 && number == state.lastCast) || (!checkOnlySkill && !HasHit(used.unitsHit, used.pointsHit))) return false;
        state.lastCast = number; // each cast counts once
        return true;
    }

    private bool HasHit(int units, BuildingSet points) => (affectedUnitsCount <= 0 || units >= affectedUnitsCount)
        && (affectedBuildingIds.Length == 0 || (!points.isEmpty && points.IsWithin(BuildingSet.Of(affectedBuildingIds))));
}
