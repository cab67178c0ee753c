using System.Text;

namespace KX.Tests.Preferences;

/// <summary>Tests for files damaged in ways that no crash of the game could cause, but a failing disk, another program or a curious player.</summary>
public sealed class DamagedFilesTests
{
    private const string First = "S2V5\nI\n1\n";

    private readonly MemoryFiles files = new();

    [Theory]
    [InlineData("T3RoZXI=")]
    [InlineData("T3RoZXI=\nSF")]
    [InlineData("T3RoZXI=\nSF\noth")]
    [InlineData("***\nI\n2\nT3RoZXI=\nSF\nother\n")]
    public void ReadablePartOfDamagedManifestIsKept(string damaged)
    {
        WriteText("Manifest.data", First + damaged);
        WriteText("Data/other.data", "may be repaired");
        for (var start = 0; start < 2; start++)
        {
            var store = new PreferenceStore(files);
            Assert.Equal(("1", false), (store.Get("Key", PreferenceType.Int), store.Has("Other")));
        }
        Save("New", "2");
        Assert.Equal(("1", "2"), (Read("Key"), Read("New")));
        Assert.True(files.Exists("Manifest_damaged.data") && files.Exists("Data/other.data"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("a letter to the editor\n")]
    public void TextsAreFoundWithoutValidManifest(string? manifest)
    {
        var store = new PreferenceStore(files);
        foreach (var key in new[] { "Secret", "Seldom", "Gone" }) store.Set(key, new(PreferenceType.Text, $"{key}!"));
        store.SaveAndWait();
        if (manifest == null) files.Delete("Manifest.data");
        else WriteText("Manifest.data", manifest);

        store = new PreferenceStore(files);
        Assert.Equal("Secret!", store.Get("Secret", PreferenceType.Text));
        store.Delete("Gone");
        store.SaveAndWait();
        store = new PreferenceStore(files);
        Assert.Equal(("Secret!", "Seldom!"), (store.Get("Secret", PreferenceType.Text), store.Get("Seldom", PreferenceType.Text)));
        Assert.False(store.Has("Gone"));

        WriteText("Manifest.data", "");
        store = new PreferenceStore(files);
        store.DeleteAll();
        Assert.False(store.Has("Secret"));
        Assert.Empty(files.List("Data"));
    }

    [Fact]
    public void ADamagedManifestCountsUntilASaveHasReplacedIt()
    {
        WriteText("Manifest.data", First + "***\nI\n2\n");
        var store = new PreferenceStore(files);
        store.Set("New", new(PreferenceType.Int, "2"));
        files.failsOnce = true;
        store.SaveAndWait();
        Assert.Equal("1", Read("Key"));
    }

    [Theory]
    [InlineData("S2V5\nI\n12", "1")]
    [InlineData("S2V5\nI\n12\n", "12")]
    public void PendingSaveIsUsedOnlyIfItsManifestIsComplete(string waiting, string expected)
    {
        WriteText("Manifest.data", First);
        WriteText("Manifest_tmp.data", waiting);
        Assert.Equal(expected, Read("Key"));
    }

    [Fact]
    public void AWaitingSaveTakesThePlaceOfADamagedManifest()
    {
        WriteText("Manifest.data", First + "***\nI\n2\n");
        WriteText("Manifest_tmp.data", "S2V5\nI\n12\n");
        Save("New", "2");
        Assert.Equal(("12", "2"), (Read("Key"), Read("New")));
    }

    [Fact]
    public void LeftoverTemporaryTextIsIgnored()
    {
        var store = new PreferenceStore(files);
        store.Set("Key", new(PreferenceType.Text, "new"));
        store.SaveAndWait();
        WriteText(files.List("Data").Single().Replace("Data/", "DataTemp/"), "old");
        Save("New", "2");
        Assert.Equal("new", new PreferenceStore(files).Get("Key", PreferenceType.Text));
    }

    [Fact]
    public void LockedTextIsNotLostAndAffectsNoOtherKeys()
    {
        WriteText("Manifest.data", "VGV4dA==\nSF\n9dffbf69ffba8bc38bc4e01abf4b1675\n" + First);
        WriteText("Data/9dffbf69ffba8bc38bc4e01abf4b1675.data", "secret");
        files.locked = "Data/9dffbf69ffba8bc38bc4e01abf4b1675.data";
        Assert.Equal("1", Read("Key"));
        Save("New", "2");
        files.locked = null;
        Assert.Equal("secret", new PreferenceStore(files).Get("Text", PreferenceType.Text));
    }

    private string? Read(string key) => new PreferenceStore(files).Get(key, PreferenceType.Int);

    private void Save(string key, string number)
    {
        var store = new PreferenceStore(files);
        store.Set(key, new(PreferenceType.Int, number));
        store.SaveAndWait();
        Assert.False(store.hasChanges);
    }

    private void WriteText(string path, string text) => files.Write(path, Encoding.UTF8.GetBytes(text));
}
