using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Cluster;
using Server.Machines;

namespace Playthrough.ManyServers;

/// <summary>One of several servers with the same database. Each runs in a process of its own.</summary>
internal sealed partial class ClusterServer : IDisposable
{
    // Numbers of Linux signals.
    private const int Terminate = 15, Continue = 18, Stop = 19;

    private readonly Process process;
    private readonly ConcurrentQueue<string> log = new();

    /// <param name="folder">The owner's settings for all servers.</param>
    /// <param name="maxPeople">How many players this server takes before new ones are sent to another server.</param>
    /// <param name="isNewer">Whether it claims to be a newer version than the others.</param>
    public ClusterServer(string database, string folder, int maxPeople, bool isNewer = false)
    {
        string[] program = isNewer ? [typeof(ClusterServer).Assembly.Location, "newer"] : [typeof(ClusterDatabase).Assembly.Location];
        process = Process.Start(new ProcessStartInfo("dotnet",
            [.. program, "--database", database, "--data", folder, "--people", $"{maxPeople}", "--port", "0"])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        process.ErrorDataReceived += (_, output) =>
        {
            if (output.Data != null) log.Enqueue(output.Data);
        };
        process.BeginErrorReadLine();
        var greeting = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"A server didn't start: {string.Join('\n', log)}");
        port = int.Parse(Regex.Match(greeting, @"port (\d+)").Groups[1].Value, CultureInfo.InvariantCulture);
    }

    public int port { get; }

    /// <summary>The errors that the server has reported.</summary>
    public string notes => string.Join('\n', log);

    /// <summary>Runs the usual program with a higher version number.</summary>
    public static int RunNewer(string[] arguments)
    {
        ServerInfo.OwnProgram++;
        return (int)typeof(ClusterDatabase).Assembly.EntryPoint!.Invoke(null, [arguments])!;
    }

    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    /// <summary>Lets the server hang: no connection is closed, but nothing is answered any more.</summary>
    public void Hang() => _ = SendSignal(process.Id, Stop);

    /// <summary>Lets the server continue. It doesn't notice that any time has passed.</summary>
    public void Resume() => _ = SendSignal(process.Id, Continue);

    /// <summary>Shuts the server down in the same way as its owner would.</summary>
    /// <returns>Whether it has ended by itself and without an error.</returns>
    public async Task<bool> End(TimeSpan timeout)
    {
        _ = SendSignal(process.Id, Terminate);
        try
        {
            await process.WaitForExitAsync().WaitAsync(timeout);
        }
        catch (TimeoutException)
        {
            return false;
        }
        return process.ExitCode == 0;
    }

    public void Dispose()
    {
        Kill();
        process.Dispose();
    }

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int SendSignal(int process, int signal);
}
