using System.Diagnostics;
using System.Threading.Channels;
using KX.Engine;
using Server.Store;

namespace Desktop.Tests;

/// <summary>Tests that players keep everything they have, whatever happens to the game or its files.</summary>
public sealed class SavedDataSafetyTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velmora-").FullName;

    private string manifest => Path.Combine(folder, "CacheDataV2", "Manifest.data");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task StartingTwiceKeepsOneGameAndOneAccount()
    {
        using (var first = new StartedGame(folder))
        {
            await Task.Delay(100);
            using var second = new StartedGame(folder);
            var (firstEnd, secondEnd) = (first.WaitForEnd(), second.WaitForEnd());
            var ended = await Task.WhenAny(firstEnd, secondEnd); // on a busy computer, the second one can be faster
            Assert.Equal(0, await ended);
            await (ended == firstEnd ? second : first).WaitFor("Menu");
        }
        Assert.Equal(1, CountPeople());
    }

    [Fact]
    public async Task EmptyPreferencesFileDoesntCreateNewAccount()
    {
        using (var game = new StartedGame(folder)) await game.WaitFor("Menu");
        File.WriteAllText(manifest, "");
        using (var game = new StartedGame(folder)) await game.WaitFor("Menu");
        Assert.Equal(1, CountPeople());
    }

    [Fact]
    public async Task OlderGameDoesntChangePreferencesOfNewerVersion()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(manifest)!);
        File.WriteAllText(manifest, "Rm9ybQ==\nI\n1000000000\nS2V5\nnew\nkind\n");
        var before = File.ReadAllText(manifest);
        using (var game = new StartedGame(folder)) await game.WaitFor("Signing in failed");
        Assert.Equal(before, File.ReadAllText(manifest));
        Assert.Single(Directory.GetFileSystemEntries(Path.GetDirectoryName(manifest)!));
    }

    private int CountPeople()
    {
        using var store = new SqliteStore(Path.Combine(folder, "server"));
        return store.ReadPeople().Count();
    }
}

/// <summary>The whole game in a process of its own, as players start it, but without a visible window, and with the test's own folder.</summary>
internal sealed class StartedGame : IDisposable
{
    /// <summary>How long a test waits for a game. No computer takes that long, however busy it is.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(2);

    private readonly Process process;
    private readonly Channel<string> told = Channel.CreateUnbounded<string>();

    public StartedGame(string folder)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(StartedGame).Assembly.Location, folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        (start.Environment["SDL_VIDEO_DRIVER"], start.Environment["SDL_AUDIO_DRIVER"]) = ("offscreen", "dummy");
        foreach (var display in new[] { "DISPLAY", "WAYLAND_DISPLAY" }) start.Environment[display] = ""; // an error message would wait for a click
        process = Process.Start(start)!;
        process.OutputDataReceived += OnOutput;
        process.ErrorDataReceived += OnOutput;
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    /// <summary>Returns the exit code of the process, and fails if the process doesn't end by itself.</summary>
    public async Task<int> WaitForEnd()
    {
        await process.WaitForExitAsync().WaitAsync(timeout);
        return process.ExitCode;
    }

    /// <summary>Waits until a word appears in the game's log.</summary>
    public async Task WaitFor(string word)
    {
        while (!(await told.Reader.ReadAsync().AsTask().WaitAsync(timeout)).Contains(word)) { }
    }

    /// <summary>Ends the game at once, like a power cut.</summary>
    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    private void OnOutput(object sender, DataReceivedEventArgs line) => told.Writer.TryWrite(line.Data ?? "");

    private static int Main(string[] arguments)
    {
        DataFolder.Path = arguments[0];
        return (int)typeof(GameLoop).Assembly.EntryPoint!.Invoke(null, [Array.Empty<string>()])!;
    }
}
