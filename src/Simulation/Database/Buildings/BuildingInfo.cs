using KX;
using static VL2.Gameplay.Modules.AI.AISkillAssistant;

namespace VL2.Database;

/// <summary>One level of one kind of building.</summary>
public sealed partial class BuildingInfo : DatabaseItem<BuildingInfo>
{
    public BuildingParametersInfo? parameters;

    /// <summary>Where the effects of some skills appear on this building.</summary>
    public List<VisualEffectOffsetInfo> visualEffectOffsets = [];

    /// <summary>The last entry for a skill counts.</summary>
    public Vector2 GetVisualEffectOffset(SkillType skillType)
    {
        for (var i = visualEffectOffsets.Count - 1; i >= 0; i--)
            if (visualEffectOffsets[i].skillType == skillType) return visualEffectOffsets[i].offset;
        return Vector2.zero;
    }

    public sealed class VisualEffectOffsetInfo
    {
        public SkillType skillType;
        public Vector2 offset;
    }
}
