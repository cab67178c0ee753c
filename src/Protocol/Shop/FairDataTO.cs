namespace VL2.ServerApi;

/// <summary>What the shop has today.</summary>
public sealed class FairDataTO : ModelTO
{
    public ItemTO[]? items;
    public CampaignTO[]? campaigns;
    public CardTO[]? cards;
    public SoulTO[]? souls;
    public ItemTO? hero90;
    public ShopFreePremiumTO? freePremium;
    public ChallengeTokenTO[]? challengeTokens;
    public ChallengeTokenTO[]? challengePoints;
    public ChallengeLevelTO[]? challengeLevels;
    public WeeklyTO? weekly;
    public int cardStepGold;
    public int soulStepGold;

    /// <summary>For <see cref="ExactGold"/>.</summary>
    public float gemsPerGold;
    public int validSec;
    public int rollPrice;
    public DailySaleTO? daily;
    public MultiplySaleTO? multiplySale;
    public EventPassTO[]? eventPass;
    public CooldownSaleTO? cooldownSale;

    /// <summary>A plain item.</summary>
    public class ItemTO : ModelTO
    {
        public long id;
        public int type;
        public int clientId;
        public int offerId;
        public string? key;
        public int gold;
        public int chestId;
        public int price;
        public int priceOld;
        public bool videoAdsPurchase;
        public CargoTO[]? data;
        public CargoTO[]? bonus;
        public int challengeId;
        public bool bestPrice;
        public bool mostPopular;
    }

    /// <summary>The way to a campaign.</summary>
    public sealed class CampaignTO : ItemTO
    {
        public AdsCostTO? ads;
    }

    public sealed class CardTO : ModelTO
    {
        public long id;
        public int heroId;
        public int skillId;
        public int step;
    }

    public sealed class SoulTO : ModelTO
    {
        public long id;
        public int heroId;
        public int step;
    }

    /// <summary>Challenge tokens or points for gems.</summary>
    public class ChallengeTokenTO : ModelTO
    {
        public long id;
        public int challengeId;
        public int clientId;
        public int count;
        public int priceGems;
        public bool bestPrice;
    }

    public sealed class ChallengeTokenWeeklyOfferTO : ChallengeTokenTO
    {
        public int buyTimes;
        public int buyTimesMax;
        public long secs;
    }

    public sealed class WeeklyTO : ModelTO
    {
        public ChallengeTokenWeeklyOfferTO[]? challengePoints;
    }

    public sealed class EventPassTO : ModelTO
    {
        public int id;
        public int challengeId;
        public int clientId;
        public int count;
        public int priceGems;
    }

    public sealed class ChallengeLevelTO : ModelTO
    {
        public long id;
        public int challengeId;
        public int clientId;
        public int count;
        public int priceGems;
    }

    public sealed class ShopFreePremiumTO : ModelTO
    {
        public long id;
        public int clientId;
        public int days;
    }

    /// <summary>Daily artifact items.</summary>
    public sealed class DailyTO : ModelTO
    {
        public ItemTO[]? items;
        public int endSeconds;

        public class ItemTO : ModelTO
        {
            public long id;
            public int clientId;
            public int gemsPrice;
            public int goldPrice;
            public bool priceByAdvertising;
            public int availablePurchaseCount = 2;
        }

        public sealed class GlyphTO : ItemTO
        {
            public int glyphs;
        }

        public sealed class ArtifactShardTO : ItemTO
        {
            public int rarity;
            public int count;
        }

        public sealed class ArtifactTO : ItemTO
        {
            public ArtifactItemTO? artifact;
        }
    }

    public sealed class DailySaleTO : ModelTO
    {
        public int endSeconds;
        public DailySaleItemTO[]? items;

        public sealed class DailySaleItemTO : ModelTO
        {
            public long slotId;
            public CostTO? cost;
            public bool isPurchased;
            public CargoTO[]? data;
        }
    }

    public sealed class MultiplySaleTO : ModelTO
    {
        public MultiplySaleItemTO[]? items;

        public sealed class MultiplySaleItemTO : ModelTO
        {
            public CargoTO[]? data;
            public CostTO? cost;
            public CostTO? multiplyCost;
            public CostTO? alternativeCosts;
            public CostTO? multiplyAlternativeCosts;
            public int count;
        }
    }

    public sealed class CooldownSaleTO : ModelTO
    {
        public CooldownSaleItemTO[]? items;
        public int costGemsForMinute;

        public sealed class CooldownSaleItemTO : ModelTO
        {
            public long slotId;
            public CostTO? cost;
            public long remainsAdsToSkip;
            public bool isPurchased;
            public long endSeconds;
            public CargoTO[]? data;
        }
    }
}
