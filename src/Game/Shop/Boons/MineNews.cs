using VL2.Profiles;
using VL2.UI;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Shop.Boons;

/// <summary>Opens the mine's window when there is a new load in it, once for each.</summary>
public sealed class MineNews() : FollowingManager<MineNews>(CallbackEventType.MinesChanged)
{
    private const string ToldKey = "Mine.Told";

    private bool isWaiting;

    /// <summary>How many loads of this mine the player was told of.</summary>
    private int told
    {
        get => (int)profile.binDataRaw.Get(ToldKey);
        set => profile.binDataRaw.Set(ToldKey, value);
    }

    private int dug => profile.mine.loads.Count(load => load.status != Status.NotCollected);

    private bool isNews => profile.mine.isReady && dug > told;

    protected override void Refresh()
    {
        if (dug < told) told = 0; // it is another mine
        if (isWaiting || !isNews) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, Show);
    }

    /// <summary>Shows the mine, unless the player has been there meanwhile and has taken everything.</summary>
    private void Show()
    {
        isWaiting = false;
        if (!isNews) return;
        told = dug;
        BoonScreen.Open(new MineBoon());
    }
}
