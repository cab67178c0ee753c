using KX;
using Stage.Windows;
using VL2.Gameplay.Scene;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Finds room for what is shown over the roof of a building: below the boards at the upper edge of the screen, where no numbers hide it, and nearer
/// to its own building than to any other.
/// </summary>
internal readonly struct RoofRoom(GameplayComponent root, Point point)
{
    /// <summary>How much of the roof may be hidden.</summary>
    public const float Overlap = 16;

    private const float Step = 8, Farthest = 96;

    /// <summary>
    /// How far something may lie over what it touches. It has its place right below a number, and else, as places are rounded, would hop away from
    /// there and back while the view moves.
    /// </summary>
    private const float Touch = 0.01f;

    /// <summary>The lower end of what lies above the roof and is to be seen: boards, and numbers of other buildings.</summary>
    public float FindCeiling(Vector2 foot, Vector2 size)
    {
        var edge = root.hud == null ? 0 : MathF.Max(root.hud.FindUpperEdge(foot.x - size.x / 2), root.hud.FindUpperEdge(foot.x + size.x / 2));
        return MathF.Max(edge, point.hud.FindOthers(Over(foot, size)) ?? 0);
    }

    /// <summary>How much something can grow with the interface until it needs more room than there is over the roof.</summary>
    public float FindScale(Vector2 foot, Vector2 size)
    {
        var largest = WindowSystem.GrowUpTo(HUDScreen.MostGrowth);
        return float.Clamp((foot.y + Overlap - FindCeiling(foot, largest * size)) / size.y, WindowSystem.usualScale, largest);
    }

    /// <param name="roof">The place that is wanted for the middle of the lower edge.</param>
    /// <param name="beside">How far from the middle of the building nothing of it is hidden any more.</param>
    /// <param name="said">The board that says something there for a moment, if the sign isn't that itself.</param>
    /// <returns>
    /// That place or the nearest one with room: beside the building, or else over it, as long as its number is seen.
    /// </returns>
    public Vector2 Find(Vector2 roof, Vector2 size, float beside, Rect? said = null)
    {
        var over = MoveBelow(roof, size);
        if (over.y <= roof.y + Overlap && point.hud.FindOthers(Over(over, size)) == null) return over;
        var ground = roof with { y = MathF.Max(roof.y, point.hud.place.yMin) };
        return FindFrom(beside, ground, size, said) ?? FindFrom(0, roof, size, said) ?? over;
    }

    /// <summary>Looks to both sides for room, from this far on.</summary>
    private Vector2? FindFrom(float beside, Vector2 foot, Vector2 size, Rect? said)
    {
        var inwards = foot.x < root.size.x / 2 ? 1 : -1;
        for (var way = beside; way <= MathF.Max(beside, Farthest); way += Step)
        {
            if (FindBeside(foot, way * inwards, size, said) is { } inner) return inner;
            if (FindBeside(foot, -way * inwards, size, said) is { } outer) return outer;
        }
        return null;
    }

    private Vector2? FindBeside(Vector2 roof, float way, Vector2 size, Rect? said)
    {
        var place = MoveBelow(roof with { x = roof.x + way }, size);
        if (said is { } board && board.Overlaps(Over(place, size))) place.y = board.yMax + size.y;
        var taken = Over(place, size);
        if (taken.xMin < 0 || taken.xMax > root.size.x || taken.Overlaps(point.hud.place)) return null;
        return point.hud.FindOthers(taken) == null && !HidesBoard(taken) && (IsNearest(taken.center) || IsNearest(place)) ? place : null;
    }

    private Vector2 MoveBelow(Vector2 foot, Vector2 size) => foot with { y = MathF.Max(foot.y, FindCeiling(foot, size) + size.y) };

    /// <summary>Whether another building says something there.</summary>
    private bool HidesBoard(Rect taken)
    {
        for (var i = 0; i < root.points.Count; i++)
            if (root.points[i] != point && root.points[i].tips.board is { } board && board.Overlaps(taken)) return true;
        return false;
    }

    private bool IsNearest(Vector2 place)
    {
        var own = Vector2.Distance(place, point.hud.position);
        for (var i = 0; i < root.points.Count; i++) // in each frame, so without garbage
            if (Vector2.Distance(place, root.points[i].hud.position) < own) return false;
        return true;
    }

    private static Rect Over(Vector2 foot, Vector2 size) => new(foot.x - size.x / 2, foot.y - size.y + Touch, size.x, size.y - Touch);
}
