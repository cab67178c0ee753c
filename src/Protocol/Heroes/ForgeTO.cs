namespace VL2.ServerApi;

/// <summary>Forge rules.</summary>
public sealed class ForgeTO : ModelTO
{
    public float conversionRateTimeToGems;
    public ForgeLevelTO[]? levels;

    public sealed class ForgeLevelTO : ModelTO
    {
        public int id;
        public int maxRarity;
        public int upgradeGlyphPrice;
        public int upgradeGoldPrice;
        public int[][]? shardPrice;
        public int[]? creationTimeSeconds;
        public int[]? goldPrice;
        public string? propertyKey;
        public int propertyValue;
    }
}
