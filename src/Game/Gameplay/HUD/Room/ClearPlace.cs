using KX;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Keeps a board where it hides neither buildings with their numbers and signs nor soldiers on their way nor landmarks nor other boards, as near as
/// possible to where it belongs: usually below the players bar. Nothing is hidden where fog lies, but for what the match is about.
/// </summary>
internal sealed class ClearPlace(HUDScreen hud, WindowObject board)
{
    public const float MostWidth = 620;

    /// <summary>How much of a fight a board may hide, as a length: one still sees the soldiers on their road.</summary>
    private const float Tolerance = 12;

    private const float Step = 12;

    /// <summary>
    /// What a place costs in units of the way to it: for each unit of what it hides, for each that belongs to the player, and for each of the board's
    /// height.
    /// </summary>
    private const float HidingCost = 40, HidingOwnCost = 200, HeightCost = 3;

    /// <summary>How much a road counts on which nobody marches yet: a board that lies beside it can stay there later.</summary>
    private const float QuietRoadWeight = 0.08f;

    /// <summary>
    /// How many times as much as roofs other boards count, and the numbers and marks of buildings: where all is full, a roof is missed least.
    /// </summary>
    private const float SignWeight = 5;

    private static readonly float[] widths = [MostWidth, 460, 350, 310, 270, 240, 210];

    private readonly SeenThings things = new(hud, board);
    private Rect place;
    private Vector2? home;

    /// <summary>The part of the screen that the board doesn't leave.</summary>
    private Rect area;
    private float hidden;

    /// <summary>Whether something has come to lie below the board since its place was found.</summary>
    public bool isLost => CountHidden(place, FindOthers()) > hidden + 1;

    /// <summary>
    /// Whether the board hides soldiers on their way, or what shows the player where to send some. That happens only where no place was free.
    /// </summary>
    public bool hidesFight => CountHidden(place, [.. things.FindFight()]) > Tolerance;

    /// <summary>Whether somebody who draws an order has come to the board, or to a building below it.</summary>
    public bool hidesAim
    {
        get
        {
            foreach (var person in hud.people)
            {
                if (person.gesture is not { } gesture) continue;
                if (place.Contains(person.hand)) return true;
                if (gesture is WayDrawing { target: { } target } && CountHidden(place, [things.FindBuilding(target)]) > 0) return true;
            }
            return false;
        }
    }

    /// <summary>Where the middle of the board belongs, or that of its upper edge.</summary>
    private Vector2 goal => home ?? new(hud.size.x / 2, hud.belowPlayers + Theme.smallGap);

    public bool Hides(PointInfo point) => CountHidden(board.placeOnStage, [things.FindBuilding(point)]) > 0;

    /// <param name="measure">Tells how large the board is when it gets this width.</param>
    /// <param name="home">The middle of the place where the board would lie if nothing were in its way.</param>
    /// <param name="area">The part of the screen that the board doesn't leave; without it all above the lower boards.</param>
    /// <param name="subject">What the board is about. That stays in view even if the board then hides more of the rest.</param>
    /// <returns>The place in the window, and the width for which the board was measured.</returns>
    public (Rect place, float width) Find(Func<float, Vector2> measure, Vector2? home = null, Rect? area = null, PointInfo? subject = null)
    {
        this.home = home;
        this.area = area ?? hud.landPlace;
        Rect[] untouchable = subject == null ? [hud.playersPlace] : [hud.playersPlace, things.FindBuilding(subject)];
        var others = FindOthers();
        var all = new HiddenArea(hud.size, (others, 1), (things.FindRoads(), QuietRoadWeight), (things.FindSigns(), SignWeight));
        var own = new HiddenArea(hud.size, (things.FindOwn(), 1));
        var (best, width) = (float.PositiveInfinity, 0f);
        foreach (var room in widths)
        {
            var size = measure(MathF.Min(room, this.area.width - 2 * Theme.smallGap));
            if (width > 0 && FindRoom(size).y < 0) break; // narrower ones are higher still
            if (FindBetter(size, all, own, untouchable, ref best)) width = room;
        }
        hidden = CountHidden(place, others);
        return (place, width);
    }

    /// <param name="best">What the best place costs that is known already.</param>
    private bool FindBetter(Vector2 size, HiddenArea all, HiddenArea own, Rect[] untouchable, ref float best)
    {
        var (most, before) = (Vector2.Max(Vector2.zero, FindRoom(size)), best);
        var first = area.position + Theme.smallGap * Vector2.one;
        for (var y = first.y; y <= first.y + most.y; y += Step)
        {
            if (HeightCost * size.y + FindWay(new(goal.x - size.x / 2, y, size.x, size.y)) >= best) continue; // beside it the way is longer still
            for (var x = most.x / 2 % Step; x <= most.x; x += Step)
            {
                var candidate = new Rect(first.x + x, y, size.x, size.y);
                var cost = HeightCost * size.y + FindWay(candidate);
                if (cost >= best || CountHidden(candidate, untouchable) > 0) continue;
                cost += HidingCost * MathF.Sqrt(MathF.Max(0, all.Of(candidate))) + HidingOwnCost * MathF.Sqrt(MathF.Max(0, own.Of(candidate)));
                if (cost >= best) continue;
                (place, best) = (candidate, cost);
            }
        }
        return best < before;
    }

    /// <summary>How far a board of this size can move; below zero if it doesn't fit in.</summary>
    private Vector2 FindRoom(Vector2 size) => area.size - size - 2 * Theme.smallGap * Vector2.one;

    private float FindWay(Rect candidate) => Vector2.Distance(home != null ? candidate.center : new(candidate.center.x, candidate.yMin), goal);

    /// <summary>How much of the others a board would hide here, as a length: the root of the area.</summary>
    private static float CountHidden(Rect candidate, Rect[] others)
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

    /// <summary>
    /// Everything that the board should leave free, besides the players bar, over which it never lies. Whoever aims looks for what can be hit or
    /// help, and doesn't miss a boat or a windmill meanwhile.
    /// </summary>
    private Rect[] FindOthers() => things.FindAll(home == null ? hud.landmarks.places : hud.landmarks.creatures);
}
