using KX;
using KX.Content;
using SkiaSharp;
using Stage.Drawing;

namespace VL2.Learning;

/// <summary>
/// The ground on which a part of the player's own tree is painted. Together all grounds are one land, from the valley up to the oldest star.
/// </summary>
internal sealed class TierLand
{
    private const float UsualHeight = 580;

    private static readonly Color valley = Color.Parse("#8cba58"), wood = Color.Parse("#5f9a68"), rock = Color.Parse("#8fa3ad"),
        snow = Color.Parse("#e3eef5"),
        sky = Color.Parse("#a9d4ec"), dusk = Color.Parse("#5a74b8"), night = Color.Parse("#33407e"),
        moonlight = Color.Parse("#8f93b8"), shade = Color.Parse("#2a2f63"), violet = Color.Parse("#56497f"), late = Color.Parse("#2b2452"),
        lamplight = Color.Parse("#8a5a68"), frost = Color.Parse("#4384a0"), space = Color.Parse("#1f2549"), gold = Color.Parse("#b9813f");

    private static readonly TierLand[] all =
    [
        new(new(valley, wood, Color.Lerp(wood, rock, 0.6f), peaks: 0),
            ("nature/tree", 0.05f, 0.93f, 0.8f), ("building/valefolk/house-1", 0.95f, 0.9f, 0.62f), ("nature/flowers", 0.5f, 0.96f, 0.9f),
            ("nature/bush", 0.34f, 0.72f, 0.7f), ("nature/windmill", 0.06f, 0.62f, 0.55f), ("nature/tree", 0.66f, 0.62f, 0.7f),
            ("nature/tree", 0.96f, 0.57f, 0.75f),
            ("nature/pine", 0.33f, 0.36f, 0.6f), ("nature/pine", 0.04f, 0.3f, 0.6f), ("nature/pine", 0.09f, 0.33f, 0.66f),
            ("nature/pine", 0.97f, 0.27f, 0.62f), ("nature/pine", 0.67f, 0.2f, 0.55f)),
        new(new(Color.Lerp(wood, rock, 0.6f), snow, sky, peaks: 1),
            ("nature/pine", 0.05f, 0.95f, 0.7f), ("nature/pine", 0.96f, 0.92f, 0.75f), ("nature/rock", 0.5f, 0.97f, 0.7f),
            ("nature/snow-pine", 0.34f, 0.7f, 0.62f),
            ("nature/standing-stone", 0.66f, 0.66f, 0.55f), ("nature/snow-pine", 0.04f, 0.6f, 0.6f), ("nature/snow-rock", 0.97f, 0.6f, 0.8f),
            ("nature/snow-pine", 0.95f, 0.36f, 0.5f),
            ("nature/snow-rock", 0.33f, 0.4f, 0.6f), ("nature/snow-pine", 0.05f, 0.3f, 0.45f), ("nature/snow-pine", 0.68f, 0.33f, 0.45f)),
        new(new(sky, dusk, night, peaks: 0),
            ("effect/cloud", 0.1f, 0.99f, 0.95f), ("effect/cloud", 0.9f, 0.97f, 1.05f), ("effect/cloud", 0.5f, 1.02f, 0.8f),
            ("effect/cloud", 0.34f, 0.76f, 0.5f), ("effect/cloud", 0.97f, 0.68f, 0.6f),
            ("effect/cloud", 0.03f, 0.58f, 0.5f), ("effect/star", 0.34f, 0.4f, 0.9f), ("effect/star", 0.67f, 0.5f, 0.7f),
            ("effect/star", 0.05f, 0.3f, 1), ("effect/star", 0.95f, 0.33f, 0.8f),
            ("effect/star", 0.68f, 0.2f, 1.1f), ("effect/star", 0.3f, 0.14f, 0.7f), ("effect/star", 0.9f, 0.08f, 0.9f),
            ("effect/star", 0.13f, 0.07f, 0.6f)),
        new(new(night, moonlight, shade, peaks: 0),
            ("nature/rock", 0.06f, 0.97f, 0.7f), ("nature/cairn", 0.94f, 0.97f, 0.7f), ("effect/star", 0.5f, 0.79f, 0.8f),
            ("nature/rock", 0.25f, 0.6f, 0.5f), ("nature/standing-stone", 0.75f, 0.58f, 0.45f), ("nature/rock", 0.99f, 0.62f, 0.6f),
            ("emblem/moon", 0.25f, 0.35f, 1.7f), ("effect/star", 0.75f, 0.32f, 0.9f), ("effect/star", 0.36f, 0.08f, 0.7f),
            ("effect/star", 0.7f, 0.08f, 0.6f)),
        new(new(shade, violet, late, peaks: 1),
            ("nature/crystals", 0.07f, 0.98f, 0.7f), ("nature/glowcap", 0.93f, 0.98f, 0.7f), ("nature/crystals", 0.5f, 0.78f, 0.45f),
            ("nature/glowcap", 0.25f, 0.6f, 0.5f), ("nature/crystals", 0.75f, 0.58f, 0.45f), ("nature/glowcap", 0.99f, 0.6f, 0.5f),
            ("effect/star", 0.25f, 0.33f, 0.7f), ("effect/star", 0.75f, 0.32f, 0.9f), ("effect/star", 0.7f, 0.08f, 0.7f)),
        new(new(late, lamplight, late, peaks: 0),
            ("nature/market-stall", 0.07f, 0.99f, 0.75f), ("nature/stall", 0.93f, 0.99f, 0.75f), ("nature/lantern", 0.5f, 0.79f, 0.5f),
            ("nature/lantern", 0.25f, 0.6f, 0.55f), ("nature/market-stall", 0.75f, 0.59f, 0.5f), ("nature/lantern", 0.99f, 0.6f, 0.55f),
            ("nature/stall", 0.25f, 0.37f, 0.45f), ("nature/lantern", 0.75f, 0.35f, 0.5f), ("effect/star", 0.7f, 0.08f, 0.7f)),
        new(new(late, frost, space, peaks: 1),
            ("nature/ice-spire", 0.06f, 0.98f, 0.6f), ("nature/snow-rock", 0.94f, 0.98f, 0.7f), ("effect/streak", 0.5f, 0.76f, 1),
            ("effect/streak", 0.25f, 0.56f, 1.2f), ("effect/streak", 0.75f, 0.53f, 1), ("effect/star", 0.31f, 0.57f, 0.9f),
            ("effect/streak", 0.25f, 0.33f, 1), ("effect/streak", 0.72f, 0.31f, 1.4f), ("effect/star", 0.8f, 0.33f, 1.5f)),
        new(new(space, gold, late, peaks: 0),
            ("effect/star", 0.07f, 0.95f, 1.6f), ("effect/star", 0.93f, 0.97f, 1.3f), ("effect/star", 0.5f, 0.78f, 1),
            ("effect/star", 0.25f, 0.58f, 1.2f), ("effect/glow", 0.75f, 0.64f, 1.1f), ("effect/star", 0.75f, 0.59f, 2.4f),
            ("effect/star", 0.25f, 0.35f, 1), ("effect/star", 0.75f, 0.33f, 1.2f), ("effect/star", 0.7f, 0.08f, 0.8f)),
    ];

