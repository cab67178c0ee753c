namespace VL2.ServerApi;

public enum HeroInventoryItemRarity
{
    COMMON,
    UNCOMMON,
    RARE,
    EPIC,
    LEGENDARY,
}
