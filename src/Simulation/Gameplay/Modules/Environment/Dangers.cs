using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// Foresees whether an army would meet what wanders over the map, as people see it coming. Computer players ask before they send one. It only looks,
/// and changes nothing.
/// </summary>
public sealed class Dangers(Module environment)
{
    /// <summary>Hardly anybody sees further ahead than these seconds, and nobody more often than each of the others.</summary>
    private const float Foresight = 10, Step = 0.5f;

    /// <summary>So near nobody wants to come.</summary>
    private const float Margin = 60;

    /// <summary>An army is looked at only so often from its first row to its last, and from side to side: each third of its lanes.</summary>
    private const float Pause = 90;
    private const int LanesBetween = 3;

    /// <summary>For the moment of a question only.</summary>
    private readonly List<(Vector2 place, float range)> places = [];

    private Battle battle => environment.battle;

    private bool hasAny => environment.worm != null || environment.autoSkills.skills.Count > 0;

    /// <summary>Whether an army that sets out now would run into something.</summary>
    public bool IsAhead(PointInfo from, PointInfo to, int count, float foresight = Foresight)
    {
        if (!hasAny || battle.routes.FindUnlocked(from, to, out var direction) is not { } route) return false;
        var speed = from.owner.strength.GetUnitsSpeed();
        var length = (count - 1) / battle.parameters.common.unitsInRow * battle.parameters.units.rowsOffset;
        for (var time = 0f; time < foresight && speed * time - length < route.spline.length; time += Step)
        {
            places.Clear();
            environment.autoSkills.Foresee(time, places);
            environment.worm?.Foresee(time, places);
            if (places.Count == 0) continue;
            for (var lane = route.spline.subSplines.Length - 1; lane >= 0; lane -= LanesBetween)
                if (IsArmyNear(route, direction, lane, speed * time, length)) return true;
        }
        return false;
    }

    /// <param name="first">So far its first row has come.</param>
    /// <param name="length">From there to its last row.</param>
    private bool IsArmyNear(Route route, bool direction, int lane, float first, float length)
    {
        for (var distance = float.Min(first, route.spline.length); distance >= float.Max(0, first - length); distance -= Pause)
        {
            var army = route.spline.GetPosition(lane, distance, direction);
            foreach (var (place, range) in places)
                if (Geometry.IsInEllipse(army, place, range + Margin, (range + Margin) * battle.parameters.world.aspectRatio)) return true;
        }
        return false;
    }
}
