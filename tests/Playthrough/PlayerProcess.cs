using System.Diagnostics;
using System.Text.Json;
using KX.Engine;

namespace Playthrough;

/// <summary>One of several simulated players who play together. Each has a process and a display of their own.</summary>
internal sealed class PlayerProcess : IDisposable
{
    /// <summary>
    /// The maximum time to wait for a message, which is much longer than the whole test should take, and for the end of the process.
    /// </summary>
    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(4), timeToEnd = TimeSpan.FromSeconds(20);

    private readonly string name, folder = Directory.CreateTempSubdirectory("velmora-").FullName;
    private readonly int port;
    private Process process;

    /// <param name="port">The port for connecting to the server.</param>
    public PlayerProcess(string name, int port, Enum role)
    {
        (this.name, this.port) = (name, port);
        process = Start(role);
    }

    /// <summary>Kills the player's game, and starts it again.</summary>
    public void KillAndRestart()
    {
        process.Kill(entireProcessTree: true);
        process.WaitForExit();
        process.Dispose();
        process = Start(DuelPlayer.Role.ComesBack);
    }

    private Process Start(Enum role) => Process.Start(new ProcessStartInfo("xvfb-run", ["--auto-servernum", "--server-args=-screen 0 1280x720x24",
        "dotnet", typeof(PlayerProcess).Assembly.Location, name, $"http://127.0.0.1:{port}", $"{role}", folder])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    /// <summary>Waits for the player's next message.</summary>
    public T Receive<T>()
    {
        var line = process.StandardOutput.ReadLineAsync().WaitAsync(timeout).GetAwaiter().GetResult();
        return JsonSerializer.Deserialize<T>(line ?? throw new InvalidOperationException($"The game of {name} ended too early"))!;
    }

    /// <summary>Lets the player continue.</summary>
    /// <param name="word">What the player needs to know to continue.</param>
    public void LetContinue(string word = "") => process.StandardInput.WriteLine(word);

    /// <summary>
    /// Ends the player's game, and reports if that went wrong, for example because of a crash. A player who is still waiting for something reports
    /// that first.
    /// </summary>
    public void Dispose()
    {
        process.StandardInput.Close();
        if (!process.WaitForExit(timeToEnd)) process.Kill(entireProcessTree: true);
        process.WaitForExit();
        if (process.ExitCode != 0) Log.Error($"The game process of {name} ended with exit code {process.ExitCode}");
        process.Dispose();
    }
}
