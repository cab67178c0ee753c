using KX;
using KX.Content;

namespace VL2.Views.Ground;

/// <summary>
/// Something that moves over a land during a battle, such as a boat or a goose. It goes along its way and back again, or round and round if the
/// way ends where it begins, always at the same time of the match. Without a way it only comes and goes.
/// </summary>
public sealed class Mover
{
    public PictureId picture;
    public float scale = 1;
    public Vector2[] way = [];

    /// <summary>In units a second.</summary>
    public float speed = 60;

    /// <summary>It stays where the way ends.</summary>
    public bool once;

    /// <summary>It is there only in these ticks of the match, of which a second has 30.</summary>
    public long fromTick;
    public long toTick = long.MaxValue;

    /// <summary>It is there only during this step of the script that leads the battle over the map, and sets off with it.</summary>
    public int step = -1;

    /// <summary>It is there only while this group of the other script is switched on: the one about what happens to those who play.</summary>
    public string? group;

    /// <summary>It stays where its way begins until a lesson sets it off by this name.</summary>
    public string? trigger;

    /// <param name="seconds">Since it came.</param>
    /// <returns>Where it is, and whether it goes to the left.</returns>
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
