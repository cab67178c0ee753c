using KX;
using KX.Content;
using Stage.Drawing;
using VL2.Views;
using static VL2.Views.Ground.GroundStyle;

namespace VL2.Learning;

/// <summary>
/// The background for a tier of the player's own tree. Together, all backgrounds form one landscape from the valley up to the stars.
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
        new(new(valley, wood, Color.Lerp(wood, rock, 0.6f), TierShape.Hills, Marks.Grass),
            ("nature/tree", 0.05f, 0.93f, 0.8f), ("building/valefolk/house-1", 0.95f, 0.9f, 0.62f), ("nature/flowers", 0.5f, 0.96f, 0.9f),
            ("nature/bush", 0.34f, 0.72f, 0.7f), ("nature/windmill", 0.06f, 0.62f, 0.55f), ("nature/tree", 0.66f, 0.62f, 0.7f),
            ("nature/tree", 0.96f, 0.57f, 0.75f),
            ("nature/pine", 0.33f, 0.36f, 0.6f), ("nature/pine", 0.04f, 0.3f, 0.6f), ("nature/pine", 0.09f, 0.33f, 0.66f),
            ("nature/pine", 0.97f, 0.27f, 0.62f), ("nature/pine", 0.67f, 0.2f, 0.55f)),
        new(new(Color.Lerp(wood, rock, 0.6f), snow, sky, TierShape.Peaks, Marks.Drifts),
            ("nature/pine", 0.05f, 0.95f, 0.7f), ("nature/pine", 0.96f, 0.92f, 0.75f), ("nature/rock", 0.5f, 0.97f, 0.7f),
            ("nature/snow-pine", 0.34f, 0.7f, 0.62f),
            ("nature/standing-stone", 0.66f, 0.66f, 0.55f), ("nature/snow-pine", 0.04f, 0.6f, 0.6f), ("nature/snow-rock", 0.97f, 0.6f, 0.8f),
            ("nature/snow-pine", 0.95f, 0.36f, 0.5f),
            ("nature/snow-rock", 0.33f, 0.4f, 0.6f), ("nature/snow-pine", 0.05f, 0.3f, 0.45f), ("nature/snow-pine", 0.68f, 0.33f, 0.45f)),
        new(new(sky, dusk, night, TierShape.Clouds, Marks.Ripples),
            ("effect/cloud", 0.1f, 0.99f, 0.95f), ("effect/cloud", 0.9f, 0.97f, 1.05f), ("effect/cloud", 0.5f, 1.02f, 0.8f),
            ("effect/cloud", 0.34f, 0.76f, 0.5f), ("effect/cloud", 0.97f, 0.68f, 0.6f),
            ("effect/cloud", 0.03f, 0.58f, 0.5f), ("effect/star", 0.34f, 0.4f, 0.9f), ("effect/star", 0.67f, 0.5f, 0.7f),
            ("effect/star", 0.05f, 0.3f, 1), ("effect/star", 0.95f, 0.33f, 0.8f),
            ("effect/star", 0.68f, 0.2f, 1.1f), ("effect/star", 0.3f, 0.14f, 0.7f), ("effect/star", 0.9f, 0.08f, 0.9f),
            ("effect/star", 0.13f, 0.07f, 0.6f)),
        new(new(night, moonlight, shade, TierShape.Hills, Marks.Ripples),
            ("nature/rock", 0.06f, 0.97f, 0.7f), ("nature/cairn", 0.94f, 0.97f, 0.7f), ("effect/star", 0.5f, 0.79f, 0.8f),
            ("nature/rock", 0.25f, 0.6f, 0.5f), ("nature/standing-stone", 0.75f, 0.58f, 0.45f), ("nature/rock", 0.99f, 0.62f, 0.6f),
            ("emblem/moon", 0.25f, 0.35f, 1.7f), ("effect/star", 0.75f, 0.32f, 0.9f), ("effect/star", 0.36f, 0.08f, 0.7f),
            ("effect/star", 0.7f, 0.08f, 0.6f)),
        new(new(shade, violet, late, TierShape.Peaks, Marks.Drifts),
            ("nature/crystals", 0.07f, 0.98f, 0.7f), ("nature/glowcap", 0.93f, 0.98f, 0.7f), ("nature/crystals", 0.5f, 0.78f, 0.45f),
            ("nature/glowcap", 0.25f, 0.6f, 0.5f), ("nature/crystals", 0.75f, 0.58f, 0.45f), ("nature/glowcap", 0.99f, 0.6f, 0.5f),
            ("effect/star", 0.25f, 0.33f, 0.7f), ("effect/star", 0.75f, 0.32f, 0.9f), ("effect/star", 0.7f, 0.08f, 0.7f)),
        new(new(late, lamplight, late, TierShape.Hills, Marks.Grass),
            ("nature/market-stall", 0.07f, 0.99f, 0.75f), ("nature/stall", 0.93f, 0.99f, 0.75f), ("nature/lantern", 0.5f, 0.79f, 0.5f),
            ("nature/lantern", 0.25f, 0.6f, 0.55f), ("nature/market-stall", 0.75f, 0.59f, 0.5f), ("nature/lantern", 0.99f, 0.6f, 0.55f),
            ("nature/stall", 0.25f, 0.37f, 0.45f), ("nature/lantern", 0.75f, 0.35f, 0.5f), ("effect/star", 0.7f, 0.08f, 0.7f)),
        new(new(late, frost, space, TierShape.Peaks, Marks.Drifts),
            ("nature/ice-spire", 0.06f, 0.98f, 0.6f), ("nature/snow-rock", 0.94f, 0.98f, 0.7f), ("effect/streak", 0.5f, 0.76f, 1),
            ("effect/streak", 0.25f, 0.56f, 1.2f), ("effect/streak", 0.75f, 0.53f, 1), ("effect/star", 0.31f, 0.57f, 0.9f),
            ("effect/streak", 0.25f, 0.33f, 1), ("effect/streak", 0.72f, 0.31f, 1.4f), ("effect/star", 0.8f, 0.33f, 1.5f)),
        new(new(space, gold, late, TierShape.Clouds, Marks.Ripples),
            ("effect/star", 0.07f, 0.95f, 1.6f), ("effect/star", 0.93f, 0.97f, 1.3f), ("effect/star", 0.5f, 0.78f, 1),
            ("effect/star", 0.25f, 0.58f, 1.2f), ("effect/glow", 0.75f, 0.64f, 1.1f), ("effect/star", 0.75f, 0.59f, 2.4f),
            ("effect/star", 0.25f, 0.35f, 1), ("effect/star", 0.75f, 0.33f, 1.2f), ("effect/star", 0.7f, 0.08f, 0.8f)),
    ];

    /// <summary>The greatest number of objects in the landscape of one tier.</summary>
    public static int MaxThings { get; } = all.Max(land => land.things.Length);

    private readonly TierGround ground;
    private readonly AsyncGround asyncGround = new();
    private readonly (PictureId picture, float x, float y, float scale)[] things;

    private TierLand(TierGround ground, params (PictureId picture, float x, float y, float scale)[] things)
        => (this.ground, this.things) = (ground, things);

    /// <param name="tier">The number of the tier, counted from 1. Tiers without a background of their own get the last background.</param>
    public static TierLand Find(int tier) => all[int.Clamp(tier, 1, all.Length) - 1];

    /// <param name="owner">The colour of roofs and flags.</param>
    /// <param name="count">How many objects of the landscape are drawn.</param>
    public void Draw(Painter painter, Vector2 size, Color owner, int count)
    {
        asyncGround.Draw(painter, ground, size);
        foreach (var (id, x, y, scale) in things.Take(count))
        {
            var picture = painter.pictures.Get(id);
            var space = picture.size * (scale * size.y / UsualHeight);
            painter.Draw(picture, new(size.x * x - space.x / 2, size.y * y - space.y, space.x, space.y), Color.white, owner);
        }
    }
}
