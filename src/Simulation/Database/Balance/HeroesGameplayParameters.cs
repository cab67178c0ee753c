namespace VL2.Database;

/// <summary>Factors for a hero's bonuses, depending on how far the hero's level is above the lowest one in the match.</summary>
public sealed class HeroesGameplayParameters : DatabaseItem<HeroesGameplayParameters>
{
    public Item[]? items;
    public Item defaultItem;

    public Item GetItem(int playerHeroLevelDelta)
    {
        foreach (var item in items ?? [])
            if (item.delta == playerHeroLevelDelta) return item;
        return defaultItem;
    }

    public struct Item
    {
        public int delta;
        public float factor;
    }
}
