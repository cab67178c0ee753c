using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Where on the screen a board could hide something, as the view will be at rest: while it draws back nobody could read a board that keeps out of its
/// way.
/// </summary>
/// <param name="board">The board itself, which isn't in its own way.</param>
internal sealed class SeenThings(HUDScreen hud, WindowObject board)
{
    /// <summary>How far most buildings reach above their place, on the map.</summary>
    public const float Roof = 160;

    /// <summary>How far a building reaches to both sides of its place, on the map.</summary>
    private const float Reach = 90;

    /// <summary>The size of a building's number on the screen.</summary>
    private const float NumberWidth = 72, NumberHeight = 42;

    private Gaze gaze => hud.gameplay.gaze;

    private IEnumerable<PointInfo> buildings => hud.gameplay.battle.gameplay.points.Where(IsSeen);

    /// <summary>
    /// All that a board should leave free, but for quiet roads, and the players bar over which it never lies. Whoever aims looks for what can be hit
    /// or help, and doesn't miss a boat or a windmill meanwhile.
    /// </summary>
    public Rect[] FindAll(bool isAiming)
    {
        var landmarks = isAiming ? hud.landmarks.creatures : hud.landmarks.places;
        return [.. FindBoards(), .. FindBuildings(), .. hud.roads.toGoals.Select(FindRoad),
            .. landmarks.Where(landmark => IsSeen(landmark.center)).Select(FindLandmark), .. FindMarks(), .. FindFight()];
    }

    /// <summary>What lies around the land: the players bar, the boards at the edges, and all beyond the screen.</summary>
    public Rect[] FindEdges()
    {
        const float Far = 10_000;
        var land = hud.landPlace.Inset(Theme.smallGap / 2);
        return [hud.playersPlace, new(land.x - Far, 0, Far, Far), new(land.xMax, 0, Far, Far),
            new(0, land.y - Far, Far, Far), new(0, land.yMax, Far, Far)];
    }

    /// <summary>The roads on which soldiers march, and where a hand shows the player what to do.</summary>
    public IEnumerable<Rect> FindFight() => [.. hud.roads.FindUsed().Where(IsSeen).Select(FindRoad), .. hud.finger?.places ?? []];

    /// <summary>All roads, whether anybody marches there or not.</summary>
    public IEnumerable<Rect> FindRoads() => hud.roads.all.Where(IsSeen).Select(FindRoad);

    /// <summary>Whatever is to be read: numbers and marks of buildings, and other boards.</summary>
    public IEnumerable<Rect> FindSigns() => [.. buildings.Select(FindNumber), .. FindMarks(), .. FindBoards()];

    /// <summary>All other boards, with the words of the giant, who speaks wherever he is.</summary>
    public IEnumerable<Rect> FindBoards()
    {
        var boards = FindBoards(hud);
        return hud.gameplay.giantSpeech?.place is { } speech ? boards.Append(speech) : boards;
    }

    /// <summary>The buildings of the people here.</summary>
    public Rect[] FindOwn()
        => [.. hud.gameplay.battle.gameplay.points.Where(point => hud.people.Any(person => person.player == point.owner)).Select(FindBuilding)];

    /// <summary>The buildings in which somebody lives.</summary>
    public IEnumerable<Rect> FindHomes() => buildings.Where(point => !point.owner.info.isNeutral).Select(FindBuilding);

    /// <summary>All buildings that are seen, with their numbers.</summary>
    public IEnumerable<Rect> FindBuildings() => buildings.Select(FindBuilding);

    /// <summary>A building with its number.</summary>
    public Rect FindBuilding(PointInfo point)
    {
        var foot = gaze.Foresee(point.position);
        var beside = MathF.Max(NumberWidth / 2, Reach * gaze.zoom);
        var above = MathF.Max(Roof, hud.gameplay.points[point.index].visual.view.top) * gaze.zoom; // towers and castles are higher
        return new(foot.x - beside, foot.y - above, 2 * beside, above + NumberHeight);
    }

    private Rect FindNumber(PointInfo point)
    {
        var foot = gaze.Foresee(point.position);
        return new(foot.x - NumberWidth / 2, foot.y, NumberWidth, NumberHeight);
    }

    /// <summary>What hops over roofs, such as the arrow that says where the player's home is.</summary>
    private IEnumerable<Rect> FindMarks()
        => hud.gameplay.layers.signs.Children.OfType<RoofMark>().Where(mark => mark.isShown).Select(FindMark);

    private Rect FindMark(RoofMark mark)
    {
        var (foot, size) = (gaze.Foresee(mark.roof), mark.room);
        return new(foot.x - size.x / 2, foot.y - size.y, size.x, size.y);
    }

    private Rect FindLandmark(Rect place)
    {
        var (top, size) = (gaze.Foresee(new(place.x, place.yMax)), place.size * gaze.zoom);
        return new(top.x, top.y, size.x, size.y);
    }

    private Rect FindRoad(Vector2 middle)
    {
        var (center, width) = (gaze.Foresee(middle), Roads.Width * gaze.zoom);
        return new(center.x - width / 2, center.y - width / 2, width, width);
    }

    private IEnumerable<Rect> FindBoards(WindowObject from)
    {
        if (from == board || from is { active: false } or WindowComponent { isVisible: false } or PlayersBarComponent) return []; // or about to go
        if (from is PanelComponent or MinimapComponent or TipStatComponent or CounterItemComponent) return [from.placeOnStage];
        if (from is PadHints hints) return hints.row is { } row ? [row] : [];
        return from.Children.OfType<WindowObject>().SelectMany(FindBoards);
    }

    private bool IsSeen(PointInfo point) => hud.gameplay.points[point.index].isGoal || IsSeen(point.position);

    private bool IsSeen(Vector2 place) => hud.gameplay.perception.IsVisible(place);
}
