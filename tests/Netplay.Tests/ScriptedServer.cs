using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

/// <summary>A client with a server in the same process, which sends only what a test tells it to send.</summary>
internal sealed class ScriptedServer
{
    /// <summary>The time of both clocks.</summary>
    public long now = 100_000;
    public readonly List<Message> heard = [];
    public readonly MultiplayerManager manager;

    /// <summary>The client's match on this connection.</summary>
    public readonly MatchClient match;

    public ScriptedServer()
    {
        manager = new(new LocalConnection(Accept, () => now), () => now) { findAddress = callback => callback(way) };
        match = manager.BeginMatch();
        Connect();
    }

    /// <summary>Whether the server sends nothing at all. Otherwise, it answers questions about the time.</summary>
    public bool isSilent { get; set; }

    /// <summary>Whether the server refuses new connections.</summary>
    public bool isGone { get; set; }

    /// <summary>The server to connect to, according to other servers.</summary>
    public MatchAddress? way { get; set; }

    public AcceptedLocalClient client { get; private set; } = null!;

    public void Connect() => manager.Connect(new("here", 0, "ticket"));

    public void Say(string name, string text = "") => client.Send(new(name, text));

    public void Say(string name, object record) => Say(name, JSON.Serialize(record));

    public void Run(long milliseconds, long? battleTick = 0)
    {
        for (var end = now + milliseconds; now < end; now += 100) manager.Update(battleTick);
    }

    private void Accept(AcceptedLocalClient client)
    {
        this.client = client;
        if (isGone) client.Close();
        client.onMessage = message =>
        {
            heard.Add(message);
            if (message.func == MessageName.Ping && !isSilent) Say(MessageName.onPing, $"[{JSON.Deserialize<PingTO>(message.msg)!.ms},{now}]");
        };
    }
}
