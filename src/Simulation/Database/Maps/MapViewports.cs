using KX;

namespace VL2.Database.Map;

/// <summary>The positions that the screen can have on a map. Usually there is only one, in the middle of the map.</summary>
public sealed class MapViewports(MapHeader header, MapData map)
{
    private readonly RectOffset around = header.gameplayRectOffset;

    /// <summary>
    /// The middle of each screen, in the order in which the battle reaches them. In a battle royale, these are the middles of all frames.
    /// </summary>
    public IReadOnlyList<Vector2> places { get; } = FindPlaces(map.environment);

    /// <summary>Where a place appears when it is as close to the middle of the screen as possible, relative to that middle.</summary>
    public Vector2 ToScreen(Vector2 place) => places.Select(screen => ToScreen(place, screen)).MinBy(seen => seen.sqrMagnitude);

    /// <summary>
    /// The positions at which a place can appear, relative to the middle of the screen. In a battle royale, players see different parts of the map,
    /// so there can be several positions or none.
    /// </summary>
    public IEnumerable<Vector2> FindSeen(Vector2 place) => map.environment.battleRoyal.isUsed
        ? from frame in map.environment.battleRoyal.frames where MapEnvironmentModule.BattleRoyal.Contains(frame, place) select place - frame.position
        : [ToScreen(place)];

    /// <summary>The position of a place relative to the middle of a screen that has been scrolled as close to the place as possible.</summary>
    private Vector2 ToScreen(Vector2 place, Vector2 screen)
    {
        var seen = place - screen;
        return seen - new Vector2(float.Clamp(seen.x, -around.left, around.right), float.Clamp(seen.y, -around.bottom, around.top));
    }

    private static Vector2[] FindPlaces(MapEnvironmentModule map) => map.battleRoyal.isUsed
        ? [.. map.battleRoyal.frames.Select(frame => frame.position)]
        : [map.mapScrollerConfig.startPosition, .. FindSteps(map.mapScrollerConfig).Select(step => step.position)];

    private static IEnumerable<Gameplay.Modules.Environment.MoveScreen> FindSteps(MapEnvironmentModule.MapScrollerConfig script)
        => (script.actionSequence ?? []).OfType<Gameplay.Modules.Environment.MoveScreen>();
}

/// <summary>The distances between the sides of a rectangle and the sides of a smaller one inside it.</summary>
public struct RectOffset
{
    public int left;
    public int right;
    public int top;
    public int bottom;
}
