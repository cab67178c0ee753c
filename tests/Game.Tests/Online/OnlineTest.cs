using KX;
using Stage.Testing;
using VL2.Chat;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace Game.Tests.Online;

/// <summary>
/// For tests of what the game asks of its server. One of the test's own takes the place of the network, and nobody has played before.
/// </summary>
public abstract class OnlineTest<TServer> : IDisposable where TServer : HttpMessageHandler, new()
{
    protected readonly Driver driver = new();
    protected readonly TServer server = new();

    protected OnlineTest()
    {
        Forget(); // an earlier test may have left questions that would be asked here
        DatabaseManager.LoadIfNeeded();
        HttpSender.Use(server);
    }

    public virtual void Dispose()
    {
        NoNetwork.Use();
        LineManager.OpenLine = () => new TcpConnector();
        HttpSender.clock = TimeProvider.System;
        Forget();
        server.Dispose();
    }

    private static void Forget()
    {
        Coroutines.StopAll();
        PopupQueue.instance.Destroy();
        TrophyRoadManager.instance.Destroy();
        SeasonPassManager.instance.Destroy();
        ChatManager.instance.Destroy();
        CustomGameManager.instance.Destroy();
        LineManager.instance.Destroy();
        OfflineManager.instance.Destroy();
        ServerTables.instance.Destroy();
        NetworkManager.instance.Destroy();
        LocalSocialManager.instance.Destroy();
        UsersManager.LoadContext(null);
        PlayerPrefs.DeleteAll();
    }
}
