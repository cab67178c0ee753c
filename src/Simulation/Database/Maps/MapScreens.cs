using KX;

namespace VL2.Database.Map;

/// <summary>Where the screen can be on a map: mostly in its middle only.</summary>
public sealed class MapScreens(MapHeader header, MapData map)
{
    private readonly RectOffset around = header.gameplayRectOffset;

    /// <summary>The middle of each place to which the script leads the battle, from the first on.</summary>
    public IReadOnlyList<Vector2> places { get; } = FindPlaces(map.environment.mapScrollerConfig);

    /// <summary>Where a place is on the screen that shows it best, seen from the middle of that screen.</summary>
    public Vector2 ToScreen(Vector2 place) => places.Select(screen => ToScreen(place, screen)).MinBy(seen => seen.sqrMagnitude);

    /// <summary>Whoever can look around comes as near to it as possible.</summary>
    private Vector2 ToScreen(Vector2 place, Vector2 screen)
    {
        var seen = place - screen;
        return seen - new Vector2(float.Clamp(seen.x, -around.left, around.right), float.Clamp(seen.y, -around.bottom, around.top));
    }

    private static Vector2[] FindPlaces(MapEnvironmentModule.MapScrollerConfig script)
        => [script.startPosition, .. (script.actionSequence ?? []).OfType<Gameplay.Modules.Environment.MoveScreen>().Select(step => step.position)];
}
