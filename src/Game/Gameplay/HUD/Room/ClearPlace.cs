using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Keeps a board where it hides neither buildings with their numbers and signs nor soldiers on their way nor landmarks nor other boards, as near as
/// possible to where it belongs: usually below the players bar. Nothing is hidden where fog lies, but for what the match is about.
/// </summary>
internal sealed class ClearPlace(HUDScreen hud, WindowObject board)
{
    /// <summary>How much of the map a building covers: to both sides of its place, and above it.</summary>
    private const float Reach = 90, Roof = 160;

    /// <summary>The size of a building's number on the screen.</summary>
    private const float NumberWidth = 72, NumberHeight = 42;

    /// <summary>How much of a fight a board may hide, as a length: one still sees the soldiers on their road.</summary>
    private const float Tolerance = 12;

    private const float Step = 12;

    public const float MostWidth = 620;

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

    private Rect place;
    private Vector2? home;
    private float hidden;

    /// <summary>The view as it will be at rest. While it draws back nobody could read a board that keeps out of its way.</summary>
    private Gaze gaze => hud.gameplay.gaze;

    /// <summary>Whether something has come to lie below the board since its place was found.</summary>
    public bool isLost => CountHidden(place, FindOthers()) > hidden + 1;

    /// <summary>
    /// Whether the board hides soldiers on their way, or what shows the player where to send some. That happens only where no place was free.
    /// </summary>
    public bool hidesFight => CountHidden(place, [.. FindFight()]) > Tolerance;

    /// <summary>Whether somebody who draws an order has come to the board, or to a building below it.</summary>
    public bool hidesAim
    {
        get
        {
            foreach (var person in hud.people)
                if (person.gesture is { } gesture && (place.Contains(person.hand)
                    || (gesture is WayDrawing { target: { } target } && CountHidden(place, [FindBuilding(target)]) > 0))) return true;
            return false;
        }
    }

    public bool Hides(PointInfo point) => CountHidden(board.placeOnStage, [FindBuilding(point)]) > 0;

    /// <param name="measure">Tells how large the board is when it gets this width.</param>
    /// <param name="home">The middle of the place where the board would lie if nothing were in its way.</param>
    /// <param name="subject">What the board is about. That stays in view even if the board then hides more of the rest.</param>
    /// <returns>The place in the window, and the width for which the board was measured.</returns>
    public (Rect place, float width) Find(Func<float, Vector2> measure, Vector2? home = null, PointInfo? subject = null)
    {
        this.home = home;
        Rect[] untouchable = subject == null ? [hud.playersPlace] : [hud.playersPlace, FindBuilding(subject)];
        var others = FindOthers();
        var all = new HiddenArea(hud.size, (others, 1), (hud.roads.all.Where(IsSeen).Select(FindRoad), QuietRoadWeight),
            ([.. hud.gameplay.battle.gameplay.points.Where(IsSeen).Select(FindNumber), .. FindMarks(), .. boards], SignWeight));
        var own = new HiddenArea(hud.size, (FindOwn(), 1));
        var (best, width) = (float.PositiveInfinity, 0f);
        foreach (var room in widths)
        {
            var size = measure(MathF.Min(room, hud.size.x - 2 * Theme.smallGap));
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
        for (var y = Theme.smallGap; y <= Theme.smallGap + most.y; y += Step)
        {
            if (HeightCost * size.y + FindWay(new(goal.x - size.x / 2, y, size.x, size.y)) >= best) continue; // beside it the way is longer still
            for (var x = most.x / 2 % Step; x <= most.x; x += Step)
            {
                var candidate = new Rect(Theme.smallGap + x, y, size.x, size.y);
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
    private Vector2 FindRoom(Vector2 size) => hud.size - size - new Vector2(2 * Theme.smallGap, StripComponent.Height + 2 * Theme.smallGap);

    /// <summary>Where the middle of the board belongs, or that of its upper edge.</summary>
    private Vector2 goal => home ?? new(hud.size.x / 2, hud.belowPlayers + Theme.smallGap);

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

    private IEnumerable<Rect> boards => FindBoards(hud).Select(other => other.placeOnStage);

    /// <summary>Everything that a board should leave free, besides the players bar, over which it never lies.</summary>
    private Rect[] FindOthers()
        => [.. boards, .. hud.gameplay.battle.gameplay.points.Where(IsSeen).Select(FindBuilding),
            .. hud.roads.toGoals.Select(FindRoad), .. landmarks.Where(IsSeen).Select(FindLandmark), .. FindMarks(), .. FindFight()];

    /// <summary>What hops over roofs, such as the arrow that says where the player's home is.</summary>
    private IEnumerable<Rect> FindMarks()
        => hud.gameplay.layers.signs.Children.OfType<RoofMark>().Where(mark => mark.isShown).Select(FindMark);

    private Rect FindMark(RoofMark mark)
    {
        var (foot, size) = (gaze.Foresee(mark.roof), mark.room);
        return new(foot.x - size.x / 2, foot.y - size.y, size.x, size.y);
    }

    private IEnumerable<Rect> FindFight() => [.. hud.roads.FindUsed().Where(IsSeen).Select(FindRoad), .. hud.finger?.places ?? []];

    private Rect[] FindOwn()
        => [.. hud.gameplay.battle.gameplay.points.Where(point => hud.people.Any(person => person.player == point.owner)).Select(FindBuilding)];

    /// <summary>The landmarks that count. Whoever aims looks for what can be hit or help, and doesn't miss a boat or a windmill meanwhile.</summary>
    private Rect[] landmarks => home == null ? hud.landmarks.places : hud.landmarks.creatures;

    private bool IsSeen(PointInfo point) => hud.gameplay.points[point.index].isGoal || hud.gameplay.perception.IsVisible(point.position);

    private bool IsSeen(Rect landmark) => IsSeen(landmark.center);

    private bool IsSeen(Vector2 place) => hud.gameplay.perception.IsVisible(place);

    private Rect FindLandmark(Rect place)
    {
        var (top, size) = (gaze.Foresee(new(place.x, place.yMax)), place.size * gaze.zoom);
        return new(top.x, top.y, size.x, size.y);
    }

    private IEnumerable<WindowObject> FindBoards(WindowObject from)
    {
        if (from == board || from is { active: false } or WindowComponent { isVisible: false } or PlayersBarComponent) return []; // or about to go
        return from is PanelComponent or MinimapComponent or TipStatComponent ? [from] : from.Children.OfType<WindowObject>().SelectMany(FindBoards);
    }

    private Rect FindRoad(Vector2 middle)
    {
        var (center, width) = (gaze.Foresee(middle), Roads.Width * gaze.zoom);
        return new(center.x - width / 2, center.y - width / 2, width, width);
    }

    private Rect FindBuilding(PointInfo point)
    {
        var foot = gaze.Foresee(point.position);
        var beside = MathF.Max(NumberWidth / 2, Reach * gaze.zoom);
        var above = Roof * gaze.zoom;
        return new(foot.x - beside, foot.y - above, 2 * beside, above + NumberHeight);
    }

    private Rect FindNumber(PointInfo point)
    {
        var foot = gaze.Foresee(point.position);
        return new(foot.x - NumberWidth / 2, foot.y, NumberWidth, NumberHeight);
    }
}
