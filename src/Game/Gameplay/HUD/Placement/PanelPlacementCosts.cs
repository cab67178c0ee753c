using KX;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Calculates how bad a position for a panel is. The cost is the distance from the preferred position, plus costs for the height of the panel and for
/// what it would hide.
/// </summary>
/// <param name="home">The preferred centre of the panel; null for a position below the players bar.</param>
/// <param name="others">Everything that the panel should not hide.</param>
internal sealed class PanelPlacementCosts(HUDScreen hud, ProtectedAreas areas, Vector2? home, Rect[] others)
{
    /// <summary>
    /// The factors for three parts of the cost: the square root of the hidden area, the square root of the hidden area of the player's own buildings,
    /// and the height of the panel.
    /// </summary>
    private const float HidingCost = 40, HidingOwnCost = 200, HeightCost = 3;

    /// <summary>The weight of each road, even without soldiers, because soldiers may come later.</summary>
    private const float QuietRoadWeight = 0.08f;

    /// <summary>The additional weight of everything that has to be readable: other panels, and the numbers and marks of buildings.</summary>
    private const float SignWeight = 5;

    /// <summary>The additional weight of buildings that belong to a player. It counts only for panels without a preferred centre.</summary>
    private const float HomeWeight = 4;

    private readonly SummedAreaTable all = new(hud.size, (others, 1), (areas.FindRoads(), QuietRoadWeight), (areas.FindReadableAreas(), SignWeight),
        (home == null ? areas.FindHomes() : [], HomeWeight));

    private readonly SummedAreaTable own = new(hud.size, (areas.FindOwn(), 1));

    /// <summary>The preferred position of the panel's centre or, if <c>home</c> is null, of the centre of its upper edge.</summary>
    private readonly Vector2 goal = home ?? new(hud.size.x / 2, hud.belowPlayers + Theme.smallGap);

    /// <summary>The lowest possible cost of a panel at this y, for any x.</summary>
    public float GetLeast(float y, Vector2 size) => GetDistanceCost(new(goal.x - size.x / 2, y, size.x, size.y));

    /// <summary>The cost of a position.</summary>
    /// <param name="most">The cost at which the calculation stops early, because there is already a better position.</param>
    public float Get(Rect bounds, float most = float.PositiveInfinity)
    {
        var cost = GetDistanceCost(bounds);
        return cost >= most ? cost : cost + HidingCost * Root(all.Of(bounds)) + HidingOwnCost * Root(own.Of(bounds));
    }

    private float GetDistanceCost(Rect bounds)
        => HeightCost * bounds.height + Vector2.Distance(home != null ? bounds.center : new(bounds.center.x, bounds.yMin), goal);

    private static float Root(float area) => MathF.Sqrt(MathF.Max(0, area));
}
