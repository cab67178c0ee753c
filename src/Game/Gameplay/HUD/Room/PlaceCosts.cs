using KX;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The cost of each position of a panel, measured as a distance: the distance to the preferred position, plus costs for the height of the panel and
/// for what it would hide.
/// </summary>
/// <param name="home">
/// The preferred centre of the panel; null for a position below the players bar, as for texts that are read while the players look around.
/// </param>
/// <param name="others">Everything that the panel should not hide.</param>
internal sealed class PlaceCosts(HUDScreen hud, SeenThings things, Vector2? home, Rect[] others)
{
    /// <summary>The cost of each unit that a panel hides, of each that belongs to the player, and of the panel's height.</summary>
    private const float HidingCost = 40, HidingOwnCost = 200, HeightCost = 3;

    /// <summary>The weight of a road without soldiers: a panel beside it can stay there when soldiers come.</summary>
    private const float QuietRoadWeight = 0.08f;

    /// <summary>
    /// The weight of other panels, and of the numbers and marks of buildings, compared with roofs: where everything is full, hiding a roof does least
    /// harm.
    /// </summary>
    private const float SignWeight = 5;

    /// <summary>
    /// The additional weight of occupied buildings while the players look around: they want to see who is there more than any landmark.
    /// </summary>
    private const float HomeWeight = 4;

    private readonly HiddenArea all = new(hud.size, (others, 1), (things.FindRoads(), QuietRoadWeight), (things.FindSigns(), SignWeight),
        (home == null ? things.FindHomes() : [], HomeWeight));

    private readonly HiddenArea own = new(hud.size, (things.FindOwn(), 1));

    /// <summary>The preferred position of the panel's centre, or of the centre of its upper edge.</summary>
    private readonly Vector2 goal = home ?? new(hud.size.x / 2, hud.belowPlayers + Theme.smallGap);

    /// <summary>The lowest possible cost of a panel at this height, for any x.</summary>
    public float GetLeast(float y, Vector2 size) => GetWayCost(new(goal.x - size.x / 2, y, size.x, size.y));

    /// <summary>The cost of a position.</summary>
    /// <param name="most">The search limit: a position that costs as much or more isn't evaluated further.</param>
    public float Get(Rect place, float most = float.PositiveInfinity)
    {
        var cost = GetWayCost(place);
        return cost >= most ? cost : cost + HidingCost * Root(all.Of(place)) + HidingOwnCost * Root(own.Of(place));
    }

    private float GetWayCost(Rect place)
        => HeightCost * place.height + Vector2.Distance(home != null ? place.center : new(place.center.x, place.yMin), goal);

    private static float Root(float area) => MathF.Sqrt(MathF.Max(0, area));
}
