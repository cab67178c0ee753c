using Stage.Drawing;
using Stage.Testing;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.ServerApi;

namespace Game.Tests.Online;

/// <summary>Base for tests of the requests that the game sends. The test's own server replaces the network, and there is no earlier player.</summary>
public abstract class OnlineTest<TServer> : IDisposable where TServer : HttpMessageHandler, new()
{
    protected readonly Driver driver = new();
    protected readonly TServer server = new();
    protected readonly Pictures pictures = GameContent.Load();

    protected OnlineTest() => HttpSender.Use(server);

    public virtual void Dispose() => server.Dispose();

    /// <summary>Acts as a match server that accepts the connection, and then only listens.</summary>
    protected static void Listen(AcceptedLocalClient client, Action<Message> hear)
    {
        client.onMessage = message =>
        {
            if (message.func != MessageName.Ping) hear(message);
            else client.Send(new(MessageName.onPing, $"[{JSON.Deserialize<PingTO>(message.msg)!.ms},{ConnectionClock.GetMonotonicTime()}]"));
        };
        client.Send(new(MessageName.Connected));
    }
}
