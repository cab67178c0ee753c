using System.Runtime.InteropServices;

namespace Playthrough;

/// <summary>What the program holds in memory on Linux, in megabytes, so that whoever sees it grow knows where to look.</summary>
/// <param name="objects">What objects take, and the gaps between them.</param>
/// <param name="libraries">What libraries have asked of the C library, such as Skia for its pictures.</param>
/// <param name="gaps">What they have given back, but the C library may still hold.</param>
internal sealed record MemoryUse(long all, long objects, long libraries, long gaps)
{
    public static MemoryUse Measure()
    {
        var heap = mallinfo2();
        return new(Environment.WorkingSet >> 20, GC.GetGCMemoryInfo().TotalCommittedBytes >> 20, (long)(heap.used + heap.apart) >> 20,
            (long)heap.free >> 20);
    }

    public override string ToString()
        => $"the program holds {all} MB, {objects} of them for objects, {libraries} for libraries, and up to {gaps} in gaps between what these hold";

    [DllImport("libc")]
    private static extern CHeap mallinfo2();

    /// <summary>What the C library tells, in its order.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly struct CHeap
    {
        private readonly nuint all, gapCount, smallGapCount, apartCount;
        public readonly nuint apart;
        private readonly nuint unused, smallGaps;
        public readonly nuint used, free;
        private readonly nuint end;
    }
}
