using KX;
using KX.Content;
using static VL2.Views.VillagePlan;
using PatchKind = VL2.Views.Ground.MapScenery.PatchKind;

namespace VL2.Matches;

/// <summary>
/// The landscape below the balloon on the waiting screen. It consists of rows, one behind the other, which repeat endlessly. In all positions, x is
/// relative to the length of a row, and y to the height of the window.
/// </summary>
internal static class FlightLandscape
{
    /// <summary>
    /// The length after which the landscape repeats, as a multiple of the window's height. It is longer than most windows are wide, so that no
    /// village is visible twice.
    /// </summary>
    public const float Length = 3;

    /// <summary>
    /// How much lower the landscape lies than in the home village, as a share of the window's height. This leaves more of the sky visible.
    /// </summary>
    public const float Descent = 0.2f;

    /// <summary>The y position of the lower edge of the hills behind all rows.</summary>
    public const float Distance = 0.35f;

    /// <summary>The rows, the farthest first. Each starts with a pine, which makes the seam between two repetitions less visible.</summary>
    public static readonly Row[] rows =
    [
        new(pace: 0.018f, top: 0.235f, bottom: 0.47f, roofs: Color.Parse("#c9803c"),
            road: [
                new(0.03f, 0.365f), new(0.13f, 0.38f), new(0.23f, 0.37f), new(0.35f, 0.395f), new(0.47f, 0.375f), new(0.6f, 0.36f),
                new(0.72f, 0.38f), new(0.83f, 0.372f), new(0.93f, 0.39f),
            ],
            new(seed: 11, zoom: 0.36f, haze: 0.34f,
                ridge: [new(0.04f, 0.305f), new(0.2f, 0.32f), new(0.36f, 0.29f), new(0.52f, 0.315f), new(0.68f, 0.295f), new(0.86f, 0.322f)],
                ways: [[new(0.6f, 0.36f), new(0.61f, 0.34f), new(0.635f, 0.318f)], [new(0.23f, 0.37f), new(0.25f, 0.4f), new(0.24f, 0.48f)]],
                patches: [
                    (PatchKind.Wheat, [new(0.27f, 0.345f), new(0.33f, 0.335f), new(0.345f, 0.36f), new(0.28f, 0.368f)]),
                    (PatchKind.Cabbage, [new(0.285f, 0.385f), new(0.325f, 0.392f), new(0.32f, 0.412f), new(0.275f, 0.406f)]),
                    (PatchKind.Wheat, [new(0.73f, 0.34f), new(0.78f, 0.345f), new(0.775f, 0.365f), new(0.72f, 0.362f)]),
                ],
                things: [
                    new("nature/pine", 0, 0.33f),
                    new("building/house-1", 0.155f, 0.375f), new("building/tower-2", 0.178f, 0.365f), new("building/house-2", 0.198f, 0.385f),
                    new("building/house-1", 0.222f, 0.362f), new("building/house-3", 0.25f, 0.378f), new("nature/tree", 0.168f, 0.398f),
                    new("nature/windmill", 0.637f, 0.325f), new("nature/fence", 0.665f, 0.345f), new("building/house-1", 0.587f, 0.372f),
                    new("building/house-2", 0.83f, 0.365f), new("nature/tree", 0.846f, 0.36f), new("nature/haystack", 0.808f, 0.375f),
                    new("nature/tree", 0.49f, 0.352f), new("nature/tree", 0.545f, 0.395f), new("nature/pine", 0.71f, 0.4f),
                    .. Grow("nature/pine", "nature/tree", new(0.41f, 0.345f), new(0.05f, 0.016f), 15),
                    .. Grow("nature/tree", "nature/pine", new(0.955f, 0.35f), new(0.045f, 0.012f), 11),
                    .. Grow("nature/tree", "nature/pine", new(0.07f, 0.405f), new(0.035f, 0.01f), 6),
                    .. Grow("nature/pine", "nature/pine", new(0.78f, 0.41f), new(0.03f, 0.008f), 5),
                ])),
        new(pace: 0.042f, top: 0.32f, bottom: 0.64f, roofs: Color.Parse("#4f7fb5"),
            road: [
                new(0.05f, 0.5f), new(0.16f, 0.515f), new(0.27f, 0.5f), new(0.38f, 0.52f), new(0.5f, 0.53f), new(0.61f, 0.505f),
                new(0.73f, 0.49f), new(0.84f, 0.51f), new(0.94f, 0.49f),
            ],
            new(seed: 12, zoom: 0.52f, haze: 0.18f,
                ridge: [new(0.08f, 0.43f), new(0.25f, 0.41f), new(0.42f, 0.445f), new(0.6f, 0.425f), new(0.77f, 0.4f), new(0.93f, 0.44f)],
                ways: [
                    [new(0.38f, 0.52f), new(0.365f, 0.48f), new(0.33f, 0.45f), new(0.31f, 0.4f)],
                    [new(0.73f, 0.49f), new(0.74f, 0.54f), new(0.71f, 0.6f), new(0.72f, 0.7f)],
                ],
                patches: [
                    (PatchKind.Wheat, [new(0.5f, 0.465f), new(0.57f, 0.455f), new(0.58f, 0.485f), new(0.5f, 0.5f)]),
                    (PatchKind.Flowers, [new(0.14f, 0.545f), new(0.21f, 0.54f), new(0.22f, 0.575f), new(0.15f, 0.58f)]),
                    (PatchKind.Cabbage, [new(0.79f, 0.53f), new(0.835f, 0.535f), new(0.83f, 0.562f), new(0.78f, 0.556f)]),
                ],
                things: [
                    new("nature/pine", 0, 0.458f),
                    new("building/house-2", 0.315f, 0.495f), new("building/house-1", 0.35f, 0.478f), new("building/house-3", 0.392f, 0.49f),
                    new("nature/well", 0.365f, 0.517f), new("building/house-1", 0.425f, 0.512f), new("building/house-2", 0.335f, 0.552f),
                    new("nature/tree", 0.293f, 0.482f), new("nature/tree", 0.412f, 0.47f), new("nature/fence", 0.45f, 0.487f),
                    new("nature/beehives", 0.455f, 0.555f), new("nature/tree", 0.382f, 0.565f),
                    new("nature/cow", 0.625f, 0.468f), new("nature/cow", 0.652f, 0.452f), new("nature/cow", 0.643f, 0.545f),
                    new("nature/fence", 0.6f, 0.462f), new("nature/tree", 0.685f, 0.455f),
                    new("building/house-3", 0.765f, 0.478f), new("building/forge-2", 0.803f, 0.492f), new("nature/haystack", 0.742f, 0.455f),
                    new("nature/haystack", 0.723f, 0.462f), new("nature/tree", 0.835f, 0.478f), new("nature/fence", 0.85f, 0.548f),
                    new("nature/windmill", 0.545f, 0.443f), new("nature/rock", 0.565f, 0.57f),
                    new("nature/tree", 0.515f, 0.575f), new("nature/haystack", 0.593f, 0.492f),
                    .. Grow("nature/pine", "nature/tree", new(0.1f, 0.465f), new(0.055f, 0.022f), 12),
                    .. Grow("nature/tree", "nature/pine", new(0.95f, 0.55f), new(0.04f, 0.02f), 7),
                    .. Grow("nature/pine", "nature/pine", new(0.9f, 0.46f), new(0.022f, 0.01f), 4),
                    .. Grow("nature/tree", "nature/pine", new(0.245f, 0.58f), new(0.02f, 0.01f), 3),
                ])),
        new(pace: 0.1f, top: 0.445f, bottom: 0.81f, roofs: Color.Parse("#d8503a"),
            road: [
                new(0.02f, 0.71f), new(0.13f, 0.69f), new(0.25f, 0.7f), new(0.37f, 0.73f), new(0.5f, 0.72f), new(0.62f, 0.685f),
                new(0.74f, 0.69f), new(0.87f, 0.725f),
            ],
            new(seed: 13, zoom: 0.8f, haze: 0,
                ridge: [new(0.05f, 0.605f), new(0.2f, 0.575f), new(0.38f, 0.61f), new(0.55f, 0.59f), new(0.7f, 0.565f), new(0.88f, 0.6f)],
                ways: [[new(0.62f, 0.685f), new(0.6f, 0.64f), new(0.625f, 0.59f), new(0.62f, 0.54f)]],
                patches: [
                    (PatchKind.Flowers, [new(0.27f, 0.63f), new(0.36f, 0.635f), new(0.35f, 0.68f), new(0.27f, 0.67f)]),
                    (PatchKind.Cabbage, [new(0.75f, 0.625f), new(0.83f, 0.63f), new(0.82f, 0.67f), new(0.74f, 0.665f)]),
                ],
                things: [
                    new("nature/pine", 0, 0.635f),
                    new("building/house-3", 0.145f, 0.665f), new("building/house-1", 0.2f, 0.68f), new("nature/tree", 0.105f, 0.65f),
                    new("nature/fence", 0.235f, 0.64f), new("nature/haystack", 0.175f, 0.745f),
                    new("nature/cow", 0.42f, 0.655f), new("nature/tree", 0.47f, 0.645f), new("nature/pine", 0.49f, 0.635f),
                    new("nature/bush", 0.452f, 0.665f), new("nature/flowers", 0.4f, 0.77f),
                    new("building/house-2", 0.665f, 0.66f), new("building/house-1", 0.71f, 0.645f), new("nature/well", 0.69f, 0.725f),
                    new("nature/tree", 0.578f, 0.632f), new("nature/tree", 0.74f, 0.77f), new("nature/rock", 0.53f, 0.77f),
                    new("nature/bush", 0.3f, 0.775f), new("nature/pine", 0.905f, 0.645f), new("nature/pine", 0.93f, 0.66f),
                    new("nature/tree", 0.955f, 0.64f), new("nature/bush", 0.98f, 0.665f), new("nature/haystack", 0.86f, 0.655f),
                ])),
    ];

    /// <summary>Creates an oval forest with evenly spread trees. One tree in four is of the second type.</summary>
    private static IEnumerable<Thing> Grow(PictureId tree, PictureId other, Vector2 middle, Vector2 reach, int count)
    {
        const float GoldenAngle = 2.4f; // this angle between one tree and the next spreads them evenly
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            var position = middle + reach * new Vector2(cos, sin) * MathF.Sqrt((i + 0.5f) / count);
            yield return new(i % 4 == 3 ? other : tree, position.x, position.y);
        }
    }

    /// <param name="pace">The row's speed, as a multiple of the window's height per second.</param>
    /// <param name="top">The upper edge of the row, including everything on it.</param>
    /// <param name="bottom">The lower edge of the row's visible part.</param>
    /// <param name="road">The road along the whole row.</param>
    public sealed record Row(float pace, float top, float bottom, Color roofs, Vector2[] road, LandFold land);
}
