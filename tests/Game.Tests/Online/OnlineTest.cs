using Stage.Drawing;
using Stage.Testing;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

/// <summary>
/// For tests of what the game asks of its server. One of the test's own takes the place of the network, and nobody has played before.
/// </summary>
public abstract class OnlineTest<TServer> : IDisposable where TServer : HttpMessageHandler, new()
{
    protected readonly Driver driver = new();
    protected readonly TServer server = new();
    protected readonly Pictures pictures = GameContent.Load();

    protected OnlineTest() => HttpSender.Use(server);

    public virtual void Dispose() => server.Dispose();

    /// <summary>Takes the place of a match server that lets the game in, and from then on only listens.</summary>
    protected static void Listen(LocalClient client, Action<Message> hear)
    {
        client.onMessage = message =>
        {
            if (message.func != MessageName.Ping) hear(message);
            else client.Send(new(MessageName.onPing, $"[{JSON.Deserialize<PingTO>(message.msg)!.ms},{GameClock.GetTimePassed()}]"));
        };
        client.Send(new(MessageName.Connected));
    }
}
