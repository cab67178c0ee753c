namespace VL2.ServerApi;

/// <summary>The current offers for the player.</summary>
public sealed class OffersTO : ModelTO
{
    public OfferTO[]? items;

    /// <summary>One offer, or one step of an offer that has several.</summary>
    public sealed class OfferTO : ModelTO
    {
        public int id;
        public int clientId;

        /// <summary>The hero for whom the offer is; 0 if it isn't for a particular hero.</summary>
        public int heroId;
        public int sec;
        public bool activated;
        public byte category;
        public int weight;
        public bool isFree;
        public int viewCounter;
        [NotTruncated] public string? customData;
        public int purchaseCount;
        public int maxPurchaseCount;
        public long groupId;
        public bool purchasable;
        public int sequenceIndex;
        public long triggerMask;
        public long groupItemType;
        public int maxIndexesBuyCount;
    }

    /// <summary>The occasions on which an offer's window can open by itself.</summary>
    [Flags]
    public enum OfferTriggerMask : long
    {
        None = 0,
        HeroLevelUp = 1,
        HeroInventoryItemMerge = 2,
        MatchVictory = 4,
        MatchDefeat = 8,
        Login = 16,
    }

    /// <summary>How the player can choose among the products of an offer.</summary>
    public enum OfferGroupElementType : long
    {
        Common = 0,
        ChooseOne = 1,
        ChooseMany = 2,
        ChooseMain = 3,
        Constructor = 4,
    }
}

public sealed class OffersActivateTO : ModelTO
{
    public OfferActivateTO[]? items;
}

public sealed class OfferActivateTO : ModelTO
{
    public int id;
    public int heroId;
}
