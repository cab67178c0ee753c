namespace VL2.Database;

/// <summary>How much a hero's bonuses count, depending on the difference between the levels of player and hero.</summary>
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
