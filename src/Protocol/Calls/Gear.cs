namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>The gear of heroes, and the forge.</summary>
    public static class Gear
    {
        public static readonly Call<ModelTO, HeroInventoryTO.HeroInventoryDataTO> GetRules = new("v/db/inventory") { isReadOnly = true };
        public static readonly Call<UserInventoryStorageRequestTO, UserItemStorageTO> GetStorage
            = new("v/inventory/storage/get") { isReadOnly = true };
        public static readonly Call<HeroInventorBuyCellRequestTO, HeroInventoryBuyCellResponseTO> BuyCell
            = new("v/inventory/buy-cell") { feature = FeatureId.Gear };
        public static readonly Call<HeroInventorySyncRequestTO, ModelTO> Sync = new("v/inventory/sync-inventory") { feature = FeatureId.Gear };

        public static readonly Call<ModelTO, ForgeTO> GetForge = new("v/db/forge") { isReadOnly = true };

        /// <summary>Starts to make an artifact.</summary>
        public static readonly Call<CreateArtifactRequestTO, ForgeExtendedResponseTO> CreateArtifact
            = new("v/forge/artifact/create") { feature = FeatureId.Forge };
        public static readonly Call<ModelTO, ForgeExtendedResponseTO> TakeArtifact = new("v/forge/artifact/take");
        public static readonly Call<ModelTO, ForgeExtendedResponseTO> SpeedUpArtifact = new("v/forge/artifact/speedup");
        public static readonly Call<InventorySprayTO, DecomposeArtifactResponseTO> DecomposeArtifact = new("v/forge/artifact/decompose");

        /// <summary>Buys room for one more artifact that no hero wears.</summary>
        public static readonly Call<ModelTO, ForgeExtendedResponseTO> BuyArtifactPlace
            = new("v/forge/artifact/buy-place") { feature = FeatureId.Forge };
        public static readonly Call<ModelTO, ForgeExtendedResponseTO> UpgradeForge = new("v/forge/upgrade") { feature = FeatureId.Forge };
    }
}
