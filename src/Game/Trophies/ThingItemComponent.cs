using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Trophies;

/// <summary>One trophy among all others. A sign tells that it stands in the showcase.</summary>
public sealed class ThingItemComponent : ButtonComponent
{
    private const float SignSize = 28;

    private readonly ThingPicture picture = new();
    private readonly ImageComponent sign = new() { picture = "icon/check" };

    private ThingInfo? info;

    public ThingItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, StackLayout.instance, (10, 8, 10, 16));
        Add(picture.MinHeight(Theme.slotSize - 24));
        Add(sign.Size(SignSize, SignSize).Align(Align.End, Align.Start));
    }

    public override string description => $"button \"{info?.name}\"";

    public void SetInfo(ProfileThings things, ThingInfo info, bool isSelected, Action onClick)
    {
        this.info = info;
        picture.SetInfo(info, things.Find(info) != null);
        sign.active = things.IsContainsInSlot(info);
        SetColor(isSelected ? Theme.chalk : null);
        SetCallback(onClick);
    }
}
