using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Ends skills where they do the most against the player: on buildings, and if nothing is wrong there, on the march.</summary>
public sealed class AISkillBreakAllMagic(AIBase ai, SkillItem skill) : AISkillArea(ai, skill)
{
    private readonly bool isForBuildings = FindElement(skill)?.filter is SkillPointsFilterBase;

    protected override bool TryToUseSkill()
    {
        if (FindBestTarget(Measure, leastUnits) is not { } building) return !isForBuildings && base.TryToUseSkill();
        ResetTest();
        return UseSkill(building.position);
    }

    protected override int Weigh(UnitGroup group) => !reach.CanHit(group.owner) || group.owner.info.isNeutral ? 0 : IsFriend(group.owner) ? -1 : 1;

    /// <summary>Whether skills help a unit or harm it. Those who lie in wait are frozen, too, but by their own will.</summary>
    protected override int Weigh(Unit unit)
    {
        ref var values = ref unit.values;
        return int.Sign(values.positiveSkillsCount + (values.invisibleTimer > 0 ? 1 : values.freezeTimer > 0 ? -1 : 0));
    }

    private float? Measure(AI6MapState.PointState state)
    {
        if (state.point.owner.info.isNeutral) return null;
        var (harm, harmful) = (0, IsFriend(state.point.owner) ? AISkillAssistant.AffectType.Negative : AISkillAssistant.AffectType.Positive);
        foreach (var effect in state.point.modificators)
            if (effect.skillElement.skillItem.skillData.affectType is not AISkillAssistant.AffectType.None and var kind)
                harm += kind == harmful ? 1 : -1;
        return harm > 0 ? harm * state.availableUnits : null;
    }
}
