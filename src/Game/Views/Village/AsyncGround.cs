using KX;
using KX.Engine;
using Stage.Drawing;
using VL2.Views.Ground;

namespace VL2.Views;

/// <summary>
/// Shows land that is painted on another thread, so that a page opens without delay. Until the painting is ready, the previous land is shown, or the
/// new land in plain colours.
/// </summary>
internal sealed class AsyncGround
{
    private (IGround? ground, Vector2 size) wanted, shown;
    private Task painting = Task.CompletedTask;

    public void Draw(Painter painter, IGround ground, Vector2 size)
    {
        var isReady = IsReady(painter.pictures, ground, size) || (shown.size == size && painter.pictures.Has(shown.ground!, size));
        painter.Draw(isReady ? shown.ground! : ground.plain, new(0, 0, size.x, size.y), Color.white);
    }

    /// <summary>Whether the painting of the land is finished. Starts it if necessary, unless another painting is still in progress.</summary>
    public bool IsReady(Pictures pictures, IGround ground, Vector2 size)
    {
        // only one painting at a time, because the size changes in each frame while the window is being resized
        var isFree = painting.IsCompleted;
        if (isFree && ((ground, size) != wanted || !(painting.IsFaulted || pictures.Has(ground, size)))) Order(pictures, ground, size);
        var isDone = isFree && painting.IsCompleted;
        if (isDone) shown = wanted; // if the painting has failed, drawing the land throws the exception again
        else Application.RequestFrame();
        return isDone;
    }

    private void Order(Pictures pictures, IGround ground, Vector2 size)
    {
        wanted = (ground, size);
        painting = !Frame.IsRealTime || pictures.Has(ground, size) ? Task.CompletedTask
            : LandPainter.StartNow(() => pictures.Prepare(ground, size, zoom: 1));
    }
}
