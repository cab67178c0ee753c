using System.Runtime.CompilerServices;
using KX;

namespace VL2.Gameplay.Modules;

/// <summary>
/// A random number generator that gives the same numbers for the same seed: Marsaglia's complementary multiply-with-carry generator. It is a struct
/// without references, so it can be part of the state of a match.
/// </summary>
public struct RandomGenerator
{
    private const int Lag = 16;
    private const ulong Multiplier = 487198574;

    private RandomTable Q;
    private uint c;
    private uint i;

    public RandomGenerator(long seed)
    {
        if (seed == 0) throw new ArgumentException("The seed can't be 0", nameof(seed));
        var j = (uint)seed;
        for (var k = 0; k < Lag; k++)
        {
            j ^= j << 13;
            j ^= j >> 17;
            j ^= j << 5;
            Q[k] = j;
        }
        Q[Lag - 1] = (uint)seed ^ (uint)(seed >> 32);
        c = 362436;
        i = Lag - 1;
    }

    /// <summary>A number from 0 up to, but not including, 1.</summary>
    public double NextDouble() => Draw() / 4294967296.0;

    public int Next() => (int)Draw();

    public int Next(int max) => Next(0, max);

    /// <summary>A random integer below the maximum. All values are equally likely.</summary>
    public int Next(int min, int max)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(max, min);
        return min + (int)(NextDouble() * ((double)max - min));
    }

    private uint Draw()
    {
        i = (i + 1) & (Lag - 1);
        var t = Multiplier * Q[(int)i] + c;
        c = (uint)(t >> 32);
        var x = (uint)t + c;
        if (x < c)
        {
            x++;
            c++;
        }
        return Q[(int)i] = 0xFFFFFFFE - x;
    }

    [InlineArray(Lag)]
    private struct RandomTable
    {
        private uint first;
    }
}

/// <summary>Converts the output of a generator into random numbers and points. All clients get the same results, bit for bit.</summary>
public static class Random
{
    public static float GetFloat(float min, float max, ref RandomGenerator generator) => Between(min, max, Draw(ref generator));

    /// <summary>A random integer below the maximum. The first and last values are half as likely as the others.</summary>
    public static int GetInt(int min, int max, ref RandomGenerator generator)
    {
        float first = min, last = max - 1;
        return (int)MathF.Round(Between(first, last, Draw(ref generator)));
    }

    /// <summary>A random point within a ring around the origin.</summary>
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
