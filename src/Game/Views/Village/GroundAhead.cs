using KX;
using KX.Engine;
using Stage.Drawing;
using VL2.Views.Ground;

namespace VL2.Views;

/// <summary>
/// Shows land that is painted beside the game. As long as that takes, one sees what lay there before, or the same land in plain colours: nobody waits
/// for grass to see a page.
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

    /// <summary>Whether land can be shown at once. If it can't, it is painted, also once more when it had to make room for other pictures.</summary>
    public bool IsThere(Pictures pictures, IGround ground, Vector2 size)
    {
        // one after the other: somebody who pulls at the window's edge wants a new size in each frame, and the last one can be there at any moment
        var isFree = painting.IsCompleted;
        if (isFree && ((ground, size) != wanted || !(painting.IsFaulted || pictures.Has(ground, size)))) Order(pictures, ground, size);
        var isDone = isFree && painting.IsCompleted;
        if (isDone) shown = wanted; // if that has failed, it fails again where it is seen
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
