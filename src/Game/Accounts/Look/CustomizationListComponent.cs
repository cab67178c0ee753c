using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Accounts;

/// <summary>Looks to choose from, one of them chosen.</summary>
public sealed class CustomizationListComponent : ListComponent
{
    private const float ItemSize = 72;

    private int equippedId;

    public CustomizationListComponent()
        => (template, layout) = (() => new CustomizationItemComponent(ItemSize), new GridLayout(ItemSize, Theme.smallGap));

    /// <param name="onItemDraw">Dresses an item in one of the looks.</param>
    /// <param name="onChange">Called with the look that the player wants instead.</param>
    public void SetInfo(int[] sourceData, int equippedId, Action<CustomizationItemComponent, int> onItemDraw, Action<int> onChange)
    {
        this.equippedId = equippedId;
        Fill<CustomizationItemComponent>(sourceData.Length, (item, index) =>
        {
            var id = sourceData[index];
            onItemDraw(item, id);
            item.isEquipped = id == equippedId;
            item.SetCallback(() => OnEquip(id, onChange));
        });
    }

    private void OnEquip(int newId, Action<int> onChange)
    {
        if (newId != equippedId) onChange(newId);
    }
}
