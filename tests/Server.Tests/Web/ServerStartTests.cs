using System.Diagnostics;
using Server.Web;

namespace Server.Tests.Web;

public sealed class ServerStartTests
{
    /// <summary>A folder with the name of one of its files prevents the server from writing that file, like a full disk or missing rights.</summary>
    [Theory]
    [InlineData("claim")]
    [InlineData("people.db")]
    public async Task AServerThatCannotUseItsFolderSaysSoInOneLine(string file)
    {
        using var folder = new TestFolder();
        Directory.CreateDirectory(folder[file]);
        Assert.Contains(folder.path, await StartInVain(folder, port: 0));
    }

    /// <summary>Without the port, only other copies of the game can't find the server.</summary>
    [Fact]
    public void AServerThatCannotWriteDownItsPortGoesOn()
    {
        using var folder = new TestFolder();
        using var kept = ServerFolder.TryTake(folder.path)!;
        Directory.CreateDirectory(folder["port"]);
        kept.StorePort(4670);
        Assert.Null(ServerFolder.FindPort(folder.path));
    }

    /// <summary>On Windows another program can keep the port's file open for a while, so that it can't be deleted.</summary>
    [Fact]
    public void AFolderThatCannotBeTakenNowIsTakenLater()
    {
        using var folder = new TestFolder();
        Directory.CreateDirectory(folder["port"]);
        Assert.ThrowsAny<Exception>(() => ServerFolder.TryTake(folder.path));
        Directory.Delete(folder["port"]);
        using var kept = ServerFolder.TryTake(folder.path);
        Assert.NotNull(kept);
    }

    /// <summary>Owners of a first server may have the game open, which runs a server itself.</summary>
    [Fact]
    public async Task ATakenPortIsReportedWithAdvice()
    {
        using var folder = new TestFolder();
        using var other = RunningServer.TryStart(new() { folder = folder["game"], port = 0, isHome = true })!;
        Assert.Contains("--port", await StartInVain(folder, other.port));
    }

    /// <summary>The output can go to a file on a full disk. The server must still end as intended, and not crash at the first message.</summary>
    [Fact]
    public async Task ServerDoesNotCrashWhenItsOutputCannotBeWritten()
    {
        if (!OperatingSystem.IsLinux()) return; // only Linux has a disk that is always full
        using var folder = new TestFolder();
        Directory.CreateDirectory(folder["people.db"]);
        using var server = Process.Start("sh",
            ["-c", "exec dotnet \"$0\" --port 0 --data \"$1\" >/dev/full 2>&1", typeof(RunningServer).Assembly.Location, folder.path]);
        await server.WaitForExitAsync().WaitAsync(TestTimeout.Longest);
        Assert.Equal(1, server.ExitCode);
    }

    /// <returns>The only line of its error output.</returns>
    private static async Task<string> StartInVain(TestFolder folder, int port)
    {
        using var server = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(RunningServer).Assembly.Location, "--port", $"{port}", "--data", folder.path])
        {
            RedirectStandardError = true,
        })!;
        try
        {
            var said = await server.StandardError.ReadToEndAsync().WaitAsync(TestTimeout.Longest);
            await server.WaitForExitAsync();
            Assert.Equal(1, server.ExitCode);
            return Assert.Single(said.Split('\n', StringSplitOptions.RemoveEmptyEntries));
        }
        finally
        {
            server.Kill();
        }
    }
}
