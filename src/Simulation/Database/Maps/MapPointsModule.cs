using KX;
using KX.Content.Data;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database.Map;

/// <summary>The buildings of a map at the start of a battle.</summary>
public sealed class MapPointsModule : MapModuleBase
{
    public List<PointInfo> list = [];

    /// <summary>The order of the values in <see cref="PointInfo.values"/>.</summary>
    public static readonly AIComplexity[] complexityTypes = [AIComplexity.Easy, AIComplexity.Normal, AIComplexity.Hard, AIComplexity.Expert];

    /// <summary>Whether a building of this kind stands somewhere at the start.</summary>
    public bool Has(PointType type) => list.Exists(point => point.startType == type);

    /// <summary>Whether a match that is won in this way has something to be about, such as a beacon.</summary>
    public bool HasGoal(ModType way) => way switch
    {
        ModType.Domination => list.Exists(point => point.isDominationPoint),
        ModType.KingOfTheHill => list.Exists(point => point.isKingOfTheHillPoint),
        _ => true,
    };

    public sealed class PointInfo
    {
        /// <summary>Whose the building is at the start; none for nobody's.</summary>
        public PlayerInfo? startOwner;
        public PointType startType;
        public int startLevel;
        public Vector2 position;

        /// <summary>The skill that starts by itself at this place.</summary>
        public EnergySkills.SkillData? autostartSkillResource;

        /// <summary>How much more this place matters than its building shows: computer players go there first.</summary>
        public int botPriority;
        public bool isDominationPoint;
        public bool isKingOfTheHillPoint;
        public int caveGroup = -1;

        /// <summary>The screens from which the point can be reached, on maps of several screens.</summary>
        public int[]? screenGroups;
        public PointValue[] values = [];

        /// <summary>The beacon or throne that stands here instead of the usual building, in a match that is about these; none in others.</summary>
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

        /// <summary>
        /// How many units stand where at the start, for one difficulty. Files can give one number for the garrison, whatever the rules.
        /// </summary>
        [ShortForm(nameof(startValue), nameof(maxValueNeutral), nameof(startDominationValue), nameof(maxDominationValue),
            nameof(startKingOfTheHillValue), nameof(maxKingOfTheHillValue))]
        public sealed class PointValue
        {
            [Limits(0, 1000)] public int startValue;
            [Limits(0, 1000)] public int maxValueNeutral;
            [Limits(0, 1000)] public int maxDominationValue;
            [Limits(0, 1000)] public int startDominationValue;
            [Limits(0, 1000)] public int maxKingOfTheHillValue;
            [Limits(0, 1000)] public int startKingOfTheHillValue;
        }
    }
}

/// <summary>The field names points by their places in the map's list, or none by -1. So a check finds those that aren't there.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PointIndexAttribute : Attribute;
