namespace Stage.Drawing;

/// <summary>Sorts quads from the greatest to the smallest depth. Quads of equal depth keep their order, or else they would flicker.</summary>
internal sealed class DepthOrder
{
    private ulong[] keys = [];
    private Quad[] sorted = [];

    /// <summary>The result is valid until the next call.</summary>
    public ReadOnlySpan<Quad> Sort(ReadOnlySpan<Quad> quads)
    {
        if (keys.Length < quads.Length)
        {
            keys = new ulong[quads.Length * 2];
            sorted = new Quad[quads.Length * 2];
        }
        for (var i = 0; i < quads.Length; i++) keys[i] = (ulong)Rank(quads[i].depth) << 32 | (uint)i;
        keys.AsSpan(0, quads.Length).Sort();
        for (var i = 0; i < quads.Length; i++) sorted[i] = quads[(int)(uint)keys[i]];
        return sorted.AsSpan(0, quads.Length);
    }

    /// <summary>
    /// Maps a depth to an integer that shrinks as the depth grows, because sorting integers is many times faster than sorting quads.
    /// </summary>
    private static uint Rank(float depth)
    {
        var bits = BitConverter.SingleToUInt32Bits(depth + 0f); // turns -0 into 0
        return bits <= int.MaxValue ? int.MaxValue - bits : bits;
    }
}
