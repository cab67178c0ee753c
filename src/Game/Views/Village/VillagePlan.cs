using KX;
using KX.Content;
using static VL2.Views.Ground.MapScenery;

namespace VL2.Views;

/// <summary>
/// The layout of a village: folds of land behind each other, with roads and things on them. All positions are relative to the width and height of the
/// picture, so that the village fits any window. Most houses stand where the panels of the main menu leave the land visible.
/// </summary>
internal static class VillagePlan
{
    /// <summary>The scale of the mill's picture, relative to other things at the same distance.</summary>
    public const float MillSize = 1.45f;

    public static readonly Vector2 mill = new(0.642f, 0.45f);

    /// <summary>The upper edges of the distant hills. The furthest hills come first.</summary>
    public static readonly Vector2[][] distance =
    [
        [new(-0.05f, 0.24f), new(0.12f, 0.2f), new(0.3f, 0.245f), new(0.5f, 0.22f), new(0.68f, 0.25f), new(0.86f, 0.205f), new(1.05f, 0.235f)],
        [new(-0.05f, 0.255f), new(0.18f, 0.285f), new(0.36f, 0.25f), new(0.56f, 0.28f), new(0.74f, 0.245f), new(0.9f, 0.27f), new(1.05f, 0.25f)],
    ];

    public static readonly LandFold[] folds =
    [
        new(seed: 1, zoom: 0.36f, haze: 0.34f, ridge: [
            new(-0.05f, 0.325f), new(0.14f, 0.29f), new(0.34f, 0.315f), new(0.55f, 0.285f), new(0.78f, 0.305f), new(1.05f, 0.29f),
        ],
        ways: [
            [new(-0.05f, 0.375f), new(0.1f, 0.385f), new(0.22f, 0.365f), new(0.36f, 0.385f), new(0.5f, 0.37f), new(0.62f, 0.4f), new(0.74f, 0.385f),
                new(0.86f, 0.4f), new(1.05f, 0.385f)],
            [new(0.62f, 0.4f), new(0.655f, 0.42f), new(0.66f, 0.47f)],
        ],
        patches: [
            (PatchKind.Wheat, [new(0.4f, 0.33f), new(0.52f, 0.32f), new(0.56f, 0.345f), new(0.47f, 0.36f), new(0.39f, 0.355f)]),
            (PatchKind.Cabbage, [new(0.83f, 0.33f), new(0.92f, 0.325f), new(0.93f, 0.35f), new(0.85f, 0.355f)]),
        ],
        things: [
            new("building/tower-4", 0.165f, 0.385f, 10), new("building/house-4", 0.235f, 0.4f, 9), new("building/tower-2", 0.3f, 0.385f, 7),
            new("nature/pine", 0.03f, 0.35f), new("nature/pine", 0.055f, 0.365f), new("nature/tree", 0.085f, 0.36f),
            new("nature/pine", 0.125f, 0.37f),
            new("nature/tree", 0.34f, 0.4f), new("nature/pine", 0.36f, 0.39f), new("nature/tree", 0.58f, 0.345f), new("nature/pine", 0.6f, 0.34f),
            new("nature/pine", 0.7f, 0.385f), new("building/house-1", 0.745f, 0.405f, 4), new("nature/tree", 0.785f, 0.395f),
            new("building/house-3", 0.82f, 0.41f, 8), new("building/house-1", 0.885f, 0.405f, 6), new("nature/pine", 0.945f, 0.39f),
            new("nature/tree", 0.97f, 0.4f),
        ]),
        new(seed: 2, zoom: 0.52f, haze: 0.14f, ridge: [
            new(-0.05f, 0.45f), new(0.16f, 0.43f), new(0.36f, 0.455f), new(0.52f, 0.44f), new(0.66f, 0.405f), new(0.82f, 0.435f), new(1.05f, 0.42f),
        ],
        ways: [
            [new(0.64f, 0.38f), new(0.665f, 0.44f), new(0.73f, 0.485f), new(0.74f, 0.53f), new(0.68f, 0.565f), new(0.645f, 0.62f)],
            [new(0.73f, 0.485f), new(0.84f, 0.5f), new(0.94f, 0.49f), new(1.05f, 0.5f)],
            [new(0.68f, 0.565f), new(0.56f, 0.55f), new(0.42f, 0.565f), new(0.3f, 0.545f), new(0.18f, 0.56f), new(0.08f, 0.54f), new(-0.05f, 0.555f)],
        ],
        patches: [
            (PatchKind.Flowers, [new(0.36f, 0.48f), new(0.46f, 0.475f), new(0.47f, 0.51f), new(0.37f, 0.52f)]),
            (PatchKind.Flowers, [new(0.8f, 0.54f), new(0.9f, 0.545f), new(0.88f, 0.59f), new(0.78f, 0.58f)]),
        ],
        things: [
            new("building/house-2", 0.155f, 0.54f, 1), new("building/house-3", 0.24f, 0.55f, 3), new("nature/tree", 0.12f, 0.5f),
            new("nature/tree", 0.305f, 0.5f), new("nature/haystack", 0.293f, 0.585f), new("nature/beehives", 0.37f, 0.51f),
            new("nature/tree", 0.42f, 0.49f),
            new("nature/pine", 0.445f, 0.5f), new("building/house-1", 0.5f, 0.54f, 12), new("nature/fence", 0.56f, 0.515f),
            new("nature/cow", 0.603f, 0.5f), new("nature/well", 0.712f, 0.49f), new("building/house-1", 0.785f, 0.49f, 0),
            new("building/house-2", 0.855f, 0.494f, 2), new("building/forge-2", 0.93f, 0.485f, 5), new("nature/haystack", 0.74f, 0.58f),
            new("nature/tree", 0.985f, 0.52f), new("nature/tree", 0.03f, 0.6f), new("nature/pine", 0.065f, 0.59f), new("nature/fence", 0.9f, 0.575f),
            new("nature/fence", 0.97f, 0.575f),
        ]),
        new(seed: 3, zoom: 0.95f, haze: 0, ridge: [
            new(-0.05f, 0.62f), new(0.14f, 0.645f), new(0.34f, 0.61f), new(0.54f, 0.6f), new(0.7f, 0.59f), new(0.86f, 0.62f), new(1.05f, 0.6f),
        ],
        ways: [
            [new(0.66f, 0.56f), new(0.645f, 0.62f), new(0.62f, 0.7f), new(0.55f, 0.8f), new(0.47f, 0.91f), new(0.43f, 1.1f)],
        ],
        patches: [
            (PatchKind.Flowers, [new(0.14f, 0.72f), new(0.27f, 0.7f), new(0.3f, 0.8f), new(0.18f, 0.84f)]),
            (PatchKind.Flowers, [new(0.7f, 0.7f), new(0.8f, 0.68f), new(0.84f, 0.76f), new(0.72f, 0.8f)]),
        ],
        things: [
            new("nature/tree", 0.062f, 0.83f), new("nature/bush", 0.05f, 0.94f), new("nature/flowers", 0.1f, 0.97f), new("nature/tree", 0.97f, 0.8f),
            new("nature/pine", 0.925f, 0.74f), new("nature/bush", 0.93f, 0.85f), new("nature/rock", 0.36f, 0.76f),
        ]),
    ];

