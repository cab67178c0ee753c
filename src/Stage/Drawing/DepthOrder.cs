namespace Stage.Drawing;

/// <summary>
/// Sorts small pictures from the deepest to the nearest, without garbage. Those equally deep keep their order, or they would flicker.
/// </summary>
internal sealed class DepthOrder
{
    private ulong[] keys = [];
    private Quad[] sorted = [];

    /// <summary>Valid until the next call.</summary>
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

    /// <summary>A whole number that is smaller the greater the depth is: numbers are sorted many times faster than pictures.</summary>
    private static uint Rank(float depth)
    {
        var bits = BitConverter.SingleToUInt32Bits(depth + 0f); // makes -0 into 0
        return bits <= int.MaxValue ? int.MaxValue - bits : bits;
    }
}