    /// <summary>The greatest number of things in one part.</summary>
    public static int MostThings { get; } = all.Max(land => land.things.Length);

    private readonly TierGround ground;
    private readonly (PictureId picture, float x, float y, float scale)[] things;

    private TierLand(TierGround ground, params (PictureId picture, float x, float y, float scale)[] things)
        => (this.ground, this.things) = (ground, things);

    /// <param name="tier">The number of the part, from 1. Above the last there is more of the sky.</param>
    public static TierLand Find(int tier) => all[int.Clamp(tier, 1, all.Length) - 1];

    /// <param name="owner">The colour of roofs and flags.</param>
    /// <param name="count">How many of the things stand there.</param>
    public void Draw(Painter painter, Vector2 size, Color owner, int count)
    {
        painter.Draw(ground, new(0, 0, size.x, size.y), Color.white);
        foreach (var (id, x, y, scale) in things.Take(count))
        {
            var picture = painter.pictures.Get(id);
            var room = picture.size * (scale * size.y / UsualHeight);
            painter.Draw(picture, new(size.x * x - room.x / 2, size.y * y - room.y, room.x, room.y), Color.white, owner);
        }
    }
}

/// <summary>
/// The land of one part of the tree: slopes that rise one behind the other. The highest ends where the land of the next part begins.
/// </summary>
/// <param name="near">The colour of the nearest slope.</param>
/// <param name="far">The colour of the farthest slope.</param>
/// <param name="behind">The colour of what is seen above the slopes.</param>
/// <param name="peaks">How steep the slopes are: 0 for soft hills, 1 for mountains.</param>
internal sealed record TierGround(Color near, Color far, Color behind, float peaks) : IDrawing
{
    private const int Slopes = 6, Step = 12;

    /// <summary>The distance from one slope to the next, and how far the highest peaks rise, as parts of the land's height.</summary>
    private const float Distance = 0.147f, Highest = 0.05f;

    public float margin => 0;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        canvas.Clear(behind.ToSkia());
        for (var slope = 0; slope < Slopes; slope++) DrawSlope(canvas, size, slope);
    }

    private void DrawSlope(SKCanvas canvas, Vector2 size, int slope)
    {
        var color = Color.Lerp(far, near, slope / (Slopes - 1f));
        var top = size.y * (0.1f + Distance * slope);
        var foot = slope == Slopes - 1 ? size.y : top + size.y * (Distance + 2 * Highest); // the next one hides all below
        using var path = new SKPathBuilder();
        path.MoveTo(0, foot);
        for (var x = 0; x <= size.x + Step; x += Step) path.LineTo(x, top + FindRise(x / size.x, slope) * size.y);
        path.LineTo(size.x + Step, foot);
        path.Close();
        using var shape = path.Detach();
        using var shader = SKShader.CreateLinearGradient(new(0, top - 0.06f * size.y), new(0, top + 0.2f * size.y),
            [Color.Lerp(color, Color.white, 0.16f).ToSkia(), color.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>The height of a slope at a place. Hills swing, and mountains have corners.</summary>
    private float FindRise(float x, int slope)
    {
        var turn = x * (1.1f + 0.23f * slope) + slope * 0.37f;
        var swing = MathF.Sin(turn * MathF.Tau);
        var corner = 1 - 4 * MathF.Abs(turn * 1.7f - MathF.Floor(turn * 1.7f) - 0.5f);
        return float.Lerp(0.032f * swing, Highest * corner, peaks);
    }
}
