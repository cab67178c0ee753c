using KX;

namespace VL2.Gameplay.Scene.Grass;

/// <summary>How one tuft of grass looks as long as nobody touches it.</summary>
/// <param name="phase">So that no two sway alike.</param>
internal readonly record struct Tuft(Vector2 place, float size, int kind, bool isMirrored, float phase, Color color)
{
    public const int Kinds = 3;

    /// <param name="neighbours">At the edge of a meadow there are fewer, and the grass is lower.</param>
    public static Tuft Grow(Vector2 place, int neighbours, System.Random random, Color light)
    {
        var shift = new Vector2(random.Next(-14, 15), random.Next(-7, 8));
        var shade = 1 - 0.06f * random.Next(3);
        return new(place + shift, 0.7f + 0.05f * int.Min(neighbours, 6), random.Next(Kinds), random.Next(2) == 0,
            random.NextSingle() * MathF.Tau, new Color(shade, shade, shade) * light);
    }

    /// <summary>From 0 on the left to 1 on the right. Gusts run over the grass like waves.</summary>
    /// <param name="breeze">How far the wind of the match presses it to the right.</param>
    /// <param name="rustling">Above 0 while units pass.</param>
    public float GetBend(float time, float breeze, float rustling)
    {
        var gust = MathF.Sin(time * 1.5f - place.x * 0.008f + place.y * 0.004f);
        var flutter = MathF.Sin(time * 3.1f + phase);
        var rustle = MathF.Sin(time * 12 + phase) * float.Min(1, rustling);
        return float.Clamp(0.52f + breeze + 0.25f * gust + 0.08f * flutter + 0.35f * rustle, 0, 1);
    }
}
