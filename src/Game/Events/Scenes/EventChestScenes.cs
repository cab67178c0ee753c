/*
 * Adds a chest to scenes that EventScenes has already opened, in three states: filling, full and
 * paused. AddChest changes the rules of the current event in place, sets the player's chest data,
 * and submits the rules again.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Events.Road;
using VL2.Gallery;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Events.Scenes;

/// <summary>The chest that victories fill in an event.</summary>
internal static class EventChestScenes
{
    [GalleryScene("screens/event/chest")]
    public static Node ShowFilling(Pictures pictures) => AddChest(EventScenes.ShowNext(pictures), victories: 2);

    /// <summary>A full chest beside other rewards to take.</summary>
    [GalleryScene("screens/event/chest/full")]
    public static Node ShowFull(Pictures pictures) => AddChest(EventScenes.ShowRewards(pictures), victories: 3);

    /// <summary>The player has just opened a chest, and looks when the next one begins to fill.</summary>
    [GalleryScene("screens/event/chest/pause"), GalleryMoment(2)]
    public static Node ShowPause(Pictures pictures)
    {
        var land = AddChest(EventScenes.ShowNext(pictures), victories: 0, seconds: 11 * 3600 + 1234);
        // The press comes a second after the scene is built. As the chest isn't ready, it opens
        // the explanation rather than claiming.
        Coroutines.RunWaitSeconds(() => WindowSystem.Find<CustomEventScreen>()!.Get<EventChestComponent>()!.OnClick(), 1);
        return land;
    }

    private static Node AddChest(Node land, int victories, int seconds = 0)
    {
        // The caller builds the scene for land before this method runs, so the event is already
        // there for Find.
        var rules = CurrentEvent.Find(EventScenes.Number)!.rules;
        // The same array serves as the chest's content and as the goods on sale, so both show the
        // same things.
        CargoTO[] content = [CraftManager.MakeCargo(GiftType.Chest, 11, 1), CraftManager.MakeCargo(GiftType.Card, 7, 3)];
        (rules.chest, rules.chestForSale)
            = (content, new() { id = 20_000 + EventScenes.Number, content = content, price = new CostResources(gold: 0, gems: 5).ToCostArray() });
        SocialUtils.player.heroEvent.SetInfo(new()
        {
            chest90 = new() { id = EventScenes.Number, ready = victories == 3, count = victories, countMax = 3, sec = seconds, secMax = 12 * 3600 },
        });
        SocialUtils.player.SetEvents([rules]);
        return land;
    }
}
