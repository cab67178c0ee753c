using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.MapEditor.EditorTools;
using VL2.MapEditor.Terrain;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>The view of the edited map. It forwards the input of mouse, touch, keyboard and gamepad to the current tool.</summary>
internal sealed class EditorCanvasComponent(Pictures pictures) : WindowComponent
{
    /// <summary>The speed of the cursor, in screen units per second.</summary>
    private const float CursorSpeed = 520;

    private int? pointer;

    /// <summary>
    /// The screen position of the cursor that the keyboard or gamepad moves; null if there is no cursor, for example while the mouse is used.
    /// </summary>
    private Vector2? cursor;
    private bool isHeld;

    public EditorCamera? camera { get; private set; }

    public IEditorTool? tool { get; set; }

    /// <summary>Whether a grid is shown for alignment.</summary>
    public bool showsGrid { get; set; }

    /// <summary>The current state of the map. The painted ground may still show an older state.</summary>
    public MapState? state { get; set; }

    /// <summary>Places on the map with a warning sign.</summary>
    public IReadOnlyList<Vector2> warnings { get; set; } = [];

    /// <summary>Raised by the right mouse button, which deselects the tool.</summary>
    public event Action? ToolDeselected;

    /// <summary>The height of the panels above the map, for the usual size of the interface.</summary>
    public float coveredAbove { get; init; }

    /// <summary>The height of the panels below the map, for the usual size of the interface.</summary>
    public float covered { get; init; }

    public override bool takesPointer => true;

    public override bool isOpaque => true;

    public override string? description => "land";

    /// <summary>Shows a state of the map, including its painted ground.</summary>
    public void Show(MapState state)
    {
        this.state = state;
        var before = camera;
        camera = Add(new EditorCamera(pictures, state));
        Fit(camera);
        before?.DestroyNow();
    }

    /// <summary>Fits the map between the panels, which don't grow if the player enlarges the interface.</summary>
    public void Fit(EditorCamera camera)
    {
        var boards = WindowSystem.usualScale;
        (camera.coveredAbove, camera.covered) = (coveredAbove * boards, covered * boards);
        camera.Fit(size);
    }

