using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using VL2.UI.Components;

namespace Desktop;

/// <summary>The game's icon for title bars and window lists.</summary>
internal static class WindowIcon
{
    private const int Size = 128;

    private static readonly Vector2 size = new(Size, Size);
    private static readonly Color meadow = new(0.56f, 0.69f, 0.36f);

    public static SKBitmap Draw()
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        return Snapshot.Take(painter =>
        {
            PortraitComponent.DrawDisc(painter, size, meadow, scale: 0.95f);
            painter.Draw(pictures.Get("hero/marshal"), new(0, 0, Size, Size), Color.white, Color.white);
        }, size, pictures);
    }
}
