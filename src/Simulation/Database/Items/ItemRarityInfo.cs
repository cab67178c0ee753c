using KX;
using KX.Content;

namespace VL2.Database;

/// <summary>How rare an item is.</summary>
public sealed class ItemRarityInfo : DatabaseItem<ItemRarityInfo>
{
    public LocalizationKey title;
    public Color color;
}
