using System.Data.Common;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using KX.Engine;
using Microsoft.AspNetCore.Connections;
using Server.Store;

namespace Server.Web;

/// <summary>A server as a program of its own, which runs until somebody stops it.</summary>
public static class ServerProgram
{
    /// <summary>What the command line of the server asks for.</summary>
    /// <param name="people">The folder or database that contains the players' data, as text for messages.</param>
    /// <param name="start">Starts the server. Returns null if another server uses the same data.</param>
    public sealed record ServerArguments(ServerOptions options, string people, Func<RunningServer?> start);

    /// <param name="read">Reads the command line. Throws an <see cref="ArgumentException"/> if an option is unknown or has an invalid value.</param>
    /// <returns>The exit code.</returns>
    public static int Run(string[] arguments, string help, Func<string[], ServerArguments> read)
    {
        var code = TryRun(arguments, help, read);
        if (code != 0) KeepWindow();
        return code;
    }

    /// <summary>
    /// Keeps the console window open after an error, so that people can read the message. Windows opens a window for a program that is started by a
    /// double click, and closes the window at the end.
    /// </summary>
    private static void KeepWindow()
    {
        if (!OperatingSystem.IsWindows() || !Environment.UserInteractive || Console.IsErrorRedirected || CountPrograms(new uint[1], 1) != 1) return;
        Console.Error.WriteLine("\nEnter closes this window");
        Console.ReadLine();
    }

    /// <summary>How many programs share the console; 0 if there is no console.</summary>
    [DllImport("kernel32", EntryPoint = "GetConsoleProcessList")]
    private static extern uint CountPrograms(uint[] found, uint max);

    private static int TryRun(string[] arguments, string help, Func<string[], ServerArguments> read)
    {
        ServerArguments parsed;
        try
        {
            parsed = read(arguments);
        }
        catch (ArgumentException error)
        {
            Console.Error.WriteLine($"{error.Message}\n--help lists all options");
            return 2;
        }
        if (!parsed.options.wantsHelp) return Run(parsed);
        Console.WriteLine(help);
        return 0;
    }

    /// <summary>The addresses that players enter in the settings of their game.</summary>
    private static string DescribeAddresses(Uri? address, int port)
        => address != null ? $"{address}" : string.Join(" or ", LanAddresses.Find().Select(own => new IPEndPoint(own, port)));

    private static int Run(ServerArguments parsed)
    {
        OwnerLog.Begin();
        try
        {
            using var server = parsed.start();
            if (server == null)
            {
                Console.Error.WriteLine(
                    $"Another server already uses the players in {parsed.people}. End it first, or choose another folder with --data");
                return 1;
            }
            OwnerLog.Print($"Listening on port {server.port}{(parsed.options.isOpen ? ""
                : " of this machine")}, players are stored in {parsed.people}");
            if (parsed.options.isOpen) OwnerLog.Print($"Players can connect to {DescribeAddresses(parsed.options.address, server.port)}");
            AwaitEnd(server);
            OwnerLog.Print("Ended");
            return 0;
        }
        catch (InvalidDataException error) // the owner's files contain a mistake
        {
            Console.Error.WriteLine($"The server can't start until you correct these errors:\n{error.Message}");
            return 1;
        }
        catch (IOException error) when (error.InnerException is AddressInUseException)
        {
            Console.Error.WriteLine(
                $"Another program uses port {parsed.options.port}, perhaps a running game. End it first, or choose another port with --port");
            return 1;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or DbException or SocketException)
        {
            Log.Error($"The server can't start on port {parsed.options.port} with the players in {parsed.people}: {SqliteFile.Explain(error)}");
            return 1;
        }
        catch (Exception error) when (OldLinux.IsCause(error))
        {
            Console.Error.WriteLine(
                $"The server can't start on this version of Linux, which is too old. It needs one of these, or a later one: {OldLinux.Minimum}");
            return 1;
        }
    }

    /// <summary>Waits until the server is asked to stop, and all matches have ended. A second request stops it at once.</summary>
    private static void AwaitEnd(RunningServer server)
    {
        var stop = new TaskCompletionSource();
        var isAsked = false;
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        stop.Task.Wait();

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            if (Interlocked.Exchange(ref isAsked, true))
            {
                stop.TrySetResult();
                return;
            }
            OwnerLog.Print("The server ends when all matches are over. To end it at once, stop it again");
            server.Empty().ContinueWith(_ => stop.TrySetResult(), TaskScheduler.Default);
        }
    }
}
