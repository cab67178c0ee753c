using System.Collections.Concurrent;
using System.Text.Json;
using KX.Engine;

namespace Server.Machines;

/// <summary>
/// The other servers that share this server's players. Messages are sent with <see cref="Send"/>, and received by the handlers that were added with
/// <see cref="Subscribe"/>. Messages from the same server arrive in the order in which they were sent.
/// </summary>
public abstract class OtherServers : IDisposable
{
    private static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    private readonly ConcurrentDictionary<string, Action<int, string>> listeners = new();
    private readonly ConcurrentDictionary<string, Type> subjects = new();

    private readonly ServerRequests serverRequests;
    private volatile Func<ServerInfo>? describe;

    protected OtherServers() => serverRequests = new(this);

    /// <summary>The number of this server.</summary>
    public abstract int own { get; }

    /// <summary>All other running servers. The list is updated every second.</summary>
    public abstract IReadOnlyCollection<ServerInfo> all { get; }

    /// <summary>Raised when one of the others has shut down, or doesn't answer any more.</summary>
    public event Action<ServerInfo>? ServerLost;

    /// <summary>
    /// Raised when messages from other servers may have been lost, for instance while this server was cut off. Everything that depends on such
    /// messages has to be read again.
    /// </summary>
    public event Action? Missed;

    /// <summary>Raised when this server works again after the other servers had given it up, for instance because its machine had hung.</summary>
    public event Action? Recovered;

    /// <summary>
    /// Whether this server can't reach the others, or couldn't a moment ago. Then it may be its own fault if players are disconnected.
    /// </summary>
    public virtual bool isCutOff => false;

    /// <summary>This server as the other servers know it; null if it hasn't joined them.</summary>
    public ServerInfo? self => describe?.Invoke();

    /// <summary>Registers this server with the others.</summary>
    /// <param name="describe">Returns the current state of this server. Called every second.</param>
    public virtual void Join(Func<ServerInfo> describe) => this.describe = describe;

    /// <param name="message">The message. Handlers are found by its class.</param>
    /// <param name="to">The number of the receiving server; null for all other servers.</param>
    public abstract void Send<T>(T message, int? to = null) where T : notnull;

    /// <param name="handler">
    /// Called with the number of the sending server, and the message. All later messages wait until it returns, so it mustn't take long.
    /// </param>
    public void Subscribe<T>(Action<int, T> handler) where T : notnull
    {
        if (subjects.GetOrAdd(typeof(T).Name, typeof(T)) != typeof(T))
            throw new ArgumentException($"Another type of message is already called {typeof(T).Name}");
        Action<int, string> listener = (from, text) => handler(from, Read<T>(text));
        listeners.AddOrUpdate(typeof(T).Name, listener, (_, others) => others + listener);
    }

    /// <summary>
    /// Asks another server. If the connection is lost for a moment, the question is repeated, and the other server may handle it twice.
    /// </summary>
    /// <exception cref="IOException">The other server has shut down, or can't answer now.</exception>
    public Task<TAnswer> Ask<TQuestion, TAnswer>(TQuestion question, int server) where TQuestion : notnull
        => serverRequests.Ask<TQuestion, TAnswer>(question, server);

    /// <summary>Asks all others. Those that can't answer are left out.</summary>
    public async Task<(ServerInfo server, TAnswer answer)[]> AskAll<TQuestion, TAnswer>(TQuestion question) where TQuestion : notnull
    {
        var answers = await Task.WhenAll(all.Select(async server =>
        {
            try
            {
                return [(server, await Ask<TQuestion, TAnswer>(question, server.number))];
            }
            catch (Exception error) when (error is IOException or InvalidOperationException) // the server has ended, or can't answer the question
            {
                return Array.Empty<(ServerInfo, TAnswer)>();
            }
        }));
        return [.. answers.SelectMany(answer => answer)];
    }

    /// <summary>Asks all others, and returns one that answers with true; null if none does.</summary>
    public async Task<ServerInfo?> Find<TQuestion>(TQuestion question) where TQuestion : notnull
        => Array.Find(await AskAll<TQuestion, bool>(question), other => other.answer).server;

    /// <summary>Adds the handler for a question of the others.</summary>
    public void Answer<TQuestion, TAnswer>(Func<TQuestion, Task<TAnswer>> answer) where TQuestion : notnull => serverRequests.Add(answer);

    public abstract void Dispose();

    protected internal static string Write<T>(T message) => JsonSerializer.Serialize(message, options);

    protected internal static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, options)!;

    /// <param name="subject">The name of the message's class. Unknown ones, for example from a newer program, are ignored.</param>
    protected void OnMessage(int from, string subject, string text)
    {
        if (listeners.TryGetValue(subject, out var handler)) Try(() => handler(from, text));
    }

    protected void OnServerLost(ServerInfo server) => Try(() => ServerLost?.Invoke(server));

    protected void OnMissed() => Try(() => Missed?.Invoke());

    protected void OnRecovered() => Try(() => Recovered?.Invoke());

    private static void Try(Action handler)
    {
        try
        {
            handler();
        }
        catch (Exception error)
        {
            Log.Error("A message from another server couldn't be handled", error);
        }
    }
}

/// <summary>Used by a server that shares its players with no others.</summary>
public sealed class NoOtherServers : OtherServers
{
    public override int own => 0;
    public override IReadOnlyCollection<ServerInfo> all => [];

    public override void Join(Func<ServerInfo> describe) { }

    public override void Send<T>(T message, int? to = null) { }

    public override void Dispose() { }
}
