using System.Numerics;

/// <summary>Looks at the bits of flags.</summary>
public static class EnumExt
{
    /// <summary>Whether exactly one bit is set.</summary>
    public static bool isPowerOfTwo(int n) => BitOperations.IsPow2(n);

    /// <summary>The place of the only bit, 1 for the lowest; -1 without one or with several.</summary>
    public static int FindPosition(int n) => isPowerOfTwo(n) ? BitOperations.TrailingZeroCount(n) + 1 : -1;
}
