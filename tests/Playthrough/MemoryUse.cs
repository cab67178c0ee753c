using System.Runtime.InteropServices;

namespace Playthrough;

/// <summary>The program's memory use on Linux in megabytes. The parts show where to look when it grows.</summary>
/// <param name="objects">Memory for objects, including the gaps between them.</param>
/// <param name="libraries">Memory that libraries have requested from the C library, such as Skia for its pictures.</param>
/// <param name="gaps">Memory that libraries have released, but that the C library may still hold.</param>
internal sealed record MemoryUse(long all, long objects, long libraries, long gaps)
{
    public static MemoryUse Measure()
    {
        var heap = mallinfo2();
        return new(Environment.WorkingSet >> 20, GC.GetGCMemoryInfo().TotalCommittedBytes >> 20, (long)(heap.used + heap.apart) >> 20,
            (long)heap.free >> 20);
    }

    public override string ToString()
        => $"the program uses {all} MB: {objects} for objects, {libraries} for libraries, and up to {gaps} for fragmentation";

    [DllImport("libc")]
    private static extern CHeap mallinfo2();

    /// <summary>The result of the C library's function, with its fields in their order.</summary>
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
