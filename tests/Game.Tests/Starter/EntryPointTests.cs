/*
 * Checks that a preference set just before shutdown is on disk even though EntryPoint.Term throws.
 */
using KX;
using KX.Engine;
using VL2.Starter;

namespace Game.Tests.Starter;

public sealed class EntryPointTests
{
    [Fact]
    public void PreferencesAreSavedEvenIfShutdownFails()
    {
        EntryPoint.Init();
        // The worker has ended before Term runs, so the queued action is still waiting and its
        // exception comes out there.
        var worker = new Thread(() => ThreadUtil.instance!.ExecuteOnMainThread(() => throw new InvalidOperationException("too late"), async: true));
        worker.Start();
        worker.Join();
        PlayerPrefs.SetString("Test.Last", "word");
        Assert.Throws<InvalidOperationException>(EntryPoint.Term);
        var saved = new PreferenceStore(new DiskFiles(Path.Combine(DataFolder.Path, "CacheDataV2")));
        Assert.Equal("word", saved.Get("Test.Last", PreferenceType.Text));
    }
}
