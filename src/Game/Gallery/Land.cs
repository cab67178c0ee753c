using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Surfaces;

namespace VL2.Gallery;

/// <summary>Calm land to lie behind windows that leave a part of the screen free.</summary>
internal sealed class Land : Node
{
    /// <summary>The grass on which scenes show what stands or walks in battles.</summary>
    public static readonly Color grass = Color.Parse("#8fb05c");

    private readonly BackdropSurface surface = new(Theme.sky, Theme.land);

    protected override void Draw(Painter painter)
        => painter.Draw(surface, new(0, 0, parent!.size.x, parent.size.y), Color.white);
}
