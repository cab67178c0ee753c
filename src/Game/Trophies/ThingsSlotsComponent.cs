using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Trophies;

/// <summary>The trophies that somebody shows, on a shelf. A press leads to all that they have, unless somebody else wants to hear of it.</summary>
public sealed class ThingsSlotsComponent : PanelComponent
{
    private readonly ListComponent places;

    public ThingsSlotsComponent() : base(PanelKind.Wood)
    {
        padding = Theme.gap;
        places = Add(new ListComponent
        {
            template = () => new ThingSlotComponent(), layout = new LineLayout(false, Theme.gap, Align.Center),
        });
    }

    /// <param name="onPress">Hears which place was pressed.</param>
    /// <param name="isCalling">Something can be put there now.</param>
    public void SetInfo(UserProfile profile, Action<int>? onPress = null, bool isCalling = false)
        => places.Fill<ThingSlotComponent>(profile.things.slotCount, (place, slot) =>
        {
            var thing = profile.things.GetFromSlot(slot);
            place.SetInfo(thing, isCalling);
            place.SetCallback(() =>
            {
                if (onPress != null) onPress(slot);
                else ThingsScreen.Open(profile, thing);
            });
        });
}
