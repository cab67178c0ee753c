namespace VL2.Database;

/// <summary>A piece of gear that heroes can wear.</summary>
public sealed class HeroInventoryItemInfo : DatabaseServerItemInfo<HeroInventoryItemInfo>
{
    public HeroInventoryItemRarity rarity;
}

public enum HeroInventoryItemRarity
{
    COMMON,
    UNCOMMON,
    RARE,
    EPIC,
    LEGENDARY,
}
