using VL2.Profiles;
using VL2.UI;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Shop.Boons;

/// <summary>Opens the mine's window once for each new load.</summary>
public sealed class MineNotifier() : PopupManager<MineNotifier>(PopupQueue.Urgency.Reward, CallbackEventType.MinesChanged)
{
    private const string ToldKey = "Mine.Told";

    /// <summary>The number of loads of the current mine that were announced.</summary>
    private int announcedLoad
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    protected override bool hasNews => profile.mine.isReady && dug > announcedLoad;

    private int dug => profile.mine.loads.Count(load => load.status != Status.NotCollected);

    protected override void Refresh()
    {
        if (profile.mine.loads.Length > 0 && dug < announcedLoad) announcedLoad = 0; // a new mine has been bought
        base.Refresh();
    }

    protected override void ShowNews()
    {
        announcedLoad = dug;
        BoonScreen.Open(new MineBoon());
    }
}
