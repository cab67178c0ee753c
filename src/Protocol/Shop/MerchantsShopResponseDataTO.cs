namespace VL2.ServerApi;

/// <summary>The merchant shops.</summary>
public sealed class MerchantsShopResponseDataTO : ModelTO
{
    public ChallengeItemTO[]? items;

    public sealed class ChallengeItemTO : ModelTO
    {
        public int id;
        public SlotMachineTO? slotMachine;
        public PackCategoryTO[]? categories;

        public sealed class SlotMachineTO : ModelTO
        {
            public RollTO[]? rolls;
            public int partsMax;
            public int parts;
            public CargoTO? partsCargo;
            public int spinCostTokens;

            public sealed class RollTO : ModelTO
            {
                public int[]? items;
            }
        }

        public sealed class PackCategoryTO : ModelTO
        {
            public int clientId;
            public int endSeconds;
            public PackTO[]? items;

            public sealed class PackTO : ModelTO
            {
                public int clientId;
                public int tokens;
                public int fairId;
                public int priceGems;
                public int priceGold;
                public int priceGemsOld;
                public int priceGoldOld;
                public int count;
                public int value;
                public CargoTO[]? items;
                public string? inApp;
                public string? inAppOld;
                public string? productAlias;
            }
        }
    }
}
