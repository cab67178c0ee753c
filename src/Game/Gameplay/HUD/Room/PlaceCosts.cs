using KX;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// What each place on the screen costs a board, in units of the way to where it belongs: that way, the height of the board, and what it would hide.
/// </summary>
/// <param name="home">The middle of the place where the board belongs; none below the players bar, for what is read while all look around.</param>
/// <param name="others">Everything that the board should leave free.</param>
internal sealed class PlaceCosts(HUDScreen hud, SeenThings things, Vector2? home, Rect[] others)
{
    /// <summary>The costs for each unit of what a board hides, for each that belongs to the player, and for each of the board's height.</summary>
    private const float HidingCost = 40, HidingOwnCost = 200, HeightCost = 3;

    /// <summary>How much a road counts on which nobody marches yet: a board that lies beside it can stay there later.</summary>
    private const float QuietRoadWeight = 0.08f;

    /// <summary>
    /// How many times as much as roofs other boards count, and the numbers and marks of buildings: where all is full, a roof is missed least.
    /// </summary>
    private const float SignWeight = 5;

    /// <summary>
    /// How much more than a landmark somebody's home counts while all look around: they want to see who is there, and a windmill can wait.
    /// </summary>
    private const float HomeWeight = 4;

    private readonly HiddenArea all = new(hud.size, (others, 1), (things.FindRoads(), QuietRoadWeight), (things.FindSigns(), SignWeight),
        (home == null ? things.FindHomes() : [], HomeWeight));

    private readonly HiddenArea own = new(hud.size, (things.FindOwn(), 1));

    /// <summary>Where the middle of the board belongs, or that of its upper edge.</summary>
    private readonly Vector2 goal = home ?? new(hud.size.x / 2, hud.belowPlayers + Theme.smallGap);

    /// <summary>What a board costs at this height at least, wherever it lies there.</summary>
    public float GetLeast(float y, Vector2 size) => GetWayCost(new(goal.x - size.x / 2, y, size.x, size.y));

    /// <summary>What a place costs for which the way is short enough.</summary>
    /// <param name="most">A place that costs as much or more isn't looked at any closer.</param>
    public float Get(Rect place, float most = float.PositiveInfinity)
    {
        var cost = GetWayCost(place);
        return cost >= most ? cost : cost + HidingCost * Root(all.Of(place)) + HidingOwnCost * Root(own.Of(place));
    }

    private float GetWayCost(Rect place)
        => HeightCost * place.height + Vector2.Distance(home != null ? place.center : new(place.center.x, place.yMin), goal);

    private static float Root(float area) => MathF.Sqrt(MathF.Max(0, area));
}
