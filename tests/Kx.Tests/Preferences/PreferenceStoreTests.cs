using System.Text;
using KX.Engine;

namespace KX.Tests.Preferences;

public sealed class PreferenceStoreTests : IDisposable
{
    private readonly MemoryFiles files = new();
    private readonly List<string> log = [];

    public PreferenceStoreTests() => Log.Written += Remember;

    public void Dispose() => Log.Written -= Remember;

    [Fact]
    public void ASaveIsThreeLinesInTheManifestAndAFileForEachText()
    {
        var store = new PreferenceStore(files);
        store.Set("Gruß", new(PreferenceType.Text, "schöne\nWelt"));
        store.Set("Gone", new(PreferenceType.Text, "soon"));
        store.SaveAndWait();
        store.Delete("Gone");
        store.Set("Count", new(PreferenceType.Int, "7"));
        store.SaveAndWait();

        var manifest = $"Rm9ybQ==\nI\n{ProductInfo.ReleaseNumber}\nR3J1w58=\nSF\n13d1c98eb5e970a732094559965ba512\nQ291bnQ=\nI\n7\n";
        Assert.Equal(manifest.Split('\n').Order(), Text("Manifest.data").Split('\n').Order());
        Assert.Equal("schöne\nWelt", Text(Assert.Single(files.List("Data"))));
        Assert.Empty(files.List("DataTemp"));
        var next = new PreferenceStore(files);
        Assert.Equal("schöne\nWelt", next.Get("Gruß", PreferenceType.Text));
        Assert.Equal("7", next.Get("Count", PreferenceType.Int));
        Assert.False(next.hasChanges);
    }

    [Fact]
    public void SaveAfterFailuresWritesAllChanges()
    {
        var store = new PreferenceStore(files);
        store.Set("A", new(PreferenceType.Text, "a"));
        for (var i = 0; i < 3; i++)
        {
            Assert.False(store.isSaveFailing);
            files.failsOnce = true;
            store.SaveAndWait();
        }
        Assert.Single(log, line => line.StartsWith("[PP] Preferences could not be saved"));
        Assert.True(store is { hasChanges: true, isSaveFailing: true });

        store.Set("B", new(PreferenceType.Text, "b"));
        store.SaveAndWait();
        Assert.False(store.isSaveFailing);
        var next = new PreferenceStore(files);
        Assert.Equal("ab", next.Get("A", PreferenceType.Text) + next.Get("B", PreferenceType.Text));
    }

    [Theory]
    [InlineData("S", "aGVsbG8=", PreferenceType.Text, "hello", null)]
    [InlineData("B", "True", PreferenceType.Int, "1", null)]
    [InlineData("I", "-12", PreferenceType.Int, "-12", null)]
    [InlineData("F", "1.5", PreferenceType.Float, "1.5", null)]
    [InlineData("I", "many", PreferenceType.Int, "many", "[PP] Failed to parse integer: many")]
    [InlineData("SF", "0123", PreferenceType.Text, null, "[PP] Key (SF) not loaded because file Data/0123.data doesn't exist")]
    public void EntriesOfOlderManifestsAreReadAndSavedAgain(string type, string value, string newType, string? newValue, string? error)
    {
        WriteManifest($"S2V5\n{type}\n{value}\n");
        var store = new PreferenceStore(files);
        store.Set("Other", new(PreferenceType.Int, "1"));
        store.SaveAndWait();

        Assert.Equal(newValue, new PreferenceStore(files).Get("Key", newType));
        if (error != null) Assert.Contains(error, log);
    }

    [Fact]
    public void OfTwoEntriesWithOneKeyTheFirstCounts()
    {
        WriteManifest("S2V5\nI\n1\nS2V5\nI\n2\n");
        Assert.Equal("1", new PreferenceStore(files).Get("Key", PreferenceType.Int));
        Assert.Contains("[PP] Duplicate key Key found in PP:Manifest.data", log);
    }

    private void WriteManifest(string text) => files.Write("Manifest.data", Encoding.UTF8.GetBytes(text));

    private string Text(string path) => Encoding.UTF8.GetString(files.Read(path));

    private void Remember(LogLevel level, string text, Exception? error) => log.Add(text);
}
