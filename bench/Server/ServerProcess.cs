using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Bench;

/// <summary>The game server in a separate process, so that its memory and processor time are measured without those of its clients.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("velmora-bench-").FullName;
    private readonly Process process;

    /// <param name="database">The connection string for Npgsql; null to store the players in a local folder.</param>
    public ServerProcess(string? database = null)
    {
        var program = Path.Combine(AppContext.BaseDirectory, database == null ? "VelmoraServer.dll" : "VelmoraCluster.dll");
        string[] people = database == null ? [] : ["--database", database, "--host", "localhost"];
        process = Process.Start(new ProcessStartInfo("dotnet", [program, "--port", "0", "--data", folder, .. people])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        process.ErrorDataReceived += (_, output) => logLength += output.Data?.Length ?? 0;
        process.BeginErrorReadLine();
        var greeting = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server didn't start");
        port = int.Parse(Regex.Match(greeting, @"port (\d+)").Groups[1].Value, CultureInfo.InvariantCulture);
        client = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{port}/") };
    }

    public int port { get; }

    /// <summary>For calls to the server.</summary>
    public HttpClient client { get; }

    /// <summary>The processor time that the server has used so far.</summary>
    public TimeSpan work
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    /// <summary>The memory that the server uses now, in bytes.</summary>
    public long memory
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64;
        }
    }

    /// <summary>How many characters the server has written into its log.</summary>
    public long logLength { get; private set; }

    public void Dispose()
    {
        client.Dispose();
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
