using VL2.ServerApi;

namespace VL2.Online;

// Chests, and parcels that wait to be opened.
public sealed partial class NetworkManager
{
    public static void GetChestData(Action<ResponseData<ChestsConfigTO>>? callback = null)
        => Call("v/db/chests", null, callback);

    public static void OpenCargo(int index, Action<ResponseData<OpenCargoResponseTO>>? callback = null)
        => Call("v/profile/openCargo", new IdTO { id = index }, callback);

    public static void OpenCargoAll(Action<ResponseData<OpenAllCargoesResponseTO>>? callback = null)
        => Call("v/profile/openAllCargoes", null, callback);

    /// <summary>The one that waits, before its time.</summary>
    public static void OpenExtraChest(Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call("v/market/chest/premature", null, callback);

    public static void OpenCampaignChest(int seasonId, int id, Action<ResponseData<OpenCampaignCargoResponseTO>>? callback = null)
        => Call("v/profile/openCampaignChest", new CampaignChestTO { seasonId = seasonId, id = id }, callback);

    public static void StartChest(int slotId, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/profile/startchest", new IdTO { id = slotId }, callback);

    public static void OpenChest(int slotId, bool byGems, Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call("v/profile/openchest", new OpenChestTO { id = slotId, byGems = byGems }, callback);
}
