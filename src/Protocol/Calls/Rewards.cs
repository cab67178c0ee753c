namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>Chests, gifts and other rewards.</summary>
    public static class Rewards
    {
        public static readonly Call<ModelTO, ChestsConfigTO> GetChests = new("v/db/chests") { isReadOnly = true };
        public static readonly Call<OpenCargoTO, OpenCargoResponseTO> OpenCargo = new("v/profile/openCargo");

        /// <summary>Opens all chests, and takes all waiting rewards on the roads of the season and of the heroes.</summary>
        public static readonly Call<ModelTO, OpenAllCargoesResponseTO> OpenAllCargoes = new("v/profile/openAllCargoes");
        public static readonly Call<CampaignChestTO, OpenCampaignCargoResponseTO> OpenCampaignChest = new("v/profile/openCampaignChest");

        /// <summary>Leaves a chest with the smith, who turns it into a better one.</summary>
        public static readonly Call<IdTO, ModelTO> StartChest = new("v/profile/startchest");
        public static readonly Call<OpenChestTO, DropItemResponseTO> OpenChest = new("v/profile/openchest");

        /// <summary>Opens the chest at the smith early, for gems.</summary>
        public static readonly Call<ModelTO, DropItemResponseTO> OpenChestEarly = new("v/market/chest/premature");
        public static readonly Call<ChallengesTO.RewardPlacementRequestTO, OpenCampaignCargoResponseTO> TakePlacement =
            new("v/profile/getPlacementReward");
        public static readonly Call<ModelTO, DropItemResponseTO> TakeDailyBonus = new("v/profile/getDailyBonusReward");

        /// <summary>Confirms which rewards and other news the player has seen.</summary>
        public static readonly Call<SeenNewsTO, ModelTO> ConfirmNews = new("v/profile/news/seen");

        /// <summary>Uses one of the small aids that are free each day.</summary>
        public static readonly Call<AdVideoTO, AdVideoResponseTO> TakeFreeUse = new("v/market/video");

        public static readonly Call<ModelTO, MinesTO> GetMines = new("v/market/mines/get") { isReadOnly = true };
        public static readonly Call<MineClaimRewardTO, MineClaimResponseTO> TakeFromMine = new("v/market/mines/claimDailyReward");
        public static readonly Call<ActivatePromoCodeRequestTO, ActivatePromoCodeResponseTO> RedeemCode = new("v/code/redeem");
    }
}
