using Server.Battles;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

/// <summary>Says to the match server what a test wants, and keeps what it hears.</summary>
internal sealed class TestClient(TestMatch match, Member member) : IClient
{
    private ushort order;

    public readonly Member member = member;
    public readonly List<Message> heard = [];

    /// <summary>Says where it is as a real one does.</summary>
    public bool isPlaying = true;

    /// <summary>What its match looks like at a tick.</summary>
    public Func<long, int> getHash = _ => 0;

    public bool isClosed { get; private set; }

    public byte player => member.players[0];

    /// <summary>The commands that it has heard from the others and from the server.</summary>
    public IEnumerable<NetworkPackage> commands => Hear(MessageName.onNotifyGame).Select(text => NetworkRPC.Deserialize(Convert.FromHexString(text)));

    void IClient.Send(Message message) => heard.Add(message);

    void IClient.Close() => isClosed = true;

    public IEnumerable<string> Hear(string name) => heard.Where(message => message.func == name).Select(message => message.msg);

    public IEnumerable<T> Hear<T>(string name) => Hear(name).Select(text => JSON.Deserialize<T>(text)!);

    public void Say(string name, ModelTO? record = null) => match.rules.Hear(member, new(name, record == null ? "" : JSON.Serialize(record)));

    /// <returns>The command as it travels.</returns>
    public string Give(NetworkPackage command)
    {
        var text = Convert.ToHexStringLower(NetworkRPC.Serialize(command));
        match.rules.Hear(member, new(MessageName.NotifyGame, text));
        return text;
    }

    /// <summary>A command that changes nothing in the match.</summary>
    public NetworkPackage Emotion(long tick)
        => new(new(tick, player, order++), NetworkGroup.Players, (ushort)(player + 1), "SendEmotion_RPC", [1]);

    public void Ping(long tick) => Say(MessageName.Ping, new PingTO { ms = 1, tick = (int)tick });
}
