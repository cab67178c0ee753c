using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>How much of one thing: its picture and a number.</summary>
internal sealed class PricePartComponent : WindowComponent
{
    private const float IconSize = 30, MarkSize = 17;

    private readonly ImageComponent icon = new(), mark = new();
    private readonly TextComponent amount = new() { role = TextRole.Button, maxLines = 1, bestFit = true };

    public PricePartComponent()
    {
        layout = new LineLayout(false, 4);
        Add(icon.Size(IconSize, IconSize).Align(Align.Center));
        icon.Add(mark.Size(MarkSize, MarkSize).Align(Align.End, Align.End).Margin((0, 0, -4, -4)));
        Add(amount.Align(Align.Center));
    }

    public void SetInfo(PricePart price, bool isAffordable)
    {
        var resource = GameResourcesManager.Get(price.customId, price.type, price.count);
        (icon.picture, mark.picture) = (resource.GetIcon(Database.IconSize.Small), resource.GetMark());
        amount.SetValue(price.count);
        amount.color = isAffordable ? null : Theme.tooDear;
    }
}
