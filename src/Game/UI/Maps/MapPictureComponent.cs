using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Views.Ground;

namespace VL2.UI.Maps;

/// <summary>A map in a frame. It is painted anew for every size, so it is sharp in each.</summary>
public sealed class MapPictureComponent : WindowComponent
{
    private const float Frame = 5, Radius = 16;

    private MapPicture? map;

    public override string? description => map == null ? null : "map";

    public void SetMap(Pictures pictures, MapHeader header)
    {
        map?.Destroy();
        map = Add(new MapPicture(pictures, header));
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        if (map != null) map.size = size;
    }

    protected override void Draw(Painter painter) => painter.Fill(rect, Theme.land, Radius);

    protected override void DrawChildren(Painter painter)
    {
        painter.PushClip(new Rect(0, 0, size.x, size.y), Radius);
        base.DrawChildren(painter);
        painter.PopClip();
        painter.Stroke(new Rect(0, 0, size.x, size.y).Inset(Frame / 2), Theme.outline, Frame, Radius);
    }
}
