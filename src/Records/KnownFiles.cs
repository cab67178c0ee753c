using System.Collections.Concurrent;
using System.Security.Cryptography;
using KX.Content.Data;

namespace VL2.Database;

/// <summary>
/// Files that somebody in this program has read and still uses: whoever reads them again gets the same pieces. The game and the server of
/// somebody who plays alone both need all records, and most of the time goes into understanding their text. For any thread, so nobody may
/// change the pieces.
/// </summary>
internal static class KnownFiles
{
    private static readonly ConcurrentDictionary<string, (byte[] hash, WeakReference<DataNode> root)> all = [];

    /// <inheritdoc cref="DataFile.Parse"/>
    public static DataNode Parse(byte[] text, string file)
    {
        var hash = SHA256.HashData(text); // the file can be another one by now, or lie in another folder
        if (all.TryGetValue(file, out var known) && known.hash.AsSpan().SequenceEqual(hash) && known.root.TryGetTarget(out var root)) return root;
        root = DataFile.Parse(text, file);
        all[file] = (hash, new(root));
        return root;
    }
}
