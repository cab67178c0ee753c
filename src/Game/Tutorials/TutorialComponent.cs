using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;

namespace VL2.Tutorials;

/// <summary>
/// Lays a shade over the whole screen but for one part of another window, which it follows. Only that part can be pressed, unless there is no
/// shade. When the part is gone the hole stays where it was.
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

    /// <summary>Takes the presses on one side of the hole.</summary>
    private sealed class ShadeComponent : WindowComponent
    {
        public override bool takesPointer => true;

        public override bool OnPointerDown(PointerEvent press) => true;
    }

    /// <summary>How much larger the hole is than what it shows.</summary>
    public Vector2 sizeOffset { get; set; } = new(20, 20);

    /// <summary>Whether there is a shade. Without it, everything else can be pressed, too.</summary>
    public bool hasShade { get; private set; } = true;

    public WindowObject? windowObject { get; private set; }

    /// <summary>Whether another window has opened, or the player has gone on with keys.</summary>
    public bool isPassedOver => windowObject!.window != WindowSystem.Current
        || (LastDevice.isSelecting && WindowInput.Selected is { } selected && selected != windowObject);

    /// <summary>The place that can be seen through the shade; null without a part to show.</summary>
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
        if (hole is { } place) painter.Stroke(place, Theme.accent, Theme.line, Radius);
    }

    /// <summary>In one piece: between several ones, light would shimmer through wherever their edges aren't on whole pixels.</summary>
    private void DrawShade(Painter painter)
    {
        using var outline = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        outline.AddRect(rect.ToSkia());
        if (hole is { } place) outline.AddRoundRect(new SKRoundRect(place.ToSkia(), Radius));
        using var shade = outline.Detach();
        painter.Area(shade, Theme.shade);
    }

    private void Follow()
    {
        if (windowObject is not { isActiveInTree: true, window.isOnScreen: true }) return;
        var place = windowObject.placeOnStage;
        var (start, end) = (ToLocal(place.position) - sizeOffset / 2, ToLocal(place.position + place.size) + sizeOffset / 2);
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
