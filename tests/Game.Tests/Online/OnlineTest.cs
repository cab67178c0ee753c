using Stage.Drawing;
using Stage.Testing;
using VL2.Online;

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
}
