using System.Buffers.Binary;
using KX.Engine;

namespace Server.Store;

/// <summary>
/// Counts the pages in SQLite's write-ahead log. SQLite silently ignores everything after a damaged byte there. If it reads fewer pages than this
/// class counts, something is missing.
/// </summary>
internal static class WriteAheadLogCheck
{
    private const int HeaderSize = 32, FrameHeaderSize = 24;

    /// <summary>The number of pages up to the last commit; a huge number if the header of the log is damaged.</summary>
    public static long CountCommitted(string file)
    {
        if (!File.Exists(file)) return 0;
        using var log = new BinaryReader(FileRetry.Read(() => File.OpenRead(file)));
        var header = log.ReadBytes(HeaderSize);
        if (header.Length < HeaderSize) return 0;
        var frameSize = FrameHeaderSize + Read(header, 8);
        if (frameSize is < 512 or > 1 << 17) return long.MaxValue;
        var committed = 0L;
        for (var i = 0L; HeaderSize + (i + 1) * frameSize <= log.BaseStream.Length; i++)
        {
            log.BaseStream.Position = HeaderSize + i * frameSize;
            var frame = log.ReadBytes(FrameHeaderSize);
            // Pages from before the log was restarted have two other salts. One equal salt is enough, since the other can be damaged.
            var belongs = Read(frame, 8) == Read(header, 16) || Read(frame, 12) == Read(header, 20);
            if (!belongs) break;
            if (Read(frame, 4) != 0) committed = i + 1;
        }
        return committed;
    }

    private static int Read(byte[] bytes, int position) => BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(position));
}