    /// <summary>
    /// Starts to use the tool. Until the pointer is released, other pointers are ignored, and the right mouse button cancels the action.
    /// </summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        if (press.button == 1)
        {
            if (pointer != null) tool!.Cancel();
            pointer = null;
            ToolDeselected?.Invoke();
            return true;
        }
        if (camera == null || tool == null || pointer != null || press.button != 0) return false;
        pointer = press.pointer;
        tool.Press(camera.ScreenToWorld(press.position));
        return true;
    }

    public override void OnPointerMoved(PointerEvent move)
    {
        if (move.pointer == pointer) tool!.Move(camera!.ScreenToWorld(move.position));
    }

    public override void OnPointerUp(PointerEvent release)
    {
        if (release.pointer != pointer) return;
        pointer = null;
        tool!.Release(camera!.ScreenToWorld(release.position));
    }

    public override void OnPointerCancelled(PointerEvent press)
    {
        if (press.pointer != pointer) return;
        pointer = null;
        tool!.Cancel();
    }

    public override bool OnDragBegin(PointerEvent press, PointerEvent move) => true;

    public override void OnDragged(PointerEvent move) => OnPointerMoved(move);

    public override void OnDragEnd(PointerEvent release) => OnPointerUp(release);

    /// <summary>Whether a panel covers a place of the map.</summary>
    public bool IsCovered(Vector2 position) => WindowInput.FindAt(camera!.WorldToScreen(position)) is { } found && found != this;

    /// <summary>Returns from the panels to the map, and shows the cursor for keyboard and gamepad.</summary>
    public void FocusMap()
    {
        WindowInput.Select(null);
        if (LastInputDevice.isSelecting) cursor ??= size / 2;
    }

    /// <summary>
    /// Starts to use the tool at the cursor. Called for the gamepad's confirm button and for Enter. Does nothing where a panel covers the map.
    /// </summary>
    public void Hold()
    {
        if (camera == null || tool == null || pointer != null || isHeld) return;
        cursor ??= size / 2;
        if (WindowInput.FindAt(cursor.Value) != this) return;
        isHeld = true;
        tool.Press(camera.ScreenToWorld(cursor.Value));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (camera == null) return;
        Fit(camera);
        if (!LastInputDevice.isSelecting) cursor = null;
        else if (WindowInput.Selected == null && window!.activeState == ActiveState.Active)
        {
            var isPad = LastInputDevice.current == InputDevice.Gamepad;
            if (isPad) cursor ??= size / 2; // only for gamepads, since keys can also be pressed while the mouse is used
            MoveCursor((isPad ? Pad.any.left : Keyboard.arrows) * elapsed * CursorSpeed);
        }
        if (!isHeld || ((Pad.any.IsDown(PadButton.South) || Keyboard.IsDown(Key.Enter)) && cursor != null)) return;
        isHeld = false;
        if (cursor is { } position) tool!.Release(camera.ScreenToWorld(position));
        else tool!.Cancel();
    }

    private void MoveCursor(Vector2 delta)
    {
        if (delta == Vector2.zero) return;
        cursor = Vector2.Min(Vector2.Max((cursor ?? size / 2) + delta, Vector2.zero), size);
        if (isHeld) tool!.Move(camera!.ScreenToWorld(cursor.Value));
    }

    protected override void DrawOver(Painter painter)
    {
        if (camera == null) return;
        if (showsGrid) DrawGrid(painter, camera);
        if (state != null) DrawUnseen(painter, camera, state.map);
        tool?.Draw(painter, camera);
        foreach (var wrong in warnings) DrawWarning(painter, camera.WorldToScreen(wrong));
        if (cursor is { } position && WindowInput.Selected == null) DrawCursor(painter, position);
    }

    /// <summary>Marks objects on the map in the colour of their type. Water and mud, for example, are only marked until they are painted.</summary>
    private static void DrawUnseen(Painter painter, EditorCamera camera, MapData map)
    {
        foreach (var list in MapObjectList.all)
            for (var i = 0; list.color is { } color && i < list.Count(map); i++)
            {
                if (list.Get(map, i) is not { } shape || (list.IsSeen(map, i) && IsPainted(list, shape, camera.map))) continue;
                using var area = camera.ToScreen(shape, Vector2.zero);
                painter.Area(area, color.WithAlpha(list.scope == RecalculationScope.Ground ? 0.7f : 0.25f));
                painter.Outline(area, color.WithAlpha(0.8f), 2);
            }
    }

    /// <summary>Whether the picture of the land already shows the shape. After a change, painting takes a moment.</summary>
    private static bool IsPainted(MapObjectList list, MapScenery.Shape shape, MapData shown)
        => Enumerable.Range(0, list.Count(shown)).Any(i => list.Get(shown, i)?.points.SequenceEqual(shape.points) == true);

    private static void DrawWarning(Painter painter, Vector2 position)
    {
        const float size = 56;
        painter.Draw(painter.pictures.Get("icon/warning"), new(position.x - size / 2, position.y - size, size, size), Color.white, Color.white);
    }

    private void DrawCursor(Painter painter, Vector2 position)
    {
        var radius = isHeld ? 13 : 18;
        var ring = new Rect(position.x, position.y, 0, 0).Inset(-radius);
        painter.Stroke(ring, Theme.outline, 9, radius);
        painter.Stroke(ring, Theme.chalk, 4, radius);
    }

    /// <summary>Draws the grid. Each fifth line is stronger, and those through the centre are the strongest.</summary>
    private static void DrawGrid(Painter painter, EditorCamera camera)
    {
        const int step = 100, strong = 5;
        var (first, last) = (camera.view.position / step, (camera.view.position + camera.view.size) / step);
        for (var x = (int)first.x; x <= last.x; x++) DrawLine(new(x * step, camera.view.yMin), new(x * step, camera.view.yMax), x);
        for (var y = (int)first.y; y <= last.y; y++) DrawLine(new(camera.view.xMin, y * step), new(camera.view.xMax, y * step), y);

        void DrawLine(Vector2 from, Vector2 to, int number)
            => painter.Line([camera.WorldToScreen(from), camera.WorldToScreen(to)],
                Theme.chalk.WithAlpha(number % strong == 0 ? 0.7f : 0.3f), number == 0 ? 3 : 1);
    }
}
