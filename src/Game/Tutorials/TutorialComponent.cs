using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>
/// Draws a frame around a component of another window. Optionally darkens and blocks the rest of the screen with a shade that has a hole for this
/// component.
/// </summary>
public class TutorialComponent : WindowComponent
{
    private const float Radius = 22;

    private readonly ShadeComponent[] shades = [new(), new(), new(), new()];
    private Rect? hole;

    public TutorialComponent()
    {
        foreach (var shade in shades) Add(shade);
    }

    /// <summary>Blocks presses on one side of the hole.</summary>
    private sealed class ShadeComponent : WindowComponent
    {
        public override bool takesPointer => true;

        public override bool OnPointerDown(PointerEvent press) => true;
    }

    /// <summary>The difference in size between the hole and the component.</summary>
    public Vector2 sizeOffset { get; set; } = new(20, 20);

    /// <summary>Whether the rest of the screen is dark and blocked.</summary>
    public bool hasShade { get; private set; } = true;

    public WindowObject? windowObject { get; private set; }

    /// <summary>Whether another window is in front, or the player has selected another component by keyboard or gamepad.</summary>
    public bool isOutOfFocus => windowObject!.window != WindowSystem.Current
        || (LastInputDevice.isSelecting && WindowInput.Selected is { } selected && selected != windowObject);

    /// <summary>The hole in the shade, which is also the area of the frame; null if the component hasn't been visible yet.</summary>
    protected Rect? shown => hole;

    public void SetInfo(WindowObject? windowObject, bool hasShade = true)
    {
        (this.windowObject, this.hasShade) = (windowObject, hasShade);
        foreach (var shade in shades) shade.active = hasShade;
        Follow();
    }

    protected override void ArrangeParts() => PlaceShades();

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        Follow();
    }

    protected override void Draw(Painter painter)
    {
        if (hasShade) DrawShade(painter);
        if (hole is { } bounds) painter.Stroke(bounds, Theme.accent, Theme.line, Radius);
    }

    /// <summary>Draws the shade as a single path, because light gaps could appear between several paths.</summary>
    private void DrawShade(Painter painter)
    {
        using var outline = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        outline.AddRect(rect.ToSkia());
        if (hole is { } bounds) outline.AddRoundRect(new SKRoundRect(bounds.ToSkia(), Radius));
        using var shade = outline.Detach();
        painter.Area(shade, Theme.shade);
    }

    private void Follow()
    {
        if (windowObject is not { isActiveInTree: true, window.isOnScreen: true }) return;
        var bounds = windowObject.placeOnStage;
        var (start, end) = (ToLocal(bounds.position) - sizeOffset / 2, ToLocal(bounds.position + bounds.size) + sizeOffset / 2);
        var now = new Rect(start.x, start.y, end.x - start.x, end.y - start.y);
        if (hole == now) return;
        hole = now;
        PlaceShades();
    }

    private void PlaceShades()
    {
        var open = hole ?? default;
        shades[0].Arrange(new(0, 0, size.x, open.yMin));
        shades[1].Arrange(new(0, open.yMax, size.x, size.y - open.yMax));
        shades[2].Arrange(new(0, open.yMin, open.xMin, open.height));
        shades[3].Arrange(new(open.xMax, open.yMin, size.x - open.xMax, open.height));
    }
}