    /// <summary>Returns the scale of the things at a height in the picture. Things further down are nearer, and so larger.</summary>
    /// <param name="y">The position as a part of the picture's height, from the top.</param>
    public static float FindScale(float y) => 0.34f + 2f * MathF.Pow(MathF.Max(0, y - 0.3f), 1.25f);

    /// <param name="zoom">The scale of the fold's ground texture, relative to that on a battle's map.</param>
    /// <param name="haze">How much of the sky's colour covers the fold.</param>
    /// <param name="ridge">The line at which the fold ends and the land behind it begins.</param>
    /// <param name="ways">The roads on the fold.</param>
    /// <param name="patches">Fields and flowers, each with its outline.</param>
    public sealed record LandFold(int seed, float zoom, float haze, Vector2[] ridge, Vector2[][] ways, (PatchKind kind, Vector2[] edge)[] patches,
        Thing[] things);

    /// <param name="level">The lowest level of the player at which the thing is present.</param>
    public readonly record struct Thing(PictureId picture, float x, float y, int level = 1)
    {
        public Vector2 place => new(x, y);

        public bool IsPresent(int level, (float from, float to) clearing) => this.level <= level && (x < clearing.from || x > clearing.to);

        public bool isTree => picture.name is "nature/tree" or "nature/pine";

        /// <summary>Whether the season's <see cref="SeasonLand.thing"/> is shown here.</summary>
        public bool isSeasonal => picture.name == "nature/haystack";

        public bool isHouse => picture.name!.StartsWith("building/");
    }
}
