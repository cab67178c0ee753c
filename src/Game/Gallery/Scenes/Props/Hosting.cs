using VL2.Accounts;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Gallery.Scenes;

/// <summary>Lets two friends play on this machine as long as the node is there.</summary>
internal sealed class Hosting : Land, IOwnServer
{
    public Hosting()
    {
        ChosenServer.own = this;
        GuestsManager.instance.UpdateTick(0); // it looks,
        GuestsManager.instance.UpdateTick(0); // and sees
    }

    public bool isOpen { get; set; } = true;

    public bool hasMoved => false;

    public Task<Uri> Find() => Task.FromResult(new Uri("http://127.0.0.1:4670"));

    public Task<PresentPerson[]> FindOthers(long person)
        => Task.FromResult<PresentPerson[]>([new(1002, "Mighty Hedgehog", isFighting: true), new(1003, "Ludmila", isFighting: false)]);

    protected override void OnDestroyed()
    {
        ChosenServer.own = null;
        GuestsManager.instance.Destroy();
    }
}
