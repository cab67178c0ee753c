using KX;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gameplay.Modules.Environment;

/// <summary>
/// Foresees whether an army would meet what wanders over the map, as people see it coming, or walk into burning grass. Computer players ask before
/// they send one. It only looks, and changes nothing.
/// </summary>
public sealed class Dangers(Module environment)
{
    /// <summary>How many seconds ahead people see, and how many lie between two moments that are looked at.</summary>
    private const float Foresight = 10, Step = 0.5f;

    /// <summary>How near nobody wants to come to anything dangerous.</summary>
    private const float Margin = 60;

    /// <summary>
    /// How far apart the places are in which an army is looked at, from its first row to its last, and from side to side: in each third of its
    /// lanes.
    /// </summary>
    private const float Spacing = 90;
    private const int LanesBetween = 3;

    /// <summary>What is dangerous at one moment, and how far it reaches.</summary>
    private readonly List<(Vector2 place, float range)> places = [];

    private Battle battle => environment.battle;

    private bool hasAny => environment.worm != null || environment.autoSkills.skills.Count > 0 || battle.grassModule.fire.isBurning;

    /// <summary>Whether an army that sets out now would run into something.</summary>
    public bool IsAhead(PointInfo from, PointInfo to, int count, float foresight = Foresight)
    {
        if (!hasAny || battle.routes.FindUnlocked(from, to, out var direction) is not { } route) return false;
        if (battle.grassModule.fire.IsOn(route)) return true;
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

    /// <param name="first">How far the first row has come.</param>
    /// <param name="length">How far the last row is behind the first.</param>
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
