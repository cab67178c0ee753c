using Server.Machines;

namespace Server.Tests.Machines;

/// <summary>Simulates servers in the same process.</summary>
internal sealed class InProcessServers : OtherServers
{
    private readonly List<InProcessServers> known;
    private readonly Lock mutex = new();
    private Task last = Task.CompletedTask;

    public InProcessServers(List<InProcessServers> known)
    {
        this.known = known;
        known.Add(this);
        own = known.Count;
    }

    public override int own { get; }

    public override IReadOnlyCollection<ServerInfo> all => [.. known.Where(one => one != this).Select(one => one.self).OfType<ServerInfo>()];

    public override void Send<T>(T message, int? to = null)
    {
        var text = Write(message);
        foreach (var other in known.Where(one => one != this && (to ?? one.own) == one.own))
            other.Receive(() => other.OnMessage(own, typeof(T).Name, text));
    }

    /// <summary>Cuts this server off: messages that others send now are lost.</summary>
    public void BeCutOff() => Receive(OnMissed);

    /// <summary>Makes the others believe that this server is gone.</summary>
    public void BeGivenUp() => Receive(OnRecovered);

    public override void Dispose()
    {
        var ended = self;
        known.Remove(this);
        if (ended != null)
            foreach (var other in known) other.Receive(() => other.OnServerLost(ended));
    }

    /// <summary>Waits until this server has processed all messages.</summary>
    public void WaitForAll() => last.Wait();

    private void Receive(Action handle)
    {
        lock (mutex) last = last.ContinueWith(_ => handle(), TaskScheduler.Default);
    }
}
