using KX;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>The first part of a route, for something that rolls along it.</summary>
/// <param name="direction">Whether it leads from the beginning of the route to its end.</param>
/// <param name="length">How long this part is. It is no longer than the route.</param>
public readonly record struct RoadAhead(Route route, bool direction, float length)
{
    private const float Step = 20;

    public Vector2 GetPosition(float way) => route.spline.GetPosition(0, way, direction);

    /// <summary>Places close together from its beginning to its very end.</summary>
    public IEnumerable<Vector2> GetPlaces()
    {
        for (var way = 0f; way < length; way += Step) yield return GetPosition(way);
        yield return GetPosition(length);
    }
}
