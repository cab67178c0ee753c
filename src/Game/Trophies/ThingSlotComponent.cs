using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Trophies;

/// <summary>A place in the showcase.</summary>
public sealed class ThingSlotComponent : ButtonComponent
{
    private const float Side = 124;

    private readonly PanelComponent niche = new(PanelKind.Hollow) { padding = 10 };
    private readonly ThingPicture picture = new();

    private ThingInfo? thing;

    public ThingSlotComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, StackLayout.instance, 0);
        niche.Add(picture);
        Add(niche.Size(Side, Side));
    }

    public override string description => $"button \"{thing?.name ?? "empty place"}\"";

    public void SetInfo(ThingInfo? thing, bool isCalling)
    {
        if (thing != this.thing && thing != null && window?.state == WindowState.Shown) picture.motion.Hop();
        this.thing = thing;
        picture.SetInfo(thing);
        niche.color = isCalling ? Theme.accent : null;
        if (isCalling) niche.motion.Hop();
    }
}
