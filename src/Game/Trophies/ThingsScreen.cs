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
/// All trophies that there are, and which of them somebody has. Their owner picks one and presses a place in the showcase: there it stands.
/// </summary>
public sealed partial class ThingsScreen : Container
{
    private UserProfile profile = SocialUtils.player;
    private ThingInfo? selected;

    /// <summary>The trophy to which keys or a gamepad have come; null as long as they are elsewhere.</summary>
    private ThingInfo? lookedAt;

    /// <summary>Whether the selected trophy goes to the next place that is pressed.</summary>
    private bool isPicked;

    private bool isOwn => profile == SocialUtils.player;

    /// <param name="selected">The trophy that is selected at first, and picked if it can be shown; null for the one that they have won last.</param>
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

    /// <summary>Tells of each trophy to which keys and gamepads come, so that nobody has to press one after the other.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (Utilities.Set(ref lookedAt, LastDevice.isSelecting ? (WindowInput.Selected as ThingItemComponent)?.info : null)) ShowDetails();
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
        var shown = lookedAt ?? selected!;
        details.SetInfo(profile.things, shown, isPicked && shown == selected);
    }

    private void Select(ThingInfo info)
    {
        selected = info;
        isPicked = CanPick(info);
        UpdateInfo();
        if (isPicked) slots.FindUp<ScrollComponent>()?.MoveTo(new(0, 1));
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
            request = answer => SocialUtils.player.PutThingIntoSlot(slot, selected!.clientId, answer), isQuiet = true,
        }.Start(_ => UpdateInfo());
    }
}
