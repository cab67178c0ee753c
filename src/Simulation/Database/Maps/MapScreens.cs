using KX;

namespace VL2.Database.Map;

/// <summary>The positions that the screen can have on a map: usually only its middle.</summary>
public sealed class MapScreens(MapHeader header, MapData map)
{
    private readonly RectOffset around = header.gameplayRectOffset;

    /// <summary>The middle of each place to which the script moves the battle, in this order.</summary>
    public IReadOnlyList<Vector2> places { get; } = FindPlaces(map.environment);

    /// <summary>The position of a place on the screen that shows it best, relative to the middle of that screen.</summary>
    public Vector2 ToScreen(Vector2 place) => places.Select(screen => ToScreen(place, screen)).MinBy(seen => seen.sqrMagnitude);

    /// <summary>All positions on a screen where a place can be seen. If each player has a frame, the place can be in several of them.</summary>
    public IEnumerable<Vector2> FindSeen(Vector2 place) => map.environment.battleRoyal.isUsed
        ? from frame in map.environment.battleRoyal.frames where MapEnvironmentModule.BattleRoyal.Contains(frame, place) select place - frame.position
        : [ToScreen(place)];

    /// <summary>The position of a place on one of the screens. If players can scroll, they get as close to it as possible.</summary>
    private Vector2 ToScreen(Vector2 place, Vector2 screen)
    {
        var seen = place - screen;
        return seen - new Vector2(float.Clamp(seen.x, -around.left, around.right), float.Clamp(seen.y, -around.bottom, around.top));
    }

    /// <summary>If each player has a frame, these are the places.</summary>
    private static Vector2[] FindPlaces(MapEnvironmentModule map) => map.battleRoyal.isUsed
        ? [.. map.battleRoyal.frames.Select(frame => frame.position)]
        : [map.mapScrollerConfig.startPosition, .. FindSteps(map.mapScrollerConfig).Select(step => step.position)];

    private static IEnumerable<Gameplay.Modules.Environment.MoveScreen> FindSteps(MapEnvironmentModule.MapScrollerConfig script)
        => (script.actionSequence ?? []).OfType<Gameplay.Modules.Environment.MoveScreen>();
}

/// <summary>How far the sides of a rectangle lie inside those of another.</summary>
public struct RectOffset
{
    public int left;
    public int right;
    public int top;
    public int bottom;
}
