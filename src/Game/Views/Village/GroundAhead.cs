using KX;
using KX.Engine;
using Stage.Drawing;
using VL2.Views.Ground;

namespace VL2.Views;

/// <summary>
/// Shows land that is painted in the background. Until it is ready, the previous land is shown, or the same land in plain colours, so that a page
/// opens without delay.
/// </summary>
internal sealed class GroundAhead
{
    private (IGround? ground, Vector2 size) wanted, shown;
    private Task painting = Task.CompletedTask;

    public void Draw(Painter painter, IGround ground, Vector2 size)
    {
        var isThere = IsThere(painter.pictures, ground, size) || (shown.size == size && painter.pictures.Has(shown.ground!, size));
        painter.Draw(isThere ? shown.ground! : ground.plain, new(0, 0, size.x, size.y), Color.white);
    }

    /// <summary>
    /// Whether the land can be shown at once. If not, it is painted, also if it was painted before and has been removed from the cache.
    /// </summary>
    public bool IsThere(Pictures pictures, IGround ground, Vector2 size)
    {
        // one at a time: while the window is being resized the size changes in each frame, and each may be the final one
        var isFree = painting.IsCompleted;
        if (isFree && ((ground, size) != wanted || !(painting.IsFaulted || pictures.Has(ground, size)))) Order(pictures, ground, size);
        var isDone = isFree && painting.IsCompleted;
        if (isDone) shown = wanted; // if painting has failed, it fails again with its exception when the land is drawn
        else Application.Wake();
        return isDone;
    }

    private void Order(Pictures pictures, IGround ground, Vector2 size)
    {
        wanted = (ground, size);
        painting = !Frame.IsLive || pictures.Has(ground, size) ? Task.CompletedTask
            : LandPainter.OrderAtOnce(() => pictures.Prepare(ground, size, zoom: 1));
    }
}
