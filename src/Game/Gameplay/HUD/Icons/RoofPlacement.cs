using KX;
using Stage.Windows;
using VL2.Gameplay.Scene;

namespace VL2.Gameplay.HUD;

/// <summary>Finds room for something over the roof of a building, or beside the building.</summary>
internal readonly struct RoofPlacement(GameplayComponent root, Point point)
{
    /// <summary>How much of the roof may be hidden.</summary>
    public const float Overlap = 16;

    private const float Step = 8, MaxDistance = 96;

    /// <summary>The tolerated overlap. Without it, rounding errors would make a mark directly below a number jump while the view moves.</summary>
    private const float Touch = 0.01f;

    /// <summary>
    /// The highest position on the screen that something over the roof may reach. Above it are the panels at the top of the screen, or another
    /// building's number that would be hidden.
    /// </summary>
    public float FindCeiling(Vector2 foot, Vector2 size)
    {
        var edge = root.hud == null ? 0 : MathF.Max(root.hud.FindUpperEdge(foot.x - size.x / 2), root.hud.FindUpperEdge(foot.x + size.x / 2));
        return MathF.Max(edge, point.hud.FindOthers(Over(foot, size)) ?? 0);
    }

    /// <summary>
    /// The scale for something over the roof. It is larger than usual if the player has enlarged the interface and there is enough room.
    /// </summary>
    public float FindScale(Vector2 foot, Vector2 size)
    {
        var largest = WindowSystem.GetLimitedScale(HUDScreen.MaxGrowth);
        return float.Clamp((foot.y + Overlap - FindCeiling(foot, largest * size)) / size.y, WindowSystem.usualScale, largest);
    }

    /// <param name="roof">The preferred position for the centre of the thing's lower edge.</param>
    /// <param name="beside">The horizontal distance from the centre of the building at which no part of the building is hidden.</param>
    /// <param name="said">The area of a panel that is over the roof and must stay visible; null if there is none.</param>
    /// <returns>If possible, a free position: over the roof, or else beside the building.</returns>
    public Vector2 Find(Vector2 roof, Vector2 size, float beside, Rect? said = null)
    {
        var over = MoveBelow(roof, size);
        if (over.y <= roof.y + Overlap && point.hud.FindOthers(Over(over, size)) == null) return over;
        var ground = roof with { y = MathF.Max(roof.y, point.hud.place.yMin) };
        return FindFrom(beside, ground, size, said) ?? FindFrom(0, roof, size, said) ?? over;
    }

    /// <summary>Looks for a free position on both sides of <paramref name="foot"/>, starting at the distance <paramref name="beside"/>.</summary>
    private Vector2? FindFrom(float beside, Vector2 foot, Vector2 size, Rect? said)
    {
        var inwards = foot.x < root.size.x / 2 ? 1 : -1;
        for (var distance = beside; distance <= MathF.Max(beside, MaxDistance); distance += Step)
        {
            if (FindBeside(foot, distance * inwards, size, said) is { } inner) return inner;
            if (FindBeside(foot, -distance * inwards, size, said) is { } outer) return outer;
        }
        return null;
    }

    private Vector2? FindBeside(Vector2 roof, float distance, Vector2 size, Rect? said)
    {
        var position = MoveBelow(roof with { x = roof.x + distance }, size);
        if (said is { } board && board.Overlaps(Over(position, size))) position.y = board.yMax + size.y;
        var taken = Over(position, size);
        if (taken.xMin < 0 || taken.xMax > root.size.x || taken.Overlaps(point.hud.place)) return null;
        return point.hud.FindOthers(taken) == null && !HidesPanel(taken) && (IsNearest(taken.center) || IsNearest(position)) ? position : null;
    }

    private Vector2 MoveBelow(Vector2 foot, Vector2 size) => foot with { y = MathF.Max(foot.y, FindCeiling(foot, size) + size.y) };

    /// <summary>Whether something in this area would hide the panel of another building.</summary>
    private bool HidesPanel(Rect taken)
    {
        for (var i = 0; i < root.points.Count; i++)
            if (root.points[i] != point && root.points[i].tips.board is { } board && board.Overlaps(taken)) return true;
        return false;
    }

    private bool IsNearest(Vector2 position)
    {
        var own = Vector2.Distance(position, point.hud.position);
        for (var i = 0; i < root.points.Count; i++) // this runs in each frame, so it must not allocate memory
            if (Vector2.Distance(position, root.points[i].hud.position) < own) return false;
        return true;
    }

    private static Rect Over(Vector2 foot, Vector2 size) => new(foot.x - size.x / 2, foot.y - size.y + Touch, size.x, size.y - Touch);
}
