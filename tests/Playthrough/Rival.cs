using System.Diagnostics;
using System.Text.Json;
using KX.Engine;

namespace Playthrough;

/// <summary>One of several people who play with each other: a process of its own, at a display of its own.</summary>
internal sealed class Rival : IDisposable
{
    /// <summary>How long anything may take, which is much longer than all that they do together, and how long their end.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(4), timeToEnd = TimeSpan.FromSeconds(20);

    private readonly string name, folder = Directory.CreateTempSubdirectory("velmora-").FullName;
    private readonly int port;
    private Process process;

    /// <param name="port">The port by which they reach the server.</param>
    public Rival(string name, int port, Enum role)
    {
        (this.name, this.port) = (name, port);
        process = Start(role);
    }

    /// <summary>Kills their game, and starts it again.</summary>
    public void Fall()
    {
        process.Kill(entireProcessTree: true);
        process.WaitForExit();
        process.Dispose();
        process = Start(Duelist.Role.ComesBack);
    }

    private Process Start(Enum role) => Process.Start(new ProcessStartInfo("xvfb-run", ["--auto-servernum", "--server-args=-screen 0 1280x720x24",
        "dotnet", typeof(Rival).Assembly.Location, name, $"http://127.0.0.1:{port}", $"{role}", folder])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    /// <summary>Waits for what they tell next.</summary>
    public T Hear<T>()
    {
        var line = process.StandardOutput.ReadLineAsync().WaitAsync(patience).GetAwaiter().GetResult();
        return JsonSerializer.Deserialize<T>(line ?? throw new InvalidOperationException($"{name} couldn't go on"))!;
    }

    /// <summary>Lets them go on.</summary>
    /// <param name="word">What they have to know to go on.</param>
    public void Nod(string word = "") => process.StandardInput.WriteLine(word);

    /// <summary>Ends their game, and tells if that went wrong, such as by a crash. A rival who still waits for something tells why first.</summary>
    public void Dispose()
    {
        process.StandardInput.Close();
        if (!process.WaitForExit(timeToEnd)) process.Kill(entireProcessTree: true);
        process.WaitForExit();
        if (process.ExitCode != 0) Log.Error($"The game of {name} has ended with code {process.ExitCode}");
        process.Dispose();
    }
}
