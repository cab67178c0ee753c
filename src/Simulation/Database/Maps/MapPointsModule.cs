using KX;
using KX.Content.Data;
using VL2.Database.Values;
using VL2.Managers;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Database.Map;

/// <summary>The buildings of a map at the start of a battle.</summary>
public sealed partial class MapPointsModule : MapModuleBase
{
    public List<PointInfo> list = [];

    /// <summary>The order of the values in <see cref="PointInfo.values"/>.</summary>
    public static readonly AIComplexity[] complexityTypes = [AIComplexity.Easy, AIComplexity.Normal, AIComplexity.Hard, AIComplexity.Expert];

    public sealed partial class PointInfo
    {
        /// <summary>Nobody's when none.</summary>
        public PlayerInfo? startOwner;
        public PointType startType;
        public int startLevel;
        public Vector2 position;

        /// <summary>The skill that starts by itself here.</summary>
        public EnergySkills.SkillData? autostartSkillResource;

        /// <summary>How much more this place matters than its building shows: computer players go there first.</summary>
        public int botPriority;
        public bool isDominationPoint;
        public bool isKingOfTheHillPoint;
        public int caveGroup = -1;

        /// <summary>On maps of several screens: those from which the point can be reached.</summary>
        public int[]? screenGroups;
        public PointValue[] values = [];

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
