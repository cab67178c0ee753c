using KX;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>
/// Calculates the wavy edge of the area in which a player can act. The edge is nearly a rectangle, so that the corners of the area aren't cut off.
/// </summary>
/// <param name="waveHeight">The amplitude of the waves.</param>
internal sealed class BattleRoyalEdge(BattleRoyalFrame frame, float waveHeight)
{
    public const int Steps = 160;

    /// <summary>The number of waves around the area, and their speed.</summary>
    private const float Waves = 14, Speed = 1.1f;

    /// <summary>
    /// The width of the area at which the waves have their full height. A smaller area has the same number of waves, so they are lower.
    /// </summary>
    private const float WidthForWaves = 1600;

    /// <summary>The exponent of the superellipse: 2 would be a circle, and higher values come closer to a rectangle.</summary>
    private const float Squareness = 9;

    /// <summary>For how many seconds ahead the future edge is shown.</summary>
    private const float Ahead = 15;

    private static readonly Vector2[] square = [.. Enumerable.Range(0, Steps + 1).Select(i => FindOnSquare((float)i % Steps / Steps))];

    private float time;

    /// <summary>The edge that <see cref="Surround"/> has calculated last, as a closed line.</summary>
    public Vector2[] places { get; } = new Vector2[Steps + 1];

    public void Update(float elapsed) => time += elapsed;

    /// <summary>Calculates the edge around an area.</summary>
    /// <param name="lag">The phase shift, as a part of a wave.</param>
    /// <param name="outside">How far outside the area the line lies; negative for a line inside it.</param>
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

    /// <summary>The current area.</summary>
    public Rect FindNow() => FromMiddle(frame.FindVisible());

    /// <summary>The area as it will be in <see cref="Ahead"/> seconds.</summary>
    public Rect FindSoon() => FromMiddle(frame.FindVisible((long)(Ahead / Modules.Network.Module.ONE_TICK_TIME)));

    /// <summary>A position on a rounded square whose sides are at a distance of 1 from its centre.</summary>
    private static Vector2 FindOnSquare(float part)
    {
        var (side, along) = ((int)(part * 4), part * 8 % 2 - 1);
        var position = side switch { 0 => new Vector2(along, -1), 1 => new(1, along), 2 => new(-along, 1), _ => new(-1, -along) };
        return position / MathF.Pow(MathF.Pow(MathF.Abs(position.x), Squareness) + MathF.Pow(MathF.Abs(position.y), Squareness), 1 / Squareness);
    }

    /// <summary>Converts a frame whose position is its centre into a rectangle whose position is its corner.</summary>
    private static Rect FromMiddle(Rect frame) => new(frame.x - frame.width / 2, frame.y - frame.height / 2, frame.width, frame.height);
}
