using System.Collections;
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers;
using VL2.MapEditor.EditorTools;
using VL2.MapEditor.Panels;
using VL2.MapEditor.Terrain;
using VL2.UI;
using VL2.UI.Popups;
using VL2.Views;

namespace VL2.MapEditor;

/// <summary>The map editor. Players draw and drag directly on the map, and all changes are saved automatically.</summary>
public sealed partial class EditorHUDScreen : Container
{
    private const int LongestName = 40;

    private Pictures pictures = null!;
    private Buildings buildings = null!;
    private TerrainEditor terrainEditor = null!;
    private MapRebuilder rebuilder = null!;
    private SelectionTool selectionTool = null!;
    private Toolbox toolbox = null!;

    /// <summary>The window size for which the panel of the selected object was placed.</summary>
    private Vector2 shownSize;

    private bool isBeginning;

    /// <summary>Whether a trial match starts as soon as <see cref="MapRebuilder"/> has finished its work.</summary>
    private bool isTrying;

    /// <summary>Raised when a map is shown in the editor or has changed.</summary>
    public static event Action? Seen;

    public EditedMap edited { get; private set; } = null!;

    /// <summary>Whether the player had no maps of their own when the editor was opened.</summary>
    public bool isFirst { get; private set; }

    /// <param name="map">One of the player's own maps.</param>
    /// <param name="isBeginning">Whether the map was newly generated. Until it is changed, the player can ask for another generated map.</param>
    public void OnParametersPass(Pictures pictures, MapHeader map, bool isBeginning = false)
    {
        SideColors.ResetPerspective();
        this.pictures = pictures;
        this.isBeginning = isBeginning;
        edited = new(map);
        isFirst = !DatabaseManager.GetFiltered<MapHeader>(EditorLauncher.IsOwn).Any();
        buildings = new(edited);
        terrainEditor = new(edited, buildings);
        rebuilder = new(pictures, edited, () => buildings.symmetry);
    }

    public override void OnInit()
    {
        base.OnInit();
        edited.Changed += ShowState;
        Application.Quitting += CompleteMap;
        GameManager.onStop += CompleteMap;
        selectionTool.Chosen += ShowChosen;
        selectionTool.Chosen += ShowToolHint;
        title.SetCallback(Rename);
        wholeMap.SetCallback(ShowWholeMap);
        undo.SetCallback(() => selectionTool.Follow(edited.Undo));
        redo.SetCallback(() => selectionTool.Follow(edited.Redo));
        another.SetCallback(() =>
        {
            Hide();
            EditorLauncher.Begin(pictures, edited.state.header.players!.Length);
        });
        tryIt.SetCallback(() => isTrying = true);
        buildings.Full += () => palette.hint.ShowHint("Editor|Full", isNew: true);
        // in the next frame, so that ShowToolHint doesn't replace this hint
        buildings.Displaced += () => Coroutines.RunNextFrame(() => palette.hint.ShowHint("Editor|Displaced", isNew: true), this);
        toolbox = new(canvas, palette, selectionTool, edited, buildings, terrainEditor);
        toolbox.Empty();
        ShowState();
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Seen?.Invoke();
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        edited.Changed -= ShowState;
        if (rebuilder.isBusy) Coroutines.Run(Finish());
    }

    /// <summary>
    /// Keeps the closed window alive but hidden until the map is complete. If the game ends before that, the window completes the map at once.
    /// </summary>
    public override void OnDeinit(Action? callback)
    {
        base.OnDeinit(null);
        active = false;
        Coroutines.Run(Leave());

        IEnumerator Leave()
        {
            yield return rebuilder.Complete();
            callback?.Invoke();
        }
    }

    protected override void OnDestroyed()
    {
        Application.Quitting -= CompleteMap;
        GameManager.onStop -= CompleteMap;
        base.OnDestroyed();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        FollowStick();
        if (canvas.size.y <= 0) return;
        if (canvas.camera == null)
        {
            canvas.Show(edited.state);
            ShowChosen();
        }
        if (!selectionTool.isDragging && rebuilder.Step(canvas.camera!.zoom)) canvas.Show(edited.state);
        if (selectionTool.isDragging)
        {
            selectionPanel.active = false;
            palette.active = true;
        }
        if (isTrying && !rebuilder.isBusy) Try();
    }

