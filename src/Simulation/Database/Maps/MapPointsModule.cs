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

    /// <summary>Whether there is a building of this type at the start.</summary>
    public bool Has(PointType type) => list.Exists(point => point.startType == type);

    /// <summary>Whether the map has what a mode needs, such as a beacon.</summary>
    public bool HasGoal(ModType way) => way switch
    {
        ModType.Domination => list.Exists(point => point.isDominationPoint),
        ModType.KingOfTheHill => list.Exists(point => point.isKingOfTheHillPoint),
        _ => true,
    };

    public sealed class PointInfo
    {
        /// <summary>The owner of the building at the start; null if it is neutral.</summary>
        public PlayerInfo? startOwner;
        public PointType startType;
        public int startLevel;
        public Vector2 position;

        /// <summary>The skill that is cast on the building when the battle begins.</summary>
        public EnergySkills.SkillData? autostartSkillResource;

        /// <summary>How much more important the building is to computer players than its type suggests.</summary>
        public int botPriority;
        public bool isDominationPoint;
        public bool isKingOfTheHillPoint;
        public int caveGroup = -1;

        /// <summary>The numbers of the screens on which the building stands, on maps of several screens.</summary>
        public int[]? screenGroups;
        public PointValue[] values = [];

        /// <summary>The type of the beacon or throne that stands here in this mode; None if the usual building stays.</summary>
        public PointType GetModeType(ModType rules)
            => isDominationPoint && (rules & ModType.Domination) != 0 ? PointType.Domination
            : isKingOfTheHillPoint && (rules & ModType.KingOfTheHill) != 0 ? PointType.KingOfTheHill
            : PointType.None;

        /// <summary>Returns the values for a difficulty. For <see cref="AIComplexity.Any"/>, these are the values of the easiest one.</summary>
        public PointValue GetValuesByComplexity(AIComplexity complexity)
            => values[int.Max(0, Array.IndexOf(complexityTypes, complexity))];

        public bool CompareScreenGroups(PointInfo other) => CompareScreenGroups(other.screenGroups);

        /// <summary>
        /// Whether units can move between this point and one with these screen groups. The points need a common group, or both have none.
        /// </summary>
        public bool CompareScreenGroups(int[]? otherGroups)
            => screenGroups is not { Length: > 0 }
                ? otherGroups is not { Length: > 0 }
                : otherGroups != null && screenGroups.Any(otherGroups.Contains);

        /// <summary>
        /// The initial and the maximum number of units in a building at one difficulty. The maximum applies only while the building is neutral. In
        /// files, a single number can stand for all fields.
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

/// <summary>
/// Marks a field that refers to points by their index in the map's list, with -1 for no point. A check finds references to points that don't exist.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PointIndexAttribute : Attribute;
