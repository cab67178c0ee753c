using KX;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>The requirements of a panel for its position.</summary>
/// <param name="measure">Returns the size of the panel on the screen for an unscaled width and a scale.</param>
/// <param name="home">Returns the preferred centre of a panel with this scale; null for a position below the players bar.</param>
/// <param name="area">The part of the screen in which the panel is placed; null for the free area between the players' panels.</param>
/// <param name="subject">The building that the panel is about and should not hide; null if there is none.</param>
/// <param name="places">The positions on the map that the panel is about and should not hide; null if there are none.</param>
internal sealed record PlacementConstraints(
    Func<float, float, Vector2> measure, Func<float, Vector2>? home = null, Rect? area = null, PointInfo? subject = null,
    IReadOnlyList<Vector2>? places = null);

/// <summary>Finds a position for a panel where it hides little of what is worth seeing, and is close to its preferred position.</summary>
internal sealed class PanelPlacer
{
    public const float MaxWidth = 620;

    private const float Step = 12;

    /// <summary>The cost of covering forbidden areas is this value multiplied by the square root of the covered area.</summary>
    private const float ForbiddenCost = 1000;

    private static readonly float[] widths = [MaxWidth, 460, 350, 310, 270, 240, 210, 185, 165];

    private readonly Func<float, Vector2> measure;
    private readonly Rect area;
    private readonly Rect[] forbidden;
    private readonly PanelPlacementCosts costs;

    public PanelPlacer(HUDScreen hud, ProtectedAreas areas, PlacementConstraints constraints, float scale)
    {
        measure = width => constraints.measure(width, scale);
        area = constraints.area ?? hud.landPlace;
        forbidden = [.. areas.FindEdges(), .. (constraints.places ?? []).Select(areas.FindPlace)];
        if (constraints.subject != null) forbidden = [.. forbidden, areas.FindBuilding(constraints.subject)];
        costs = new(hud, areas, constraints.home?.Invoke(scale), areas.FindAll(isAiming: constraints.home != null));
    }

    /// <param name="leastWidth">The smallest width to try for the panel, before it is scaled.</param>
    /// <returns>The area in the window, the width for which the panel was measured, and the cost of this position.</returns>
    public (Rect bounds, float width, float cost) Find(float leastWidth)
    {
        var best = (bounds: default(Rect), width: 0f, cost: float.PositiveInfinity);
        foreach (var usual in widths)
        {
            if (usual < leastWidth) break;
            var width = MathF.Min(usual, area.width - 2 * Theme.smallGap);
            var (found, cost) = FindBest(measure(width), best.cost);
            if (cost < best.cost) best = (found, width, cost);
        }
        return best;
    }

    /// <param name="most">The cost at which the calculation stops early, because there is already a better position.</param>
    public float GetCost(Rect bounds, float most = float.PositiveInfinity)
    {
        var cost = costs.Get(bounds, most);
        return cost >= most ? cost : cost + ForbiddenCost * CountHidden(bounds, forbidden);
    }

    /// <summary>How much a panel would hide at this position, as the square root of the hidden area.</summary>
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

    /// <param name="most">The cost of the best position so far.</param>
    private (Rect bounds, float cost) FindBest(Vector2 size, float most)
    {
        var best = (bounds: default(Rect), cost: most);
        var gap = Theme.smallGap * Vector2.one;
        var (space, first) = (Vector2.Max(Vector2.zero, area.size - size - 2 * gap), area.position + gap);
        for (var y = first.y; y <= first.y + space.y; y += Step)
        {
            if (costs.GetLeast(y, size) >= best.cost) continue;
            for (var x = space.x / 2 % Step; x <= space.x; x += Step)
            {
                var candidate = new Rect(first.x + x, y, size.x, size.y);
                var cost = GetCost(candidate, best.cost);
                if (cost < best.cost) best = (candidate, cost);
            }
        }
        return best;
    }
}
