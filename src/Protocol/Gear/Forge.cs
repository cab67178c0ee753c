namespace VL2.ServerApi;

/// <summary>The rules of the forge, which are the same for all players.</summary>
public sealed class ForgeTO : ModelTO
{
    public float conversionRateTimeToGems;
    public ForgeLevelTO[]? levels;

    /// <summary>The kind of chest that can be left with the smith, and the kind of chest that he turns it into.</summary>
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

public sealed class ForgeExtendedResponseTO : ProfileResponseTO.ForgeTO
{
    public int gold;
    public int gems;
}

public sealed class CreateArtifactRequestTO : ModelTO
{
    public int type;
    public int rarity;
}

public sealed class DecomposeArtifactResponseTO : ModelTO
{
    public int shardsCount;
    public int shardsRarity;
}
