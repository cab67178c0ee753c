using VL2.ServerApi;

namespace VL2.Online;

// Chests, and parcels that wait to be opened.
public sealed partial class NetworkManager
{
    public static void GetChestData(Action<ResponseData<ChestsConfigTO>>? callback = null)
        => Call(Calls.Rewards.GetChests, callback);

    public static void OpenCargo(int index, Action<ResponseData<OpenCargoResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenCargo, new IdTO { id = index }, callback);

    public static void OpenCargoAll(Action<ResponseData<OpenAllCargoesResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenAllCargoes, callback);

    /// <summary>The one that waits, before its time.</summary>
    public static void OpenExtraChest(Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenChestEarly, callback);

    public static void OpenCampaignChest(int seasonId, int id, Action<ResponseData<OpenCampaignCargoResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenCampaignChest, new CampaignChestTO { seasonId = seasonId, id = id }, callback);

    public static void StartChest(int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Rewards.StartChest, new IdTO { id = slotId }, callback);

    public static void OpenChest(int slotId, bool byGems, Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenChest, new OpenChestTO { id = slotId, byGems = byGems }, callback);
}
