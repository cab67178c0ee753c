using KX;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Database;

/// <summary>One level of one kind of building.</summary>
public sealed class BuildingInfo : DatabaseItem<BuildingInfo>
{
    public BuildingParametersInfo? parameters;

    /// <summary>Where the effects of some skills appear on this building.</summary>
    public List<VisualEffectOffsetInfo> visualEffectOffsets = [];

    public Vector2 GetVisualEffectOffset(SkillType skillType)
        => visualEffectOffsets.FindLast(entry => entry.skillType == skillType)?.offset ?? Vector2.zero;

    public sealed class VisualEffectOffsetInfo
    {
        public SkillType skillType;
        public Vector2 offset;
    }
}
