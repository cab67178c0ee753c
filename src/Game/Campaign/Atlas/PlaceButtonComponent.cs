using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Campaign;

/// <summary>Something to press on the land: its face lies at its place, and its name below.</summary>
internal abstract class PlaceButtonComponent : ButtonComponent
{
    private const float UsualZoom = 0.35f;

    private readonly float width;

    /// <param name="width">The room for the place's name.</param>
    protected PlaceButtonComponent(float width)
    {
        (this.width, kind, layout, padding) = (width, ButtonKind.Bare, new LineLayout(true, 0), default);
        label.role = TextRole.Badge;
    }

    protected abstract Vector2 faceSize { get; }

    /// <summary>Where the face lies: in the middle at the upper edge.</summary>
    protected Rect face => new((size.x - faceSize.x) / 2, 0, faceSize.x, faceSize.y);

    /// <param name="zoom">The zoom of the land: where that is small, so are its places.</param>
    public void ArrangeAround(Vector2 place, float zoom)
    {
        var part = MathF.Min(1, zoom / UsualZoom);
        scale = Vector2.one * part;
        Arrange(new(place.x - width / 2 * part, place.y - faceSize.y / 2 * part, width, Measure(new(width, float.PositiveInfinity)).y));
    }
}
