using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// Predicts whether an army would run into burning grass, the worm, or a moving skill that the map itself casts. Computer players check this before
/// they send units.
/// </summary>
public sealed class DangerForecast(Module environment)
{
    /// <summary>How far to look ahead, and the interval between the checked moments, both in seconds.</summary>
    private const float Foresight = 10, Step = 0.5f;

    /// <summary>The distance to keep from dangers.</summary>
    private const float Margin = 60;

    /// <summary>The distance between the checked positions along an army, and the number of lanes from one checked lane to the next.</summary>
    private const float Spacing = 90;
    private const int LanesBetween = 3;

    /// <summary>The positions and ranges of the worm and the map's skills at the moment that is being checked.</summary>
    private readonly List<(Vector2 place, float range)> places = [];

    private Battle battle => environment.battle;

    private bool hasAny => environment.worm != null || environment.autoSkills.skills.Count > 0 || battle.grassModule.fire.isBurning;

    /// <summary>Whether an army would run into a danger if it left now.</summary>
    public bool IsAhead(PointInfo from, PointInfo to, int count, float foresight = Foresight)
    {
        if (!hasAny || battle.routes.FindUnlocked(from, to, out var direction) is not { } route) return false;
        if (battle.grassModule.fire.IsBurningOn(route)) return true;
        var speed = from.owner.strength.GetUnitsSpeed();
        var length = (count - 1) / battle.parameters.common.unitsInRow * battle.parameters.units.rowsOffset;
        for (var time = 0f; time < foresight && speed * time - length < route.spline.length; time += Step)
        {
            places.Clear();
            environment.autoSkills.PredictPlaces(time, places);
            environment.worm?.PredictPlaces(time, places);
            if (places.Count == 0) continue;
            for (var lane = route.spline.subSplines.Length - 1; lane >= 0; lane -= LanesBetween)
                if (IsArmyNear(route, direction, lane, speed * time, length)) return true;
        }
        return false;
    }

    /// <param name="first">How far the first row of the army has come on the route.</param>
    /// <param name="length">The distance between the first row and the last.</param>
    private bool IsArmyNear(Route route, bool direction, int lane, float first, float length)
    {
        for (var distance = float.Min(first, route.spline.length); distance >= float.Max(0, first - length); distance -= Spacing)
        {
            var army = route.spline.GetPosition(lane, distance, direction);
            foreach (var (place, range) in places)
                if (Geometry.IsInEllipse(army, place, range + Margin, (range + Margin) * battle.parameters.world.aspectRatio)) return true;
        }
        return false;
    }
}
