extern alias game;
using KX.Content;
using Server.Battles;
using Server.Economy;
using Server.Machines;
using Server.Store;
using VL2.ServerApi;
using ServerContentCheck = game::VL2.Database.ServerContentCheck;

namespace Server.Web;

/// <summary>A whole server: its store, the game server and the web server.</summary>
public sealed class RunningServer : IDisposable
{
    /// <summary>How long the server waits after its start before it prepares matches, so that the game can show its menu first.</summary>
    private static readonly TimeSpan afterStart = TimeSpan.FromSeconds(3);

    private readonly ServerFolder? folder;
    private readonly Task<GameServer> gameServer;
    private readonly CancellationTokenSource end = new();
    private ServerOptions options;

    /// <summary>The web server; null if it couldn't be restarted.</summary>
    private WebServer? web;

    public int port => options.port;

    /// <param name="open">Opens the store and the connection to other servers. This class closes both in the end.</param>
    public RunningServer(ServerOptions options, Func<(IStore store, OtherServers otherServers)> open) : this(options, open, folder: null) { }

    private RunningServer(ServerOptions options, Func<(IStore store, OtherServers otherServers)> open, ServerFolder? folder)
    {
        (this.folder, this.options) = (folder, options);
        // long calculations can keep a thread for each processor busy, and other threads must be available at once
        ThreadPool.GetMinThreads(out var workers, out var ports); // the program may have asked for more
        ThreadPool.SetMinThreads(int.Max(workers, 2 * Environment.ProcessorCount), int.Max(ports, 2 * Environment.ProcessorCount));
        var content = ServerContent.Find(Path.Combine(options.folder, "content"));
        gameServer = Task.Run(() => Create(options, content, open)); // while the web server starts
        try
        {
            web = new WebServer(gameServer, options);
            this.options = options with { port = web.port };
            gameServer.GetAwaiter().GetResult();
        }
        catch
        {
            web?.Dispose();
            if (gameServer.ContinueWith(ended => ended.IsCompletedSuccessfully).Result) gameServer.Result.Dispose();
            throw;
        }
        folder?.StorePort(port);
        gameServer.Result.Join(options.host, port, options.mostPeople);
        Prepare();
    }

    /// <summary>Starts a server with the data in its folder. Null if another process uses this folder.</summary>
    /// <exception cref="IOException">Another program has the port, or a file in the folder can't be used.</exception>
    public static RunningServer? TryStart(ServerOptions options)
    {
        if (ServerFolder.TryTake(options.folder) is not { } folder) return null;
        try
        {
            return new RunningServer(options, () => (new SqliteStore(options.folder), new NoOtherServers()), folder);
        }
        catch
        {
            folder.Dispose();
            throw;
        }
    }

    /// <summary>
    /// Opens the server to other machines in the network, or closes it to them. A change ends all connections, and the clients reconnect by
    /// themselves.
    /// </summary>
    /// <exception cref="IOException">Another program uses the port. The server stays closed to others, and the next call tries again.</exception>
    public void SetOpen(bool isOpen)
    {
        if (web != null && options.isOpen == isOpen) return;
        web?.Dispose();
        web = null;
        try
        {
            Listen(isOpen);
        }
        catch (IOException) when (isOpen)
        {
            Listen(isOpen: false);
            throw;
        }
    }

    /// <inheritdoc cref="GameServer.isShared"/>
    public bool isShared { set => gameServer.Result.isShared = value; }

    /// <inheritdoc cref="MatchServer.Empty"/>
    public Task Empty() => gameServer.Result.matches.Empty();

    /// <inheritdoc cref="GameServer.awaitsTransfer"/>
    public bool awaitsTransfer => gameServer.Result.awaitsTransfer;

    public OnlinePlayer[] FindOtherPlayers(long person) => gameServer.Result.matches.FindOtherPlayers(person);

    private static async Task<GameServer> Create(ServerOptions options, ServerContent? content, Func<(IStore store, OtherServers otherServers)> open)
    {
        // the two slow parts of the start run side by side
        var economy = Task.Run(() => content == null ? EconomyReader.Load() : EconomyReader.Load(content, ServerContentCheck.Run(content)));
        var (store, otherServers) = open();
        try
        {
            return new GameServer(store, economy: await economy, otherServers: otherServers, content: content,
                owner: Describe(options, otherServers.own))
            { isShared = !options.isHome || options.isOpen, certificate = options.address?.Scheme == Uri.UriSchemeHttps ? new() : null };
        }
        catch
        {
            otherServers.Dispose();
            store.Dispose();
            throw;
        }
    }

    /// <summary>Loads data in the background, so that the first calls and matches don't have to wait for it.</summary>
    private void Prepare()
    {
        Task.Run(gameServer.Result.owner.notices.Check).LogErrors("The news can't be read");
        Task.Run(() => gameServer.Result.records).LogErrors("The records can't be read"); // the first calls need the heroes' skills from them
        Task.Delay(afterStart, end.Token).ContinueWith(_ => gameServer.Result.matches.Prepare(), end.Token, default, TaskScheduler.Default)
            .LogErrors("The data for matches can't be loaded"); // not a timer, where an exception would end the process
    }

    /// <summary>The owner's settings, from the command line and from files in the data folder.</summary>
    /// <param name="server">The number of this server.</param>
    private static OwnerSettings Describe(ServerOptions options, int server)
    {
        return new()
        {
            wantsAccounts = options.wantsAccounts,
            isHome = options.isHome,
            notices = new(PathOf("news")),
            announcement = new(options.isHome ? null : PathOf("announcement.json")),
            administrators = new(PathOf("administrators.txt")),
            silenced = new(PathOf("silenced.txt")),
            removed = new(PathOf("removed.txt")),
            passwordResets = new(PathOf("forgotten.txt")),
            statistics = options.wantsStatistics ? new(PathOf("statistics"), server) : null,
        };

        string PathOf(string name) => Path.Combine(options.folder, name);
    }

    private void Listen(bool isOpen)
    {
        options = options with { isOpen = isOpen };
        web = new WebServer(gameServer, options);
    }

    public void Dispose()
    {
        end.Cancel();
        gameServer.Result.matches.CloseRooms();
        web?.Dispose();
        gameServer.Result.Dispose();
        folder?.Dispose();
        end.Dispose();
    }
}
