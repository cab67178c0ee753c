using System.Diagnostics;
using System.Threading.Channels;
using KX.Engine;

namespace Desktop.Tests;

/// <summary>The whole game in a process of its own, as players start it. Only its window is nowhere, and its folder belongs to the test.</summary>
internal sealed class StartedGame : IDisposable
{
    /// <summary>No machine takes so long, however busy it is.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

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
        foreach (var display in new[] { "DISPLAY", "WAYLAND_DISPLAY" }) start.Environment[display] = ""; // a last word would wait there to be read
        process = Process.Start(start)!;
        process.OutputDataReceived += Hear;
        process.ErrorDataReceived += Hear;
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    /// <summary>That of the process; it fails if this doesn't end by itself.</summary>
    public async Task<int> WaitForEnd()
    {
        await process.WaitForExitAsync().WaitAsync(patience);
        return process.ExitCode;
    }

    /// <summary>Until the game says this in its log.</summary>
    public async Task WaitFor(string word)
    {
        while (!(await told.Reader.ReadAsync().AsTask().WaitAsync(patience)).Contains(word)) { }
    }

    /// <summary>At once, like a power cut.</summary>
    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    private void Hear(object sender, DataReceivedEventArgs line) => told.Writer.TryWrite(line.Data ?? "");

    private static int Main(string[] arguments)
    {
        DataFolder.Path = arguments[0];
        return (int)typeof(GameLoop).Assembly.EntryPoint!.Invoke(null, [Array.Empty<string>()])!;
    }
}
