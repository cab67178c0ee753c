using System.Net.Sockets;
using System.Text;
using KX.Engine;
using Server.Store;
using VL2.ServerApi;

namespace Server.Web;

/// <summary>
/// The server inside the game. If several copies of the game use the same folder, one of them runs the server for all. When that copy ends, another
/// one takes over at the same port.
/// </summary>
public sealed class EmbeddedServer : IDisposable
{
    /// <summary>For how many seconds the server tries to open itself to others while another program uses its port.</summary>
    private const int LongestWait = 5;

    private static readonly TimeSpan look = TimeSpan.FromMilliseconds(200), afterFault = TimeSpan.FromSeconds(1);

    /// <summary>How many of the next ports the server tries if the usual one is taken.</summary>
    private const int SparePorts = 4;

    private readonly string openMarkerPath;
    private readonly Queue<int> otherPorts;
    private readonly CancellationTokenSource end = new();
    private readonly Task running;
    private volatile TaskCompletionSource<int> found = Await();
    private ServerOptions options;

    /// <summary>Why the server couldn't start the last time. This was already logged, and isn't logged again.</summary>
    private string? lastError;

    /// <summary>The server, if this copy of the game runs it.</summary>
    private volatile RunningServer? mine;

    /// <summary>
    /// The port of the server, as soon as it can be reached. If the server can't start, the task fails, and this property returns a new task for the
    /// next try.
    /// </summary>
    public Task<int> port => found.Task;

    /// <summary>Starts the server, or looks for a running one, in the background.</summary>
    /// <param name="folder">The folder where the server stores its data. Copies of the game with the same folder share a server.</param>
    /// <param name="port">The port to try first, unless the folder contains the port from the last time.</param>
    public EmbeddedServer(string folder, int port = Constants.DefaultPort)
    {
        otherPorts = new([.. Enumerable.Range(port, port == 0 ? 0 : SparePorts + 1), 0]);
        options = new ServerOptions { folder = folder, port = ServerFolder.FindPort(folder) ?? otherPorts.Dequeue(), isHome = true };
        openMarkerPath = Path.Combine(folder, "open");
        running = Task.Run(Run);
    }

    /// <summary>
    /// Whether players on other machines in the network may use the server. This is stored as a file in the server's folder, so that all copies of
    /// the game share the setting.
    /// </summary>
    public bool isOpen
    {
        get => File.Exists(openMarkerPath);
        set
        {
            try
            {
                if (value) File.Create(openMarkerPath).Dispose();
                else File.Delete(openMarkerPath);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Warning("The game's own server can't be opened to the network, or closed: " + error.Message);
            }
        }
    }

    /// <summary>
    /// The other players at this server who have the game open, or play a match. Empty if another copy of the game runs the server.
    /// </summary>
    public OnlinePlayer[] FindOtherPlayers(long person) => mine?.FindOtherPlayers(person) ?? [];

    public void Dispose()
    {
        end.Cancel();
        running.Wait();
        end.Dispose();
    }

    private async Task Run()
    {
        while (!end.IsCancellationRequested)
        {
            try
            {
                using var server = RunningServer.TryStart(options with { isOpen = isOpen });
                if (server != null) await Host(server);
                else if (!found.Task.IsCompleted) await FindOther();
                await Wait(look);
            }
            catch (Exception error)
            {
                if (TakeNextPort(error)) continue;
                GiveUp(error);
                await Wait(afterFault);
            }
        }
    }

    private async Task Host(RunningServer server)
    {
        mine = server;
        found.TrySetResult(server.port);
        try
        {
            await OpenAndClose(server);
        }
        finally
        {
            mine = null;
        }
    }

    /// <summary>
    /// Keeps the server open to other machines while <see cref="isOpen"/> is set, or while a player can move to another machine by a code. Runs until
    /// the game ends.
    /// </summary>
    private async Task OpenAndClose(RunningServer server)
    {
        for (var waited = 0; !end.IsCancellationRequested;)
        {
            try
            {
                server.isShared = isOpen;
                server.SetOpen(isOpen || server.awaitsTransfer);
                waited = 0;
                await Wait(look);
            }
            catch (IOException error)
            {
                if (waited == 0) Log.Info($"Other machines can't connect yet, because another program uses port {server.port}: {error.Message}");
                if (++waited == LongestWait)
                {
                    Log.Warning("The game's own server isn't opened to the network: " + error.Message);
                    isOpen = false;
                }
                await Wait(afterFault);
            }
        }
    }

    /// <summary>Chooses another port after a failed start, unless the game already uses the current one.</summary>
    private bool TakeNextPort(Exception error)
    {
        if (error is not (IOException or SocketException) or NewerFormatException || found.Task.IsCompleted) return false;
        if (!otherPorts.TryDequeue(out var other)) return false;
        Log.Info($"The game's own server can't use port {options.port}, and tries another one: {error.Message}");
        options = options with { port = other };
        return true;
    }

    /// <summary>Logs why the server can't start, and lets the task of <see cref="port"/> fail.</summary>
    private void GiveUp(Exception error)
    {
        var text = SqliteFile.Explain(error);
        if (text != lastError) Log.Warning("The game's own server can't start: " + text);
        lastError = text;
        if (found.Task.IsCompleted) return;
        var waiting = found;
        found = Await();
        waiting.SetException(error);
    }

    /// <summary>
    /// Looks for the server that another copy of the game runs, at the port that is stored in the folder. The answer is checked, because that copy
    /// can have ended, and another program can use the port.
    /// </summary>
    private async Task FindOther()
    {
        if (ServerFolder.FindPort(options.folder) is not { } port) return;
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(1) };
        var request = JSON.Serialize(new RequestData<ModelTO>(new CheckServerTO()));
        using var body = new StringContent(request, Encoding.UTF8, "application/json");
        try
        {
            using var answer = await client.PostAsync($"http://127.0.0.1:{port}/v/checkServer", body, end.Token);
            var text = await answer.Content.ReadAsStringAsync(end.Token);
            if (JSON.Deserialize<ResponseData<CheckServerResponseTO>>(text) is not { error: null, data: not null }) return;
            options = options with { port = port };
            found.TrySetResult(port);
        }
        catch (Exception error) when (error is HttpRequestException or SocketException or OperationCanceledException) { }
    }

    private static TaskCompletionSource<int> Await() => new(TaskCreationOptions.RunContinuationsAsynchronously);

    private Task Wait(TimeSpan time) => Task.Delay(time, end.Token).ContinueWith(_ => { }, TaskScheduler.Default);
}
