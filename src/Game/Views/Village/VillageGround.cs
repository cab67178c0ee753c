using KX;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Views;

/// <summary>The land around a village, with the sky above it.</summary>
/// <param name="level">The level of the player. It determines which houses have been built.</param>
/// <param name="clearing">The part of the width without things, as in <see cref="PlayerVillage.clearing"/>.</param>
/// <param name="isPlain"><inheritdoc cref="HillPainter" path="/param[@name='isPlain']"/></param>
internal sealed record VillageGround(SeasonLand land, int level, (float from, float to) clearing, bool isPlain = false) : IGround
{
    public float margin => 0;

    public IGround plain => this with { isPlain = true };

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        VillageBackdrop.Paint(canvas, size, land);
        var painter = new HillPainter(land, isPlain, thing => thing.IsPresent(level, clearing));
        foreach (var fold in VillagePlan.folds) painter.Paint(canvas, size, fold);
    }
}

/// <summary>Land that is slow to paint.</summary>
internal interface IGround : IDrawing
{
    /// <summary>The same land in plain colours, which is fast to paint.</summary>
    IGround plain { get; }
}
