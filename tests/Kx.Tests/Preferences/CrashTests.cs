namespace KX.Tests.Preferences;

public sealed class CrashTests
{
    private static readonly string[] keys = [.. Enumerable.Range(0, 6).Select(i => $"Key.{i}")];

    private readonly Random random = new(1);
    private readonly MemoryFiles files = new();

    [Fact]
    public void ACrashAtAnyMomentLeavesTheStateBeforeTheSaveOrTheOneAfter()
    {
        var (before, after) = (0, 0);
        for (var run = 0; run < 2000; run++)
        {
            var store = Restart();
            var saved = StateOf(store);
            files.budget = random.Next(1, 2000);
            while (true)
            {
                Change(store);
                store.SaveAndWait();
                if (files.hasCrashed) break;
                saved = StateOf(store);
            }
            var found = StateOf(Restart());
            Assert.Contains(found, new[] { saved, StateOf(store) });
            if (found == saved) before++;
            else after++;
        }
        Assert.True(before > 100 && after > 100, $"Only one side was tried: {before} and {after}");
    }

    /// <summary>Restarts the game. The first attempts may crash, too.</summary>
    private PreferenceStore Restart()
    {
        for (var attempt = random.Next(3); attempt > 0; attempt--)
        {
            files.budget = random.Next(1, 200);
            _ = new PreferenceStore(files);
        }
        files.budget = int.MaxValue;
        return new PreferenceStore(files);
    }

    private void Change(PreferenceStore store)
    {
        for (var i = random.Next(1, 4); i > 0; i--)
        {
            var key = keys[random.Next(keys.Length)];
            if (random.Next(4) == 0) store.Delete(key);
            else if (random.Next(4) == 0) store.Set(key, new(PreferenceType.Int, $"{random.Next()}"));
            else store.Set(key, new(PreferenceType.Text, new string((char)random.Next('a', 'z'), random.Next(100))));
        }
    }

    private static string StateOf(PreferenceStore store)
        => string.Join("\n", keys.Select(key => store.Get(key, PreferenceType.Text) ?? store.Get(key, PreferenceType.Int) ?? "none"));
}
