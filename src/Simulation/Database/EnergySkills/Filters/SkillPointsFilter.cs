using KX;
using VL2.Database.Skills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses buildings around a place, or their owners.</summary>
public sealed class SkillPointsFilter : SkillPointsFilterBase
{
    /// <summary>Whether to choose only the nearest building in range, unless <see cref="sortByDistance"/> is set.</summary>
    public bool oneNearest;

    /// <summary>Whether to return the owners of the buildings instead of the buildings.</summary>
    public bool selectPointOwners;

    /// <summary>Whether the crosshair of a gamepad stays where it is when the stick is released, instead of jumping to a building.</summary>
    public bool disableSelectorToPointSnapping;
    public bool onlyInsideScreen = true;

    /// <summary>-1 for all.</summary>
    public int maxAmount = -1;

    /// <summary>Whether to keep only buildings with the same owner as the first one after sorting.</summary>
    public bool affectsOnlyFirstPlayerPoints;
    public SortDistanceType sortByDistance;

    /// <summary>Takes precedence over the distance.</summary>
    public SortLevelType sortByLevel;

    public override bool Find(List<IModifiable> result, in SkillCast cast)
    {
        Collect(result, cast, isAnywhere: false);
        Sort(result, cast.position);
        if (affectsOnlyFirstPlayerPoints && result.Count > 0)
        {
            var first = ((PointInfo)result[0]).owner;
            result.RemoveAll(point => ((PointInfo)point).owner != first);
        }
        if (oneNearest && sortByDistance == SortDistanceType.None) KeepNearest(result, cast.position);
        if (selectPointOwners) ReplaceByOwners(result);
        if (maxAmount >= 0 && result.Count > maxAmount) result.RemoveRange(maxAmount, result.Count - maxAmount);
        return true;
    }

    public override void FindPossible(List<IModifiable> result, in SkillCast cast) => Collect(result, cast, isAnywhere: true);

    /// <summary>Finds all buildings that the skill could be cast on, in the order of the map.</summary>
    /// <param name="isAnywhere">Whether to include buildings out of range, since the player could still point there.</param>
    private void Collect(List<IModifiable> result, in SkillCast cast, bool isAnywhere)
    {
        result.Clear();
        foreach (var point in cast.battle.gameplay.points)
            if ((isAnywhere || IsNear(cast.battle, point.position, cast.position))
                && (!onlyInsideScreen || cast.battle.multiscreen.IsPointInsideScreen(point.owner, point))
                && TestPoint(point, cast) && AllowsOthers(point, cast)) result.Add(point);
    }

    /// <summary>
    /// Whether a building is in range. Usually the range is an ellipse, which looks like a circle on the ground. Only the search for the nearest
    /// building uses a real circle.
    /// </summary>
    private bool IsNear(Battle battle, Vector2 position, Vector2 center)
        => inRange < 0 || (oneNearest ? Geometry.IsInEllipse(position, center, inRange, inRange) : IsInEllipse(battle, position, center, inRange));

    private static bool AllowsOthers(PointInfo point, in SkillCast cast)
    {
        foreach (var effect in point.modificators)
            if (!effect.infoBase.ignoreModificatorFilterTest && !effect.TestFilter(cast)) return false;
        return true;
    }

    /// <summary>Sorts the buildings. Equal ones stay in the order of the map.</summary>
    private void Sort(List<IModifiable> points, Vector2 center)
    {
        if (sortByDistance != SortDistanceType.None)
            SortBy(points, point => (point.position - center).sqrMagnitude, sortByDistance == SortDistanceType.MostDistant);
        if (sortByLevel != SortLevelType.None) SortBy(points, point => ((PointInfo)point).level, sortByLevel == SortLevelType.Desc);
    }

    private static void SortBy(List<IModifiable> points, Func<IModifiable, float> value, bool isDescending)
    {
        List<IModifiable> sorted = [.. isDescending ? points.OrderByDescending(value) : points.OrderBy(value)];
        points.Clear();
        points.AddRange(sorted);
    }

    private static void KeepNearest(List<IModifiable> points, Vector2 center)
    {
        if (points.MinBy(point => (point.position - center).sqrMagnitude) is not { } nearest) return;
        points.Clear();
        points.Add(nearest);
    }

    private static void ReplaceByOwners(List<IModifiable> points)
    {
        List<IModifiable> owners = [.. points.Select(point => ((PointInfo)point).owner).Distinct()];
        points.Clear();
        points.AddRange(owners);
    }

    public enum SortDistanceType
    {
        None,
        Nearest,
        MostDistant,
    }

    public enum SortLevelType
    {
        None,
        Asc,
        Desc,
    }
}
