using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Trophies;

/// <summary>The showcase with a player's selected trophies. By default, a press on a place opens the list of all trophies.</summary>
public sealed class ThingsSlotsComponent : PanelComponent
{
    private readonly ListComponent places;

    public ThingsSlotsComponent() : base(PanelKind.Wood)
    {
        padding = Theme.gap;
        places = Add(new ListComponent
        {
            template = () => new TrophySlotComponent(), layout = LineLayout.Row(Theme.gap, Align.Center),
        });
    }

    /// <param name="onPress">Called with the index of the pressed place; null to open the list of all trophies.</param>
    /// <param name="isCalling">Whether the places are highlighted, because a trophy can be put there.</param>
    public void SetInfo(UserProfile profile, Action<int>? onPress = null, bool isCalling = false)
        => places.Fill<TrophySlotComponent>(profile.things.slotCount, (place, slot) =>
        {
            var thing = profile.things.GetFromSlot(slot);
            place.SetInfo(thing, thing == null ? 0 : profile.things.GetPlace(thing), isCalling);
            place.SetCallback(() =>
            {
                if (onPress != null) onPress(slot);
                else ThingsScreen.Open(profile, thing ?? profile.things.FindUnshown());
            });
        });
}

/// <summary>A place in the showcase.</summary>
public sealed class TrophySlotComponent : ButtonComponent
{
    private const float Side = 124;

    private readonly PanelComponent niche = new(PanelKind.Hollow) { padding = 10 };
    private readonly TrophyPicture picture = new();

    private ThingInfo? thing;

    public TrophySlotComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, StackLayout.instance, 0);
        niche.Add(picture);
        Add(niche.Size(Side, Side));
    }

    public override string description => $"button \"{thing?.name ?? "empty place"}\"";

    public void SetInfo(ThingInfo? thing, int seasonPlace, bool isCalling)
    {
        if (thing != this.thing && thing != null && window?.state == WindowState.Shown) picture.motion.Hop();
        this.thing = thing;
        picture.SetInfo(thing, place: seasonPlace);
        niche.color = isCalling ? Theme.accent : null;
        if (isCalling) niche.motion.Hop();
    }
}
