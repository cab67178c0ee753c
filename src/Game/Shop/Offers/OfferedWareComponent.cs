using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>One of the things that an offer brings, on a small shelf with its name below.</summary>
internal sealed class OfferedWareComponent : WindowComponent
{
    private const float Width = 150, Height = 112, LowHeight = 76;

    private readonly WareComponent ware = new();

    /// <summary>The shelf throws a shadow on it.</summary>
    private readonly TextComponent caption = new()
    {
        role = TextRole.Small, color = Theme.ink, textAlign = TextAlign.Center, maxLines = 2, bestFit = true,
    };

    public OfferedWareComponent()
    {
        layout = new LineLayout(true, 0);
        Add(ware.Size(Width, WindowSystem.isLow ? LowHeight : Height));
        Add(caption.Width(Width).Margin((0, Standing.Shelf, 0, 0))).active = !WindowSystem.isLow;
    }

    public void SetInfo(CargoTO cargo)
    {
        ware.SetInfo(cargo, isThere: true);
        caption.SetValue(ware.title);
    }

    protected override void Draw(Painter painter) => painter.DrawShelf(0, ware.size.y, size.x);
}
