using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Profiles;

namespace VL2.Gallery;

/// <summary>Calm land to lie behind windows that leave a part of the screen free.</summary>
internal class Land : Node
{
    /// <summary>The grass on which scenes show what stands or walks in battles.</summary>
    public static readonly Color grass = Color.Parse("#8fb05c");

    protected override void Draw(Painter painter)
        => OpenLand.Draw(painter, parent!.size);
}
