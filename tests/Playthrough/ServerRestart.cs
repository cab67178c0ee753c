using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using KX.Engine;
using Server.Web;

namespace Playthrough;

/// <summary>
/// Kills a server, and starts it again after some seconds, as if its computer had restarted. Players who were in a battle, watched one or waited in a
/// room must then find out what has become of it, and be able to continue.
/// </summary>
internal static class ServerRestart
{
    /// <summary>
    /// The longest time in seconds, counted from the server's restart, until all players know what has happened. Games ask every ten seconds whether
    /// the server is back; on a busy computer, the server's start and the sign-ins can take as long again.
    /// </summary>
    private const double LongestDoubt = 30;

    private static readonly TimeSpan before = TimeSpan.FromSeconds(8), away = TimeSpan.FromSeconds(7);

    public static void Play()
    {
        var port = FindPort();
        var server = Start(port);
        try
        {
            using var fighter = new PlayerProcess("Maren", port, ReconnectingPlayer.Role.Fights);
            using var watcher = new PlayerProcess("Ada", port, ReconnectingPlayer.Role.Watches);
            using var host = new PlayerProcess("Robin", port, ReconnectingPlayer.Role.Waits);
            (PlayerProcess, string)[] people = [(fighter, "in a battle"), (watcher, "watching"), (host, "in a room")];
            foreach (var (person, _) in people) person.Receive<string>();
            fighter.LetContinue();
            host.LetContinue();
            watcher.LetContinue(fighter.Receive<string>());
            watcher.Receive<string>();
            host.Receive<string>();
            foreach (var (person, _) in people) person.LetContinue();
            Thread.Sleep(before);
            server.Kill();
            Thread.Sleep(away);
            server = Start(port);
            var back = DateTime.UtcNow;
            foreach (var (person, place) in people) Expect(person, place, back);
        }
        finally
        {
            server.Kill();
        }
    }

    /// <summary>Runs the server in a process of its own, which ends only by being killed.</summary>
    public static void Serve(int port, string folder)
    {
        using var server = RunningServer.TryStart(new() { port = port, folder = folder });
        Thread.Sleep(Timeout.Infinite);
    }

    private static void Expect(PlayerProcess person, string place, DateTime back)
    {
        var knows = (person.Receive<DateTime>() - back).TotalSeconds;
        person.LetContinue();
        var goesOn = (person.Receive<DateTime>() - back).TotalSeconds;
        person.LetContinue();
        Console.WriteLine($"Server restart: the player who was {place} was told after {knows:0.0} seconds, and could continue after {goesOn:0.0}");
        if (goesOn > LongestDoubt) throw new InvalidOperationException($"The player who was {place} had to wait too long");
    }

    /// <summary>Finds a free port, which both runs of the server then use.</summary>
    private static int FindPort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private static Process Start(int port)
        => Process.Start("dotnet", [typeof(ServerRestart).Assembly.Location, "server", $"{port}", Path.Combine(DataFolder.Path, "people")]);
}
