using KX;
using KX.Content;

namespace VL2.Views.Ground;

/// <summary>
/// Something that moves over a land during a battle, such as a boat or a goose. It goes along its way and back again, or round and round if the way
/// ends where it begins, always at the same time of the match. Without a way it only comes and goes.
/// </summary>
public sealed class Mover
{
    public PictureId picture;
    public float scale = 1;

    /// <summary>What rises from the thing while it is there.</summary>
    public LandSpray? spray;
    public Vector2[] way = [];

    /// <summary>How fast the thing goes, in units a second.</summary>
    public float speed = 60;

    /// <summary>Whether the thing stays where its way ends.</summary>
    public bool once;

    /// <summary>The ticks of the match in which the thing is there. A second has 30 of them.</summary>
    public long fromTick;
    public long toTick = long.MaxValue;

    /// <summary>The step of the script that leads the battle over the map during which it is there. It sets off with that.</summary>
    public int step = -1;

    /// <summary>The group of the other script, about what happens to those who play, that has to be switched on for it to be there.</summary>
    public string? group;

    /// <summary>The name by which a lesson sets it off. Until then it stays where its way begins.</summary>
    public string? trigger;

    /// <param name="seconds">Seconds since the thing came.</param>
    /// <returns>The place where the thing is then, and whether it goes to the left.</returns>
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
