using KX.Content;
using Stage.Drawing;
using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A thing to be won: its picture in a slot, and how many of it.</summary>
public class RewardComponent : PanelComponent
{
    private readonly ImageComponent picture = new();
    private readonly TextComponent amount = new() { role = TextRole.Button, textAlign = TextAlign.Right, maxLines = 1, bestFit = true };

    public RewardComponent() : base(PanelKind.Hollow)
    {
        padding = 8;
        this.Size(Theme.slotSize, Theme.slotSize);
        Add(picture.Margin((0, 0, 0, 12)));
        Add(amount.Align(Align.Stretch, Align.End));
    }

    public void SetReward(PictureId picture, double amount)
    {
        this.picture.picture = picture;
        this.amount.SetValue(amount, "x{0:#,0}");
        this.amount.active = amount > 1;
    }
}
