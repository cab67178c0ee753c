using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database.Map;

public sealed partial class MapPointsModule
{
    /// <summary>Whether a building of this kind stands somewhere at the start.</summary>
    public bool Has(PointType type) => list.Exists(point => point.startType == type);

    public sealed partial class PointInfo
    {
        /// <summary>What stands here because the match is about it, whatever is built; none where a match has other rules.</summary>
        public PointType GetModeType(ModType rules)
            => isDominationPoint && (rules & ModType.Domination) != 0 ? PointType.Domination
            : isKingOfTheHillPoint && (rules & ModType.KingOfTheHill) != 0 ? PointType.KingOfTheHill
            : PointType.None;

        /// <summary>The values of the easiest difficulty for any that isn't listed.</summary>
        public PointValue GetValuesByComplexity(AIComplexity complexity)
            => values[int.Max(0, Array.IndexOf(complexityTypes, complexity))];

        public bool CompareScreenGroups(PointInfo other) => CompareScreenGroups(other.screenGroups);

        /// <summary>Points without a group reach only each other; others reach those with whom they share one.</summary>
        public bool CompareScreenGroups(int[]? otherGroups)
            => screenGroups is not { Length: > 0 }
                ? otherGroups is not { Length: > 0 }
                : otherGroups != null && screenGroups.Any(otherGroups.Contains);
    }
}