    /// <summary>Moves the panel of the selected object if the window's size has changed.</summary>
    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        if (!selectionPanel.active || shownSize == size) return;
        ShowChosen();
        base.ArrangeParts();
    }

    /// <summary>Selects a building.</summary>
    public void Choose(int building) => selectionTool.Choose(building);

    /// <summary>Selects the first object of a type on the map, such as "Water".</summary>
    public void ChooseFirst(string kind) => selectionTool.Choose(mapObject: new MapObject(MapObjectList.all.First(list => list.name == kind), 0));

    public void ShowWholeMap()
    {
        selectionTool.Choose();
        WindowSystem.Show<MapSettingsScreen>(screen => screen.OnParametersPass(pictures, edited, buildings, canvas));
    }

    private void ShowState()
    {
        title.SetText(edited.state.header.GetTitle());
        var problem = MapProblem.Find(edited.state);
        palette.hint.problem = problem;
        canvas.warnings = problem?.places ?? [];
        tryIt.SetEnabledState(problem is not { isGrave: true });
        undo.SetEnabledState(edited.canUndo);
        redo.SetEnabledState(edited.canRedo);
        another.active = isBeginning && !edited.canUndo && !edited.canRedo;
        if (canvas.camera is { } seen)
        {
            canvas.state = edited.state;
            seen.Populate(edited.state);
        }
        // For example, a new lake may cover the selected zone.
        if (selectionTool.mapObject is { } mapObject && !mapObject.ExistsOn(edited.state.map)) selectionTool.Choose();
        ShowChosen();
        if (state == WindowState.Shown) Seen?.Invoke();
    }

    /// <summary>If the default tool is selected, shows how to use it.</summary>
    private void ShowToolHint()
    {
        if (canvas.tool == selectionTool)
            palette.hint.ShowHint(selectionTool.mapObject?.list.hasCorners == true ? "Editor|DragCorner" : "Editor|DragIt");
    }

    private void ShowChosen()
    {
        selectionPanel.Refresh();
        shownSize = size;
        palette.active = true;
        if (!selectionPanel.active || canvas.camera is not { } seen) return;
        canvas.Fit(seen);
        var boards = WindowSystem.usualScale;
        var (top, below) = (BarHeight * boards + Theme.smallGap, PaletteHeight * boards + Theme.smallGap);
        var area = new Rect(Theme.smallGap, top, size.x - 2 * Theme.smallGap, size.y - top);
        palette.active = selectionPanel.MeasureWhole().y <= area.height - below; // hidden on low screens, where the panel needs the space
        if (palette.active) area = area with { height = area.height - below };
        var position = selectionTool.building >= 0 ? edited.state.map.points.list[selectionTool.building].position
            : selectionTool.mapObject!.Value.GetMiddle(edited.state.map);
        var corners = selectionTool.mapObject?.GetOutline(edited.state.map)?.corners ?? [];
        selectionPanel.PlaceBeside(seen.WorldToScreen(position), area, [.. corners.Select(corner => seen.WorldToScreen(corner.place))]);
    }

    private void Rename() => WindowSystem.Show<InputFieldScreen>(question =>
    {
        question.OnParametersPass(Localization.Get("Editor|Name"), "", Localization.Get(edited.state.header.GetTitle()));
        question.SetCallback((written, accept) =>
        {
            var name = written.Trim();
            if (name.Length is 0 or > LongestName) return;
            edited.Change((header, _) => header.title = name);
            accept();
        });
    });

    /// <summary>Blocks input until the work on the map is done, because the next window may show the map.</summary>
    private IEnumerator Finish()
    {
        Loader.Show();
        yield return rebuilder.Complete();
        Loader.Hide();
    }

    /// <summary>Completes the map immediately, because the game ends or restarts.</summary>
    private void CompleteMap()
    {
        rebuilder.CompleteNow();
        if (state == WindowState.Deinitializing) Destroy(); // the coroutine that usually does this ends with the game
    }

    /// <summary>Starts a trial match. The editor stays open below it, and is visible again afterwards.</summary>
    private void Try()
    {
        isTrying = false;
        edited.Save();
        MatchLauncher.Try(pictures, edited.state.header, edited.trialWinMode);
    }
}
