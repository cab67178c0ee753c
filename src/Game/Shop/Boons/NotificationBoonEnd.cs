using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Notifications;

namespace VL2.Shop.Boons;

/// <summary>Something that has brought more is over.</summary>
internal sealed class NotificationBoonEnd(Boon boon, LocalizationKey words) : NotificationBase
{
    private const float PictureSize = 56;

    public override bool isTrifle => true;

    public override WindowComponent CreateView(bool isInBattle)
    {
        var view = new Group { layout = new LineLayout(false, Theme.smallGap) };
        view.Add(new ImageComponent { picture = boon.figure }.Size(PictureSize, PictureSize).Align(Align.Center));
        view.Add(new TextComponent { role = TextRole.Small, color = Theme.ink }.Grow().Align(Align.Stretch, Align.Center)).SetText(words);
        return view;
    }
}
