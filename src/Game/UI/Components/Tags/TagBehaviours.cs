using Stage.Windows.Components;
using VL2.Database;

namespace VL2.UI.Components.Tags;

/// <summary>Shows the part only if there is a value.</summary>
public readonly struct HideIfNull : ICustomTagBehaviour
{
    public void Apply(DatabaseTagsComponent.Item item, TagData dataItem, bool result) => item.component.SetVisible(result);
}

/// <summary>Shows the part only if there is a value, and an image only if it has a picture.</summary>
public readonly struct HideIfResourceNull : ICustomTagBehaviour
{
    public void Apply(DatabaseTagsComponent.Item item, TagData dataItem, bool result)
        => item.component.SetVisible(result && item.component is not ImageComponent { picture.isEmpty: true });
}

/// <summary>Gives an image or a text the colour that belongs to the value.</summary>
public readonly struct SetColor : ICustomTagBehaviour
{
    public void Apply(DatabaseTagsComponent.Item item, TagData dataItem, bool result)
    {
        if (!result) return;
        if (item.component is ImageComponent image) image.color = dataItem.color;
        if (item.component is TextComponent text) text.color = dataItem.color;
    }
}
