namespace VL2.ServerApi;

public static partial class Calls
{
    /// <summary>The market, its daily wheel, and offers.</summary>
    public static class Shop
    {
        public static readonly Call<ModelTO, FairDataTO> GetMarket = new("v/market/fair") { isReadOnly = true, isShortLived = true };

        /// <summary>Replaces the cards and souls that the market offers.</summary>
        public static readonly Call<ModelTO, FairDataTO> RestockMarket = new("v/market/roll") { feature = FeatureId.Shop };

        public static readonly Call<BuyFairTO, FairBuyResponseTO> Buy = new("v/market/fair/buy");
        public static readonly Call<BuyFairChallengeTO, FairBuyResponseTO> BuyForEvent = new("v/market/fair/buyChallenge");
        public static readonly Call<BuyFairTO, ModelTO> BuyGold = new("v/market/buyGold") { feature = FeatureId.Shop };

        /// <summary>Returns the current state of the daily wheel.</summary>
        public static readonly Call<ModelTO, RouletteResponseTO> BeginRoulette = new("v/profile/rouletteInit") { isReadOnly = true };
        public static readonly Call<ModelTO, RouletteSpinResponseTO> SpinRoulette = new("v/profile/rouletteSpin") { feature = FeatureId.Shop };

        /// <summary>Takes one of the prizes that the wheel has drawn. The id is the index of the prize's field on the wheel.</summary>
        public static readonly Call<IdTO, RouletteCloseResponseTO> EndRoulette = new("v/profile/rouletteClose");

        public static readonly Call<OfferActivateTO, OffersTO> ActivateOffer = new("v/market/offer/activate");
    }
}
