using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views.Ground;

namespace VL2.Views;

/// <summary>The land around a village, with the sky above it.</summary>
/// <param name="level">The level of the player: without a house there is no yard yet.</param>
/// <param name="clearing">The part without trees, as <see cref="Countryside.clearing"/> says.</param>
/// <param name="isPlain"><inheritdoc cref="FoldPainter" path="/param[@name='isPlain']"/></param>
internal sealed record VillageGround(SeasonLand land, int level, (float from, float to) clearing, bool isPlain = false) : IDrawing
{
    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        VillageDistance.Paint(canvas, size, land);
        var painter = new FoldPainter(land, isPlain, thing => thing.IsThere(level, clearing));
        foreach (var fold in VillagePlan.folds) painter.Paint(canvas, size, fold);
    }
}

/// <summary>
/// Shows the ground of a village, which is painted beside the game. As long as that takes, one sees what lay there before, or the same land in plain
/// colours: nobody waits for grass to see the menu.
/// </summary>
internal sealed class GroundAhead
{
    private (VillageGround ground, Vector2 size) wanted, shown;
    private Task painting = Task.CompletedTask;

    public void Draw(Painter painter, VillageGround ground, Vector2 size)
    {
        // one after the other: somebody who pulls at the window's edge wants a new size in each frame
        if ((ground, size) != wanted && painting.IsCompleted) Order(painter.pictures, ground, size);
        if (painting.IsCompleted) shown = wanted; // if that has failed, it fails again where it is seen
        else Application.Wake();
        painter.Draw(shown.size == size ? shown.ground : ground with { isPlain = true }, new(0, 0, size.x, size.y), Color.white);
    }

    private void Order(Pictures pictures, VillageGround ground, Vector2 size)
    {
        wanted = (ground, size);
        painting = !Frame.IsLive || pictures.Has(ground, size) ? Task.CompletedTask
            : LandPainter.OrderAtOnce(() => pictures.Prepare(ground, size, zoom: 1));
    }
}
