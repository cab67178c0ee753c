using VL2.Profiles;
using VL2.UI;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Shop.Boons;

/// <summary>Opens the mine's window when there is a new load in it, once for each.</summary>
public sealed class MineNews() : PopupManager<MineNews>(PopupQueue.Urgency.Reward, CallbackEventType.MinesChanged)
{
    private const string ToldKey = "Mine.Told";

    /// <summary>How many loads of this mine the player was told of.</summary>
    private int told
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    protected override bool hasNews => profile.mine.isReady && dug > told;

    private int dug => profile.mine.loads.Count(load => load.status != Status.NotCollected);

    protected override void Refresh()
    {
        if (profile.mine.loads.Length > 0 && dug < told) told = 0; // it is another mine
        base.Refresh();
    }

    protected override void ShowNews()
    {
        told = dug;
        BoonScreen.Open(new MineBoon());
    }
}
