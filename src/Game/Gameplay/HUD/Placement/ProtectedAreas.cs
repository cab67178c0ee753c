using KX;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>
/// The areas of the screen that a panel should not cover, such as buildings and roads. They are calculated for the position where the camera will
/// stop, so that the panel doesn't move along with the camera.
/// </summary>
/// <param name="panel">The panel itself, which is ignored.</param>
internal sealed class ProtectedAreas(HUDScreen hud, WindowObject panel)
{
    /// <summary>The height of a small building above its position, in map units.</summary>
    private const float Roof = 160;

    /// <summary>How far a building extends to each side of its position, in map units.</summary>
    private const float Reach = 90;

    /// <summary>The size of a building's number on the screen.</summary>
    private const float NumberWidth = 72, NumberHeight = 42;

    private CameraFocus cameraFocus => hud.gameplay.cameraFocus;

    /// <summary>All buildings that are drawn. Those in the fog show the number that the player has seen last.</summary>
    private IEnumerable<PointInfo> buildings => hud.gameplay.battle.gameplay.points.Where(IsDrawn);

    /// <summary>The areas that a panel should not hide. While the player aims, landmarks and walls aren't included.</summary>
    public Rect[] FindAll(bool isAiming)
    {
        var landmarks = isAiming ? hud.landmarkAreas.creatures : hud.landmarkAreas.places;
        return [.. FindPanels(), .. FindBuildings(), .. hud.roadGrid.toGoals.Select(FindRoad),
            .. landmarks.Where(landmark => IsSeen(landmark.center)).Select(FindLandmark), .. FindMarks(), .. FindFight()];
    }

    /// <summary>The areas around the visible map: the players bar, the panels at the edges, and everything outside of the screen.</summary>
    public Rect[] FindEdges()
    {
        const float Far = 10_000;
        var land = hud.landPlace.Inset(Theme.smallGap / 2);
        return [hud.playersPlace, new(land.x - Far, 0, Far, Far), new(land.xMax, 0, Far, Far),
            new(0, land.y - Far, Far, Far), new(0, land.yMax, Far, Far)];
    }

    /// <summary>
    /// The visible parts of the roads with soldiers, and the areas through which the hand of <see cref="TutorialHandComponent"/> moves.
    /// </summary>
    public IEnumerable<Rect> FindFight() => [.. hud.roadGrid.FindUsed().Where(IsSeen).Select(FindRoad), .. hud.hand?.places ?? []];

    /// <summary>The visible parts of all roads, with soldiers or without.</summary>
    public IEnumerable<Rect> FindRoads() => hud.roadGrid.all.Where(IsSeen).Select(FindRoad);

    /// <summary>Everything that has to be readable: numbers and marks of buildings, and other panels.</summary>
    public IEnumerable<Rect> FindReadableAreas() => [.. buildings.Select(FindNumber), .. FindMarks(), .. FindPanels()];

    /// <summary>The giant's speech bubble, and all other visible panels except for the players bar.</summary>
    public IEnumerable<Rect> FindPanels()
    {
        var boards = FindPanels(hud);
        return hud.gameplay.giantSpeech?.place is { } speech ? boards.Append(speech) : boards;
    }

    /// <summary>The buildings of the players at this machine.</summary>
    public Rect[] FindOwn()
        => [.. hud.gameplay.battle.gameplay.points.Where(point => hud.playerInputs.Any(playerInput => playerInput.player == point.owner))
            .Select(FindBuilding)];

    /// <summary>All visible buildings and goals that belong to a player.</summary>
    public IEnumerable<Rect> FindHomes() => buildings.Where(point => !point.owner.info.isNeutral).Select(FindBuilding);

    /// <summary>All visible buildings and goals of the match, with their numbers.</summary>
    public IEnumerable<Rect> FindBuildings() => buildings.Select(FindBuilding);

    /// <summary>A building with its number.</summary>
    public Rect FindBuilding(PointInfo point)
    {
        var foot = cameraFocus.PredictPosition(point.position);
        var beside = MathF.Max(NumberWidth / 2, Reach * cameraFocus.zoom);
        var above = MathF.Max(Roof, hud.gameplay.points[point.index].visual.view.top) * cameraFocus.zoom; // towers and castles are higher
        return new(foot.x - beside, foot.y - above, 2 * beside, above + NumberHeight);
    }

    /// <summary>A place on the map with the size of a small building.</summary>
    public Rect FindPlace(Vector2 position)
    {
        var (foot, zoom) = (cameraFocus.PredictPosition(position), cameraFocus.zoom);
        return new(foot.x - Reach * zoom, foot.y - Roof * zoom, 2 * Reach * zoom, Roof * zoom + NumberHeight);
    }

    private Rect FindNumber(PointInfo point)
    {
        var foot = cameraFocus.PredictPosition(point.position);
        return new(foot.x - NumberWidth / 2, foot.y, NumberWidth, NumberHeight);
    }

    /// <summary>The marks over roofs, such as the arrow that shows the player's home, and the shields of armies that will soon come.</summary>
    private IEnumerable<Rect> FindMarks()
    {
        var signs = hud.gameplay.layers.signs.Children;
        return signs.OfType<RoofMark>().Where(mark => mark.isShown).Select(FindMark).Concat(signs.OfType<RaidSign>().Select(sign => sign.place));
    }

    private Rect FindMark(RoofMark mark)
    {
        var (foot, size) = (cameraFocus.PredictPosition(mark.roof) + mark.aside, mark.room);
        return new(foot.x - size.x / 2, foot.y - size.y, size.x, size.y);
    }

    private Rect FindLandmark(Rect bounds)
    {
        var (top, size) = (cameraFocus.PredictPosition(new(bounds.x, bounds.yMax)), bounds.size * cameraFocus.zoom);
        return new(top.x, top.y, size.x, size.y);
    }

    private Rect FindRoad(Vector2 middle)
    {
        var (center, width) = (cameraFocus.PredictPosition(middle), RoadGrid.Width * cameraFocus.zoom);
        return new(center.x - width / 2, center.y - width / 2, width, width);
    }

    private IEnumerable<Rect> FindPanels(WindowObject from)
    {
        if (from == panel || from is { active: false } or WindowComponent { isVisible: false } or PlayersBarComponent) return []; // no closing panels
        if (from is PanelComponent or MinimapComponent or TipStatComponent or CounterItemComponent) return [from.placeOnStage];
        if (from is GamepadPromptsComponent prompts) return prompts.row is { } row ? [row] : [];
        return from.Children.OfType<WindowObject>().SelectMany(FindPanels);
    }

    private bool IsDrawn(PointInfo point) => hud.gameplay.points[point.index].isGoal || hud.gameplay.perception.frame.Contains(point.position);

    private bool IsSeen(Vector2 position) => hud.gameplay.perception.IsVisible(position);
}
