using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Keeps a board where it hides neither buildings with their numbers and signs nor soldiers on their way nor landmarks nor other boards, as near as
/// possible to where it belongs: usually below the players bar. Nothing is hidden where fog lies, but for what the match is about.
/// </summary>
/// <param name="leastWidth">How narrow the board may become, in its own units, where it would hide something otherwise.</param>
internal sealed class ClearPlace(HUDScreen hud, WindowObject board, float leastWidth = 210)
{
    public const float MostWidth = 620;

    /// <summary>How much of a fight a board may hide, as a length: one still sees the soldiers on their road.</summary>
    private const float Tolerance = 12;

    private const float Step = 12;

    /// <summary>How much less another place has to cost before a board moves there that somebody may be reading.</summary>
    private const float MoveCost = 400;

    /// <summary>Seconds after which a board that hides something looks once more for a place where it hides less.</summary>
    private const double Patience = 1.5;

    private static readonly float[] widths = [MostWidth, 460, 350, 310, 270, 240, 210, 185, 165];

    private readonly SeenThings things = new(hud, board);
    private Rect place;
    private Vector2? home;

    /// <summary>The part of the screen that the board doesn't leave, and what it never hides there.</summary>
    private Rect area;
    private Rect[] untouchable = [];
    private float hidden, width;
    private double lastSearch;
    private (Rect room, Vector2 wanted) foundFor;

    /// <summary>Whether something has come to lie below the board since its place was found.</summary>
    public bool isLost => CountHidden(place, FindOthers()) > hidden + 1;

    /// <summary>
    /// Whether the board hides soldiers on their way, or what shows the player where to send some. That happens only where no place was free.
    /// </summary>
    public bool hidesFight => CountHidden(place, [.. things.FindFight()]) > Tolerance;

    /// <summary>Whether the board hides any building. That happens only where no place was free.</summary>
    public bool hidesBuildings => CountHidden(place, [.. things.FindBuildings()]) > Tolerance;

    /// <summary>Whether the board lies over another one, which may have come later.</summary>
    public bool hidesBoards => CountHidden(place, [.. things.FindBoards()]) > Tolerance;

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

    /// <summary>
    /// Whether the board has to look for a place. It keeps the one that it has, whatever else is placed anew: nobody can read what hops about.
    /// </summary>
    /// <param name="room">The room that the board was given.</param>
    /// <param name="wanted">How large it is with as much width as it wants, which tells whether it says something else.</param>
    public bool HasToMove(Rect room, Vector2 wanted) => Utilities.Set(ref foundFor, (room, wanted)) || isLost;

    public bool Hides(PointInfo point) => CountHidden(board.placeOnStage, [things.FindBuilding(point)]) > 0;

    /// <param name="measure">Tells how large the board is on the screen when it gets this width in its own units.</param>
    /// <param name="home">The middle of the place where the board would lie if nothing were in its way.</param>
    /// <param name="area">The part of the screen that the board doesn't leave; without it all above the lower boards.</param>
    /// <param name="subject">What the board is about. That stays in view even if the board then hides more of the rest.</param>
    /// <returns>The place in the window, and the width for which the board was measured.</returns>
    public (Rect place, float width) Find(Func<float, Vector2> measure, Vector2? home = null, Rect? area = null, PointInfo? subject = null)
    {
        this.home = home;
        this.area = area ?? hud.landPlace;
        untouchable = subject == null ? [hud.playersPlace] : [hud.playersPlace, things.FindBuilding(subject)];
        var others = FindOthers();
        var found = Search(measure, new(hud, things, home, others));
        if (found.width > 0) (place, width) = (found.place, found.width); // else there is no room at all
        (hidden, lastSearch) = (CountHidden(place, others), Frame.RealTime);
        return (place, width);
    }

    /// <summary>
    /// Finds a place for a board that grows with the interface. Where it would hide a building it takes its usual size: smaller words are better than
    /// a village that nobody sees.
    /// </summary>
    /// <param name="most">How many times its usual size the board may have.</param>
    /// <param name="find">Finds the place for a board of this scale.</param>
    public (Rect place, float width, float scale) FindForGrown(float most, Func<float, (Rect place, float width)> find)
    {
        var scale = WindowSystem.GrowUpTo(most);
        var (found, room) = find(scale);
        if (scale <= WindowSystem.usualScale || !hidesBuildings) return (found, room, scale);
        scale = WindowSystem.usualScale;
        (found, room) = find(scale);
        return (found, room, scale);
    }

    /// <summary>
    /// Whether the board would lie clearly better elsewhere: something has come to lie below it, what it hides matters more than before, or what
    /// kept it from a better place has gone.
    /// </summary>
    /// <param name="measure">Tells how large the board is when it gets this width.</param>
    public bool HasBetter(Func<float, Vector2> measure)
    {
        var others = FindOthers();
        var now = CountHidden(place, others);
        if (now <= hidden + 1 && (now <= Tolerance || Frame.RealTime < lastSearch + Patience)) return false;
        (hidden, lastSearch) = (now, Frame.RealTime);
        var (costs, size) = (new PlaceCosts(hud, things, home, others), measure(width));
        return Search(measure, costs).cost + MoveCost < costs.Get(new(place.center.x - size.x / 2, place.y, size.x, size.y));
    }

    private (Rect place, float width, float cost) Search(Func<float, Vector2> measure, PlaceCosts costs)
    {
        var best = (place: default(Rect), width: 0f, cost: float.PositiveInfinity);
        foreach (var room in widths)
        {
            if (room < leastWidth) break;
            var size = measure(MathF.Min(room, area.width - 2 * Theme.smallGap));
            if (best.width > 0 && FindRoom(size).y < 0) break; // narrower ones are higher still
            var (found, cost) = FindBest(size, costs, best.cost);
            if (cost < best.cost) best = (found, room, cost);
        }
        return best;
    }

    /// <param name="most">What the best place costs that is known already.</param>
    private (Rect place, float cost) FindBest(Vector2 size, PlaceCosts costs, float most)
    {
        var best = (place: default(Rect), cost: most);
        var (room, first) = (Vector2.Max(Vector2.zero, FindRoom(size)), area.position + Theme.smallGap * Vector2.one);
        for (var y = first.y; y <= first.y + room.y; y += Step)
        {
            if (costs.GetLeast(y, size) >= best.cost) continue;
            for (var x = room.x / 2 % Step; x <= room.x; x += Step)
            {
                var candidate = new Rect(first.x + x, y, size.x, size.y);
                var cost = costs.Get(candidate, best.cost);
                if (cost < best.cost && CountHidden(candidate, untouchable) == 0) best = (candidate, cost);
            }
        }
        return best;
    }

    /// <summary>How far a board of this size can move; below zero if it doesn't fit in.</summary>
    private Vector2 FindRoom(Vector2 size) => area.size - size - 2 * Theme.smallGap * Vector2.one;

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
