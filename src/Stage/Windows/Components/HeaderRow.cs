using KX;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>
/// A row that leaves its title its full size: where the interface is so large that there is no room for it, everything gets smaller.
/// </summary>
internal sealed class HeaderRow : WindowComponent
{
    public HeaderRow() => layout = new LineLayout(false, Theme.gap);

    public override Vector2 Measure(Vector2 available)
    {
        var fitting = FitInto(available.x);
        return fitting * Vector2.Max(base.Measure(available / fitting), new(0, Theme.buttonHeight));
    }

    public override void Arrange(Rect place)
    {
        var fitting = FitInto(place.width);
        scale = Vector2.one * fitting;
        base.Arrange(new(place.x, place.y, place.width / fitting, place.height / fitting));
    }

    private float FitInto(float width)
        => float.Clamp(width / base.Measure(Vector2.one * float.PositiveInfinity).x, WindowSystem.usualScale, 1);
}
