using VL2.ServerApi;

namespace VL2.Online;

// Calls about chests that wait to be opened.
public sealed partial class NetworkManager
{
    public static void GetChestData(Action<ResponseData<ChestsConfigTO>>? callback = null)
        => Call(Calls.Rewards.GetChests, callback);

    /// <summary>Opens an unopened chest, and takes all rewards that wait for the player's medals.</summary>
    public static void OpenCargo(int index, Action<ResponseData<OpenCargoResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenCargo, new OpenCargoTO { id = index, withMedals = true }, callback);

    public static void OpenCargoAll(Action<ResponseData<OpenAllCargoesResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenAllCargoes, callback);

    public static void OpenCampaignChest(int seasonId, int id, Action<ResponseData<OpenCampaignCargoResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenCampaignChest, new CampaignChestTO { seasonId = seasonId, id = id }, callback);

    /// <summary>Gives one of the unopened chests to the smith, who improves it.</summary>
    public static void StartChest(int index, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Rewards.StartChest, new IdTO { id = index }, callback);

    /// <summary>Opens the chest that the smith has improved.</summary>
    public static void OpenChest(Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenChest, new OpenChestTO(), callback);

    /// <summary>Opens the smith's chest before it is ready.</summary>
    public static void OpenExtraChest(Action<ResponseData<DropItemResponseTO>>? callback = null)
        => Call(Calls.Rewards.OpenChestEarly, callback);
}
