using KX;

namespace VL2.Gameplay.Modules;

/// <summary>Turns the draws of a generator into numbers. Each step is rounded alone, so that all clients get the same bits.</summary>
public static class Random
{
    public static float GetFloat(float min, float max, ref RandomGenerator generator) => Between(min, max, Draw(ref generator));

    /// <summary>A whole number up to one below the maximum. The first and the last come half as often as the others.</summary>
    public static int GetInt(int min, int max, ref RandomGenerator generator)
    {
        float first = min, last = max - 1;
        return (int)MathF.Round(Between(first, last, Draw(ref generator)));
    }

    /// <summary>A point within a ring around zero.</summary>
    public static Vector2 InsideUnitCircle(ref RandomGenerator generator, float minimumRadius = 0, float maximumRadius = 1)
    {
        var turn = GetFloat(0, 1, ref generator);
        var radius = GetFloat(minimumRadius, maximumRadius, ref generator);
        var angle = (turn + turn) * MathF.PI;
        return new(radius * Arithmetic.Cos(angle), radius * Arithmetic.Sin(angle));
    }

    internal static float Draw(ref RandomGenerator generator) => Arithmetic.Clamp01((float)generator.NextDouble());

    private static float Between(float min, float max, float part) => (max - min) * part + min;
}
