using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.AI.Impl.AI6;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Fills the building from which most have left, or fallen.</summary>
public sealed class AISkillRecoverUnits(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    private readonly float share = FindEffect<PointsRecoverUnits>(skill)?.recoverPercentTarget ?? 0;

    protected override bool TryToUseSkill() => FindBestTarget(CountMissing, leastUnits) is { } building && UseSkill(building.position);

    /// <summary>How many units a building lacks. One that is about to fall gets none, since whoever takes it would take them as well.</summary>
    private float? CountMissing(AI6MapState.PointState state)
        => state.point.owner == player && state.fullDefense >= 0 ? share * state.point.garrison.maxValue - state.point.garrison.value : null;
}
