using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>
/// Ends what effects draw in a frame when nobody could see any more of it. A map that somebody has made can ask for any number of pictures in any
/// size, and whoever plays there would wait minutes for each frame.
/// </summary>
/// <param name="camera">Through which they are seen.</param>
internal sealed class EffectBudget(Camera camera)
{
    /// <summary>In views that are full of pictures. Great battles need a third of one.</summary>
    private const float Most = 20;

    /// <summary>Even the smallest picture takes some time.</summary>
    private const float Least = 0.0005f;

    private float left;

    public bool isSpent => left <= 0;

    public void BeginFrame() => left = Most;

    /// <returns>Whether there was anything left for pictures of this size.</returns>
    public bool TrySpend(Picture picture, Vector2 scale, int count = 1)
    {
        if (isSpent) return false;
        var size = picture.size * scale;
        var share = MathF.Abs(size.x * size.y) / (camera.view.width * camera.view.height);
        left -= count * float.Clamp(share, Least, 1);
        return true;
    }
}
