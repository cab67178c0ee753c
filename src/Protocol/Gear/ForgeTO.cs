namespace VL2.ServerApi;

/// <summary>Forge rules.</summary>
public sealed class ForgeTO : ModelTO
{
    public float conversionRateTimeToGems;
    public ForgeLevelTO[]? levels;

    /// <summary>The kind of chest that can be left with the smith, and what he makes of it.</summary>
    public int chestTaken;
    public int chestGiven;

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
