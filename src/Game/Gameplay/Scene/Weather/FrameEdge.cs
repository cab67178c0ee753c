using KX;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>The edge of the land on which somebody can act now, in slow waves. It is nearly a square, so that it keeps to its corners.</summary>
/// <param name="waveHeight">How far the edge rolls to and fro.</param>
internal sealed class FrameEdge(ShownFrame frame, float waveHeight)
{
    public const int Steps = 160;

    /// <summary>How many waves roll around the land, and how fast.</summary>
    private const float Waves = 14, Speed = 1.1f;

    /// <summary>The width of land for which the waves are made. Around less land there are as many, so they have to be lower.</summary>
    private const float WidthForWaves = 1600;

    /// <summary>A circle would have 2. With more the edge comes nearer to the corners.</summary>
    private const float Squareness = 9;

    /// <summary>How many seconds ahead one sees where the edge will be.</summary>
    private const float Ahead = 15;

    private static readonly Vector2[] square = [.. Enumerable.Range(0, Steps + 1).Select(i => FindOnSquare((float)i % Steps / Steps))];

    private float time;

    /// <summary>The edge as a closed line.</summary>
    public Vector2[] places { get; } = new Vector2[Steps + 1];

    public void Update(float elapsed) => time += elapsed;

    /// <summary>Finds the edge around a piece of land.</summary>
    /// <param name="lag">The part of a wave by which the line comes later.</param>
    /// <param name="outside">How much farther out the line lies.</param>
    public Vector2[] Surround(Rect land, float lag = 0, float outside = 0)
    {
        var height = waveHeight * MathF.Min(1, land.width / WidthForWaves);
        for (var i = 0; i <= Steps; i++)
        {
            var part = (float)i % Steps / Steps;
            var wave = (part * Waves + lag) * MathF.Tau;
            var roll = MathF.Sin(wave + time * Speed) + 0.5f * MathF.Sin(part * 23 * MathF.Tau - time * Speed * 1.4f);
            places[i] = land.center + square[i] * Vector2.Max(Vector2.one, land.size / 2 + Vector2.one * (roll * height + outside));
        }
        return places;
    }

    /// <summary>The land as it is now.</summary>
    public Rect FindNow() => FromMiddle(frame.FindLit());

    /// <summary>The land that will be left soon.</summary>
    public Rect FindSoon() => FromMiddle(frame.FindLit((long)(Ahead / Modules.Network.Module.ONE_TICK_TIME)));

    /// <summary>Goes once around a square with round corners, whose sides are 1 away from its middle.</summary>
    private static Vector2 FindOnSquare(float part)
    {
        var (side, along) = ((int)(part * 4), part * 8 % 2 - 1);
        var place = side switch { 0 => new Vector2(along, -1), 1 => new(1, along), 2 => new(-along, 1), _ => new(-1, -along) };
        return place / MathF.Pow(MathF.Pow(MathF.Abs(place.x), Squareness) + MathF.Pow(MathF.Abs(place.y), Squareness), 1 / Squareness);
    }

    /// <summary>Finds the corner of a frame, which is kept by its middle.</summary>
    private static Rect FromMiddle(Rect frame) => new(frame.x - frame.width / 2, frame.y - frame.height / 2, frame.width, frame.height);
}
