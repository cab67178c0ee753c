/*
 * Checks that reading, saving, replacing and deleting wait out a short lock, such as another
 * program can cause. Hold locks a file and returns, and the next call has to succeed although the
 * lock ends only about 200 ms later.
 */
using KX.Engine;

namespace KX.Tests.Engine;

public sealed class FileRetryTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void BrieflyLockedFilesAreStillReadAndWritten()
    {
        var store = Open();
        store.Set("Key", new(PreferenceType.Int, "1"));
        store.SaveAndWait();
        Hold("CacheDataV2/Manifest.data");
        // A new store has to read from the disk, so the value can't come from the memory of the
        // first.
        store = Open();
        Assert.Equal("1", store.Get("Key", PreferenceType.Int));

        store.Set("Key", new(PreferenceType.Int, "2"));
        Hold("CacheDataV2/Manifest.data");
        store.SaveAndWait();
        Assert.False(store.hasChanges);
        Assert.Equal("2", Open().Get("Key", PreferenceType.Int));

        var map = Path.Combine(folder, "map");
        // The first round creates the file, the second replaces it while it's locked, and the last
        // lock meets Delete.
        foreach (var content in new byte[][] { [1], [2] })
        {
            AtomicFile.Write(map, content);
            Assert.Equal(content, File.ReadAllBytes(map));
            Hold("map");
        }
        FileRetry.Delete(map);
        Assert.False(File.Exists(map));
    }

    private PreferenceStore Open() => new(new DiskFiles(Path.Combine(folder, "CacheDataV2")));

    /// <summary>Locks a file for a moment, so that nothing else can open it.</summary>
    private void Hold(string name)
    {
        var file = new FileStream(Path.Combine(folder, name), FileMode.Open, FileAccess.Read, FileShare.None);
        Task.Delay(200).ContinueWith(_ => file.Dispose(), TaskScheduler.Default);
    }
}
