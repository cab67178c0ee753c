using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Netplay.Tests;

/// <summary>A client, and a server in the same process that says only what a test lets it say.</summary>
internal sealed class TalkingServer
{
    /// <summary>The time that both clocks show.</summary>
    public long now = 100_000;
    public readonly List<Message> heard = [];
    public readonly MultiplayerManager manager;

    /// <summary>The match of the client on this line.</summary>
    public readonly MatchClient match;

    public TalkingServer()
    {
        manager = new(new LinePair(Accept, () => now), () => now) { findWay = hear => hear(way) };
        match = manager.BeginMatch();
        Connect();
    }

    /// <summary>Whether the server is silent. Otherwise it tells the time.</summary>
    public bool isSilent { get; set; }

    /// <summary>Whether the server lets nobody in any more.</summary>
    public bool isGone { get; set; }

    /// <summary>Where the line shall lead, as others say.</summary>
    public MatchAddress? way { get; set; }

    public LocalClient client { get; private set; } = null!;

    public void Connect() => manager.Connect(new("here", 0, "ticket"));

    public void Say(string name, string text = "") => client.Send(new(name, text));

    public void Say(string name, object record) => Say(name, JSON.Serialize(record));

    public void Run(long milliseconds, long? battleTick = 0)
    {
        for (var end = now + milliseconds; now < end; now += 100) manager.Update(battleTick);
    }

    private void Accept(LocalClient client)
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
