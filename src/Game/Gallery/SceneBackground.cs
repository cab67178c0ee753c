using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Profiles;

namespace VL2.Gallery;

/// <summary>A landscape behind windows that don't cover the whole screen.</summary>
internal class SceneBackground : Node
{
    /// <summary>The colour of the grass in scenes with buildings or units.</summary>
    public static readonly Color grass = Color.Parse("#8fb05c");

    protected override void Draw(Painter painter) => DefaultPageBackground.Draw(painter, parent!.size);
}
