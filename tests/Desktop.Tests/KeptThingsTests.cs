using Server.Store;

namespace Desktop.Tests;

/// <summary>Whatever happens to the game or its files, nobody loses what they have.</summary>
public sealed class KeptThingsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velmora-").FullName;

    private string manifest => Path.Combine(folder, "CacheDataV2", "Manifest.data");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task WhoeverStartsTheGameTwiceIsOnePersonInOneWindow()
    {
        using (var first = new StartedGame(folder))
        {
            await Task.Delay(100);
            using var second = new StartedGame(folder);
            var (firstEnd, secondEnd) = (first.WaitForEnd(), second.WaitForEnd());
            var ended = await Task.WhenAny(firstEnd, secondEnd); // a busy machine can let the second be faster
            Assert.Equal(0, await ended);
            await (ended == firstEnd ? second : first).WaitFor("Menu");
        }
        Assert.Equal(1, CountPeople());
    }

    [Fact]
    public async Task WhoseListOfPreferencesIsEmptyIsStillThemselves()
    {
        using (var game = new StartedGame(folder)) await game.WaitFor("Menu");
        File.WriteAllText(manifest, "");
        using (var game = new StartedGame(folder)) await game.WaitFor("Menu");
        Assert.Equal(1, CountPeople());
    }

    [Fact]
    public async Task AnOlderGameLeavesThePreferencesOfANewerOneAsTheyAre()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(manifest)!);
        File.WriteAllText(manifest, "Rm9ybQ==\nI\n1000000000\nS2V5\nnew\nkind\n");
        var before = File.ReadAllText(manifest);
        using (var game = new StartedGame(folder)) await game.WaitFor("Nobody could be signed in");
        Assert.Equal(before, File.ReadAllText(manifest));
        Assert.Single(Directory.GetFileSystemEntries(Path.GetDirectoryName(manifest)!));
    }

    private int CountPeople()
    {
        using var store = new SqliteStore(Path.Combine(folder, "server"));
        return store.ReadPeople().Count();
    }
}
