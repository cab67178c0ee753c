using VL2.ServerApi;

namespace VL2.Online;

// Calls about the forge, and what heroes wear.
public sealed partial class NetworkManager
{
    public static void GetForgeData(Action<ResponseData<ForgeTO>>? callback = null) => Call(Calls.Gear.GetForge, callback);

    /// <summary>Starts making an artifact in the forge.</summary>
    public static void CreateArtifact(CreateArtifactRequestTO request, Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call(Calls.Gear.CreateArtifact, request, callback);

    /// <summary>Buys room for one more artifact that no hero wears.</summary>
    public static void BuyArtifactPlace(Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call(Calls.Gear.BuyArtifactPlace, callback);

    public static void TakeArtifactFromForge(Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call(Calls.Gear.TakeArtifact, callback);

    public static void SpeedUpArtifactBuilding(Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call(Calls.Gear.SpeedUpArtifact, callback);

    public static void DecomposeArtifact(long artifactId, Action<ResponseData<DecomposeArtifactResponseTO>>? callback = null)
        => Call(Calls.Gear.DecomposeArtifact, new InventorySprayTO { id = artifactId }, callback);

    public static void UpgradeForge(Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call(Calls.Gear.UpgradeForge, callback);

    public static void GetHeroInventoryData(Action<ResponseData<HeroInventoryTO.HeroInventoryDataTO>>? callback = null)
        => Call(Calls.Gear.GetRules, callback);

    public static void BuyInventoryCell(long heroId, int row, int column,
        Action<ResponseData<HeroInventoryBuyCellResponseTO>>? callback = null)
        => Call(Calls.Gear.BuyCell,
            new HeroInventorBuyCellRequestTO { heroId = heroId, row = row, column = column }, callback);

    /// <summary>Sends the changes to the gear of a hero. One request can contain at most one merge, and take apart only one kind of item.</summary>
    public static void SyncInventory(HeroInventorySyncRequestTO changes, Action<ResponseData<ModelTO>>? callback = null)
        => Call(Calls.Gear.Sync, changes, callback);

    public static void GetHeroInventoryStorage(UserInventoryStorageRequestTO request,
        Action<ResponseData<UserItemStorageTO>>? callback = null)
        => Call(Calls.Gear.GetStorage, request, callback);
}
