using KX;
using KX.Content;
using SkiaSharp;
using Stage.Drawing;
using VL2.Views;

namespace VL2.Matches;

/// <summary>The painting of one row of the landscape below the balloon. Its right end fits its left end, so that it can repeat.</summary>
internal sealed record LandscapeRowDrawing(Pictures pictures, SeasonLand land, FlightLandscape.Row row) : IDrawing
{
    /// <summary>The additional length of ground that is painted to blend the end into the beginning, as a share of the row's length.</summary>
    private const float Overlap = 0.08f;

    /// <summary>The haze on buildings and trees, relative to the haze on the ground.</summary>
    private const float Haziness = 0.75f;

    /// <summary>The size of things relative to those in the home village. From the air everything looks smaller.</summary>
    private const float Size = 0.86f;

    private static readonly int[] rounds = [-1, 0, 1];

    /// <summary>The picture of a windmill. The sails are drawn separately, because they turn.</summary>
    public static readonly PictureId mill = "nature/windmill";

    public float margin => 0;

    /// <summary>The size of one unit of a thing's picture, as a multiple of the window's height.</summary>
    public static float FindScale(VillagePlan.Thing thing) => Size * VillagePlan.FindScale(thing.y) / PlayerVillage.ReferenceHeight;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var height = size.y / (row.bottom - row.top);
        var round = new Vector2(height * FlightLandscape.Length, height);
        canvas.Translate(0, -row.top * height);
        PaintGround(canvas, size.y, round);
        PaintThings(canvas, size.x, round);
    }

    /// <summary>Paints the ground longer than needed, and blends its end into its beginning.</summary>
    private void PaintGround(SKCanvas canvas, float height, Vector2 round)
    {
        var scale = canvas.TotalMatrix.ScaleX;
        var whole = round with { x = round.x * (1 + Overlap) };
        using var surface = SKSurface.Create(new SKImageInfo((int)(whole.x * scale), (int)MathF.Ceiling(height * scale)));
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(0, -row.top * round.y);
        new HillPainter(land, isPlain: false, _ => true).Paint(surface.Canvas, whole, Unroll());
        Fade(surface.Canvas, new(0, 0, whole.x - round.x, round.y), SKColors.Transparent, SKColors.White);
        Fade(surface.Canvas, new(round.x, 0, whole.x, round.y), SKColors.White, SKColors.Transparent);
        using var ground = surface.Snapshot();
        using var together = new SKPaint { BlendMode = SKBlendMode.Plus };
        foreach (var x in (ReadOnlySpan<float>)[0, -round.x])
        {
            var bounds = SKRect.Create(x, row.top * round.y, ground.Width / scale, ground.Height / scale);
            canvas.DrawImage(ground, bounds, SKSamplingOptions.Default, together);
        }
    }

    private static void Fade(SKCanvas canvas, SKRect part, SKColor left, SKColor right)
    {
        var (from, to) = (new SKPoint(part.Left + FlightLandscapeRow.Seam, 0), new SKPoint(part.Right, 0));
        using var shader = SKShader.CreateLinearGradient(from, to, [left, right], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(part, paint);
    }

    /// <summary>Returns the row with a copy on each side. Positions are shares of the painted length.</summary>
    private VillagePlan.LandFold Unroll()
    {
        var fold = row.land;
        return fold with
        {
            ridge = [.. rounds.SelectMany(round => Move(fold.ridge, round))],
            ways = [[.. rounds.SelectMany(round => Move(row.road, round))], .. rounds.SelectMany(round => fold.ways.Select(way => Move(way, round)))],
            patches = [.. rounds.SelectMany(round => fold.patches.Select(patch => (patch.kind, Move(patch.edge, round))))],
            things = [.. rounds.SelectMany(round => fold.things.Select(thing => thing with { x = (thing.x + round) / (1 + Overlap) }))],
        };

        static Vector2[] Move(Vector2[] positions, int round)
            => Array.ConvertAll(positions, position => position with { x = (position.x + round) / (1 + Overlap) });
    }

    private void PaintThings(SKCanvas canvas, float width, Vector2 round)
    {
        canvas.SaveLayer();
        foreach (var thing in row.land.things.OrderBy(thing => thing.y))
        {
            var (id, cover, light) = land.GetSeasonPicture(thing, SeasonLand.UsualBuilders);
            var picture = pictures.Get(id, new(isStill: thing.picture == mill, cover: cover));
            var size = picture.size * (FindScale(thing) * round.y);
            foreach (var times in rounds)
            {
                var bounds = new Rect(round.x * (thing.x + times) - size.x / 2, round.y * thing.y - size.y * LandscapeSprite.Foot, size.x, size.y);
                if (bounds.xMax > 0 && bounds.xMin < width) picture.Paint(canvas, bounds, light, row.roofs);
            }
        }
        canvas.DrawColor(VillageBackdrop.Brighten(land.sky, 0.35f).ToSkia(row.land.haze * Haziness), SKBlendMode.SrcATop);
        canvas.Restore();
    }
}
