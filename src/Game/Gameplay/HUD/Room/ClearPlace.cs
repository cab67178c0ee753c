using KX;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>What a board wants of its place.</summary>
/// <param name="measure">Tells how large the board is on the screen when it gets this width in its own units, and this scale.</param>
/// <param name="home">The middle of the place where a board of this scale would lie if nothing were in its way; none below the players bar.</param>
/// <param name="area">The part of the screen that the board doesn't leave; without it all above the lower boards.</param>
/// <param name="subject">What the board is about. That stays in view even if the board then hides more of the rest.</param>
internal sealed record BoardWish(
    Func<float, float, Vector2> measure, Func<float, Vector2>? home = null, Rect? area = null, PointInfo? subject = null);

/// <summary>
/// Finds where a board hides neither buildings with their numbers and signs nor soldiers on their way nor landmarks nor other boards, as near as
/// possible to where it belongs: usually below the players bar. Nothing is hidden where fog lies, but for what the match is about.
/// </summary>
internal sealed class ClearPlace
{
    public const float MostWidth = 620;

    private const float Step = 12;

    /// <summary>What it costs for each unit to lie where no board belongs: only one without any room does so, or one that has grown.</summary>
    private const float ForbiddenCost = 1000;

    private static readonly float[] widths = [MostWidth, 460, 350, 310, 270, 240, 210, 185, 165];

    private readonly Func<float, Vector2> measure;
    private readonly Rect area;
    private readonly Rect[] forbidden;
    private readonly PlaceCosts costs;

    public ClearPlace(HUDScreen hud, SeenThings things, BoardWish wish, float scale)
    {
        measure = width => wish.measure(width, scale);
        area = wish.area ?? hud.landPlace;
        forbidden = wish.subject == null ? things.FindEdges() : [.. things.FindEdges(), things.FindBuilding(wish.subject)];
        costs = new(hud, things, wish.home?.Invoke(scale), things.FindAll(isAiming: wish.home != null));
    }

    /// <param name="leastWidth">How narrow the board may become, in its own units, where it would hide something otherwise.</param>
    /// <returns>The place in the window, and the width for which the board was measured.</returns>
    public (Rect place, float width, float cost) Find(float leastWidth)
    {
        var best = (place: default(Rect), width: 0f, cost: float.PositiveInfinity);
        foreach (var usual in widths)
        {
            if (usual < leastWidth) break;
            var width = MathF.Min(usual, area.width - 2 * Theme.smallGap);
            var (found, cost) = FindBest(measure(width), best.cost);
            if (cost < best.cost) best = (found, width, cost);
        }
        return best;
    }

    /// <param name="most">A place that costs as much or more isn't looked at any closer.</param>
    public float GetCost(Rect place, float most = float.PositiveInfinity)
    {
        var cost = costs.Get(place, most);
        return cost >= most ? cost : cost + ForbiddenCost * CountHidden(place, forbidden);
    }

    /// <summary>How much of the others a board would hide here, as a length: the root of the area.</summary>
    public static float CountHidden(Rect candidate, ReadOnlySpan<Rect> others)
    {
        var area = 0f;
        foreach (var other in others)
        {
            var width = MathF.Min(candidate.xMax, other.xMax) - MathF.Max(candidate.xMin, other.xMin);
            var height = MathF.Min(candidate.yMax, other.yMax) - MathF.Max(candidate.yMin, other.yMin);
            if (width > 0 && height > 0) area += width * height;
        }
        return MathF.Sqrt(area);
    }

    /// <param name="most">What the best place costs that is known already.</param>
    private (Rect place, float cost) FindBest(Vector2 size, float most)
    {
        var best = (place: default(Rect), cost: most);
        var gap = Theme.smallGap * Vector2.one;
        var (room, first) = (Vector2.Max(Vector2.zero, area.size - size - 2 * gap), area.position + gap);
        for (var y = first.y; y <= first.y + room.y; y += Step)
        {
            if (costs.GetLeast(y, size) >= best.cost) continue;
            for (var x = room.x / 2 % Step; x <= room.x; x += Step)
            {
                var candidate = new Rect(first.x + x, y, size.x, size.y);
                var cost = GetCost(candidate, best.cost);
                if (cost < best.cost) best = (candidate, cost);
            }
        }
        return best;
    }
}
