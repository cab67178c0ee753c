using KX;
using KX.Content;

namespace VL2.Views.Ground;

/// <summary>
/// Something that moves over the land during a battle, such as a boat or a goose. It moves along its route and back, or in circles if the route ends
/// where it begins. With a single position it only appears and disappears. The position depends only on the state of the match, so that all players
/// see the same.
/// </summary>
public sealed class Mover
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
    /// The first and last tick of the match at which the thing is visible, at 30 ticks per second. They are ignored if a step, group or trigger is
    /// set.
    /// </summary>
    public long fromTick;
    public long toTick = long.MaxValue;

    /// <summary>
    /// The step during which the thing is visible, in the script that moves the battle over the map; -1 if it doesn't depend on the script. The thing
    /// starts to move when the step begins.
    /// </summary>
    public int step = -1;

    /// <summary>The group of the map's triggers that has to be active for the thing to be visible; null for none.</summary>
    public string? group;

    /// <summary>
    /// The name by which a lesson of the tutorial starts the movement; null for none. The thing waits at the start of its route until the lesson does
    /// so.
    /// </summary>
    public string? trigger;

    /// <param name="seconds">Seconds since the thing appeared.</param>
    /// <returns>The position at that time, and whether the thing moves to the left.</returns>
    public (Vector2 place, bool isLeft) Find(float seconds)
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
