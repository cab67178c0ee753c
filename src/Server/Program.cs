using System.Net.Sockets;
using System.Runtime.InteropServices;
using KX.Engine;
using Microsoft.Data.Sqlite;
using Server.Web;

ServerOptions options;
try
{
    options = ServerOptions.Read(args);
}
catch (ArgumentException error)
{
    Console.Error.WriteLine($"{error.Message}\n\n{ServerOptions.Help}");
    return 2;
}
if (options.wantsHelp)
{
    Console.WriteLine(ServerOptions.Help);
    return 0;
}
Log.Written += (level, text, error) => Console.Error.WriteLine($"{level}: {text} {error}");
try
{
    using var server = RunningServer.TryStart(options);
    if (server == null)
    {
        Console.Error.WriteLine($"Another server keeps the people in {options.folder}");
        return 1;
    }
    Console.WriteLine($"Listening on port {server.port}{(options.isOpen ? "" : " of this machine")}, people are in {options.folder}");
    using var stop = new ManualResetEventSlim();
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
    stop.Wait();
    return 0;

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        stop.Set();
    }
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException or SocketException)
{
    Console.Error.WriteLine($"The server can't start on port {options.port} with its people in {options.folder}: {error.Message}");
    return 1;
}
