using VL2.Accounts;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>Simulates two friends on the server of this machine while the node exists.</summary>
internal sealed class HostedFriends : SceneBackground, IEmbeddedServer
{
    public HostedFriends()
    {
        ChosenServer.own = this;
        OwnServerPlayersManager.instance.UpdateTick(0); // the first update starts the request,
        OwnServerPlayersManager.instance.UpdateTick(0); // and the second processes the answer
    }

    public bool isOpen { get; set; } = true;

    public bool usesOtherPort => false;

    public Task<Uri> Find() => Task.FromResult(new Uri("http://127.0.0.1:4670"));

    public Task<OnlinePlayer[]> FindOtherPlayers(long userId)
        => Task.FromResult<OnlinePlayer[]>([new(1002, "Mighty Hedgehog", isFighting: true), new(1003, "Ludmila", isFighting: false)]);

    protected override void OnDestroyed()
    {
        ChosenServer.own = null;
        OwnServerPlayersManager.instance.Destroy();
    }
}
