using System.Collections.Concurrent;
using System.Text.Json;
using KX.Engine;

namespace Server.Machines;

/// <summary>
/// The other servers that serve the same people. A subject that is about people on all of them has a record for what they have to know, and says it
/// with <see cref="Tell"/>. Whoever listens with <see cref="Hear"/> gets it a moment later, and all that comes from one server in its order.
/// </summary>
public abstract class OtherServers : IDisposable
{
    private static readonly JsonSerializerOptions options = new() { IncludeFields = true };

    private readonly ConcurrentDictionary<string, Action<int, string>> listeners = new();
    private readonly ConcurrentDictionary<string, Type> subjects = new();

    private readonly Questions questions;
    private volatile Func<KnownServer>? describe;

    protected OtherServers() => questions = new(this);

    /// <summary>The number of this server.</summary>
    public abstract int own { get; }

    /// <summary>All other servers that are there, as they were a second ago.</summary>
    public abstract IReadOnlyCollection<KnownServer> all { get; }

    /// <summary>One of the others has ended, or has died.</summary>
    public event Action<KnownServer>? Gone;

    /// <summary>This server was cut off for a while. Whoever follows what others tell has to read it anew.</summary>
    public event Action? Missed;

    /// <summary>
    /// The others had given this server up, as when its machine has hung. People have heard there that all is lost which only this one knows.
    /// </summary>
    public event Action? GivenUp;

    /// <summary>Whether this server can't reach the others, or couldn't a moment ago. So it may be its own fault if people are away.</summary>
    public virtual bool isCutOff => false;

    /// <summary>This server as the others know it. Null before it has joined them, and if there can't be any.</summary>
    public KnownServer? self => describe?.Invoke();

    /// <summary>Lets the others know this server, too.</summary>
    /// <param name="describe">Says how this server is. It is asked each second.</param>
    public virtual void Join(Func<KnownServer> describe) => this.describe = describe;

    /// <param name="word">What they have to know. Its class is the subject.</param>
    /// <param name="to">The number of a server; all of them without it.</param>
    public abstract void Tell<T>(T word, int? to = null) where T : notnull;

    /// <param name="hear">Gets the number of the server that says it. All others wait until it's done, so what takes long is done elsewhere.</param>
    public void Hear<T>(Action<int, T> hear) where T : notnull
    {
        if (subjects.GetOrAdd(typeof(T).Name, typeof(T)) != typeof(T)) throw new ArgumentException($"Another subject is called {typeof(T).Name}");
        Action<int, string> listener = (from, text) => hear(from, Read<T>(text));
        listeners.AddOrUpdate(typeof(T).Name, listener, (_, others) => others + listener);
    }

    /// <summary>Asks one of the others, which may do it twice if this server asks again.</summary>
    /// <exception cref="IOException">It has ended, or can't answer now.</exception>
    public Task<TAnswer> Ask<TQuestion, TAnswer>(TQuestion question, int server) where TQuestion : notnull
        => questions.Ask<TQuestion, TAnswer>(question, server);

    /// <summary>Asks all others. Those that can't answer are left out.</summary>
    public async Task<(KnownServer server, TAnswer answer)[]> AskAll<TQuestion, TAnswer>(TQuestion question) where TQuestion : notnull
    {
        var answers = await Task.WhenAll(all.Select(async server =>
        {
            try
            {
                return [(server, await Ask<TQuestion, TAnswer>(question, server.number))];
            }
            catch (Exception error) when (error is IOException or InvalidOperationException) // it has just ended, or its program doesn't know this
            {
                return Array.Empty<(KnownServer, TAnswer)>();
            }
        }));
        return [.. answers.SelectMany(answer => answer)];
    }

    /// <summary>The first of the others that says yes to a question. Null if none does.</summary>
    public async Task<KnownServer?> Find<TQuestion>(TQuestion question) where TQuestion : notnull
        => Array.Find(await AskAll<TQuestion, bool>(question), other => other.answer).server;

    /// <summary>Lets others ask this server something.</summary>
    public void Answer<TQuestion, TAnswer>(Func<TQuestion, Task<TAnswer>> answer) where TQuestion : notnull => questions.Add(answer);

    public abstract void Dispose();

    protected internal static string Write<T>(T word) => JsonSerializer.Serialize(word, options);

    protected internal static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, options)!;

    /// <param name="subject">One that nobody here knows comes from a newer program.</param>
    protected void OnTold(int from, string subject, string text)
    {
        if (listeners.TryGetValue(subject, out var hear)) Try(() => hear(from, text));
    }

    protected void OnGone(KnownServer server) => Try(() => Gone?.Invoke(server));

    protected void OnMissed() => Try(() => Missed?.Invoke());

    protected void OnGivenUp() => Try(() => GivenUp?.Invoke());

    private static void Try(Action hear)
    {
        try
        {
            hear();
        }
        catch (Exception error)
        {
            Log.Error("What another server tells has led to a fault", error);
        }
    }
}

/// <summary>Stands in for the others at a server that has its people for itself.</summary>
public sealed class NoOtherServers : OtherServers
{
    public override int own => 0;
    public override IReadOnlyCollection<KnownServer> all => [];

    public override void Join(Func<KnownServer> describe) { }

    public override void Tell<T>(T word, int? to = null) { }

    public override void Dispose() { }
}
