/*
 * Counts the set bits of byte and long masks with BitOperations.
 */
using System.Numerics;

/// <summary>How many flags are set.</summary>
public static class EnumBitmaskExtensions
{
    public static int CountBits(this byte enumValue) => BitOperations.PopCount(enumValue);
    /// <summary>
    /// The cast keeps the sign bit, so -1 gives 64.
    /// </summary>
    public static int CountBits(this long enumValue) => BitOperations.PopCount((ulong)enumValue);
    public static int GetSetBitCount(this long value) => value.CountBits();
}
