using KX;
using SkiaSharp;

namespace VL2.Views;

/// <summary>Uninhabited land without roads, fields and yards: calm enough for the background of a page or a picture.</summary>
/// <param name="isPlain"><inheritdoc cref="HillPainter" path="/param[@name='isPlain']"/></param>
internal sealed record WildGround(SeasonLand land, bool isPlain = false) : IGround
{
    /// <summary>The height below which the texture of the ground doesn't shrink any further.</summary>
    private const float MinHeight = 320;

    private static readonly VillagePlan.LandFold[] folds = [.. VillagePlan.folds.Select(fold => fold with { ways = [], patches = [], things = [] })];

    public float margin => 0;

    public IGround plain => this with { isPlain = true };

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var whole = new Vector2(size.x, MathF.Min(size.x, size.y)); // in a high frame there is more sky, not steeper hills
        var moreSky = size.y - whole.y;
        canvas.Save();
        canvas.Translate(0, moreSky);
        VillageBackdrop.Paint(canvas, whole, land, moreSky / whole.y);
        var painter = new HillPainter(land, isPlain, _ => false);
        var nearness = MathF.Max(1, MinHeight / whole.y);
        foreach (var fold in folds) painter.Paint(canvas, whole, fold with { zoom = fold.zoom * nearness });
        canvas.Restore();
    }
}
