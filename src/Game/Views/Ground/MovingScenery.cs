using KX;
using KX.Content;

namespace VL2.Views.Ground;

/// <summary>
/// A thing that moves along a route during a battle, such as a boat. If the route is a single point, the thing stays there. Unless <see cref="once"/>
/// is set, the movement repeats: back and forth, or in circles if the route ends where it begins.
/// </summary>
public sealed class MovingScenery
{
    public PictureId picture;
    public float scale = 1;

    /// <summary>The particles that the thing emits while it is visible.</summary>
    public LandSpray? spray;
    public Vector2[] way = [];

    /// <summary>The speed in units per second.</summary>
    public float speed = 60;

    /// <summary>Whether the thing stays at the end of its route.</summary>
    public bool once;

    /// <summary>
    /// The first and last tick of the match at which the thing is visible. A tick takes 33 ms. Both values are ignored if a step, group or trigger is
    /// set.
    /// </summary>
    public long fromTick;
    public long toTick = long.MaxValue;

    /// <summary>
    /// The index of the script step during which the thing is visible; -1 if it doesn't depend on the script. The script moves the battle across a
    /// map of several screens.
    /// </summary>
    public int step = -1;

    /// <summary>The name of the map's trigger group that has to be enabled for the thing to be visible; null for none.</summary>
    public string? group;

    /// <summary>
    /// The name by which a tutorial starts the movement; null for none. The thing waits at the start of its route until the movement starts.
    /// </summary>
    public string? trigger;

    /// <param name="seconds">Seconds since the thing began to move.</param>
    /// <returns>The position at that time, and whether the thing moves to the left.</returns>
    public (Vector2 position, bool isLeft) Find(float seconds)
    {
        var length = 0f;
        for (var i = 1; i < way.Length; i++) length += Vector2.Distance(way[i - 1], way[i]);
        if (length == 0) return (way[0], false);
        var gone = seconds * speed;
        if (once) gone = float.Min(gone, length);
        var isBack = (int)(gone / length) % 2 == 1 && !once && way[0] != way[^1];
        gone = isBack ? length - gone % length : gone - (once ? 0 : length * MathF.Floor(gone / length));
        for (var i = 1; i < way.Length; i++)
        {
            var part = Vector2.Distance(way[i - 1], way[i]);
            if (gone <= part || i == way.Length - 1)
                return (Vector2.Lerp(way[i - 1], way[i], part > 0 ? float.Min(1, gone / part) : 0), way[i].x < way[i - 1].x != isBack);
            gone -= part;
        }
        return (way[^1], false);
    }
}
