/*
 * Sends requests about the forge and hero inventories, with the server paths written out in the
 * methods. Requests without parameters pass null where the others pass a transfer object, and the
 * answer comes back through the optional callback.
 */
using VL2.ServerApi;

namespace VL2.Online;

// The forge, and what heroes wear.
public sealed partial class NetworkManager
{
    public static void GetForgeData(Action<ResponseData<ForgeTO>>? callback = null) => Call("v/db/forge", null, callback);

    public static void TakeArtifactFromForge(Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call("v/forge/artifact/take", null, callback);

    public static void SpeedUpArtifactBuilding(Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call("v/forge/artifact/speedup", null, callback);

    /// <summary>
    /// Sends only the artifact's id, so the caller learns what came of it from the response.
    /// </summary>
    public static void DecomposeArtifact(long artifactId, Action<ResponseData<DecomposeArtifactResponseTO>>? callback = null)
        => Call("v/forge/artifact/decompose", new InventorySprayTO { id = artifactId }, callback);

    public static void UpgradeForge(Action<ResponseData<ForgeExtendedResponseTO>>? callback = null)
        => Call("v/forge/upgrade", null, callback);

    public static void GetHeroInventoryData(Action<ResponseData<HeroInventoryTO.HeroInventoryDataTO>>? callback = null)
        => Call("v/db/inventory", null, callback);

    /// <summary>
    /// A cell is identified by hero, row and column together. Row and column are both ints, so
    /// swapping them would compile and ask for another cell.
    /// </summary>
    public static void BuyInventoryCell(long heroId, int row, int column,
        Action<ResponseData<HeroInventoryBuyCellResponseTO>>? callback = null)
        => Call("v/inventory/buy-cell",
            new HeroInventorBuyCellRequestTO { heroId = heroId, row = row, column = column }, callback);

    /// <summary>What a hero has taken off and put on, with at most one merge and one thing taken apart.</summary>
    public static void SyncInventory(HeroInventorySyncRequestTO changes, Action<ResponseData<ModelTO>>? callback = null)
        => Call("v/inventory/sync-inventory", changes, callback);

    /// <summary>
    /// Passes the caller's request on unchanged, so whatever it selects has to be filled in
    /// beforehand.
    /// </summary>
    public static void GetHeroInventoryStorage(UserInventoryStorageRequestTO request,
        Action<ResponseData<UserItemStorageTO>>? callback = null)
        => Call("v/inventory/storage/get", request, callback);
}
