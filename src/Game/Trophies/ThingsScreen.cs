using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Trophies;

/// <summary>
/// Lists all trophies, and shows which of them a player has won. In their own list, players can select a won trophy and then press a place in the
/// showcase to put it there.
/// </summary>
public sealed partial class ThingsScreen : Container
{
    private UserProfile profile = SocialUtils.player;
    private ThingInfo? selected;

    /// <summary>The trophy selected with keys or a gamepad; null if something else is selected.</summary>
    private ThingInfo? focused;

    /// <summary>Whether a press on a place in the showcase puts the selected trophy there.</summary>
    private bool isPicked;

    private bool isOwn => profile == SocialUtils.player;

    /// <param name="selected">The trophy to select first; null for the last one that was won.</param>
    public static void Open(UserProfile profile, ThingInfo? selected = null)
        => WindowSystem.Show<ThingsScreen>(screen => screen.OnParametersPass(profile, selected));

    public void OnParametersPass(UserProfile profile, ThingInfo? selected) => (this.profile, this.selected) = (profile, selected);

    public override WindowObject? GetNavigationDefault() => list.GetItem<ThingItemComponent>(Array.IndexOf(ProfileThings.all, selected));

    public override void OnInit()
    {
        base.OnInit();
        isPicked = selected != null && CanPick(selected) && !profile.things.IsContainsInSlot(selected);
        selected ??= ProfileThings.all.Where(info => profile.things.Find(info) != null).MaxBy(info => profile.things.Find(info)!.ms)
            ?? ProfileThings.all[0];
        this.Follow(UpdateInfo, CallbackEventType.ThingChanged);
    }

    /// <summary>Shows the details of a trophy as soon as it is selected with keys or a gamepad, even before it is pressed.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Utilities.Set(ref focused, LastInputDevice.isSelecting ? (WindowInput.Selected as ThingItemComponent)?.info : null)) ShowDetails();
    }

    private void UpdateInfo()
    {
        var all = ProfileThings.all;
        list.Fill<ThingItemComponent>(all.Length, (item, i) => item.SetInfo(profile.things, all[i], all[i] == selected, () => Select(all[i])));
        slots.SetInfo(profile, OnSlotChoose, isPicked);
        ShowDetails();
    }

    private void ShowDetails()
    {
        var shown = focused ?? selected!;
        details.SetInfo(profile.things, shown, isPicked && shown == selected);
    }

    private void Select(ThingInfo info)
    {
        selected = info;
        isPicked = CanPick(info);
        UpdateInfo();
        if (isPicked) slots.FindInParents<ScrollComponent>()?.MoveTo(new(0, 1));
    }

    private bool CanPick(ThingInfo info) => isOwn && profile.things.Find(info) != null;

    private void OnSlotChoose(int slot)
    {
        if (isPicked) Put(slot);
        else if (profile.things.GetFromSlot(slot) is { } thing) Select(thing);
    }

    private void Put(int slot)
    {
        isPicked = false;
        new Claim<ModelTO>(slots)
        {
            request = callback => SocialUtils.player.PutThingIntoSlot(slot, selected!.clientId, callback), isQuiet = true,
        }.Start(_ => UpdateInfo());
    }
}
