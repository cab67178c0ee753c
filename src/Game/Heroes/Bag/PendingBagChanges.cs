using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// Resends changes to bags that the server hasn't confirmed, whichever page is open. Tells the player once that the server doesn't answer.
/// </summary>
public sealed class PendingBagChanges : BaseManager<PendingBagChanges>
{
    private const double Pause = 3;

    private double lastCheck;
    private bool wasNotified;

    private static ProfileHeroInventory[] unanswered
        => [.. SocialUtils.player.heroes.Select(hero => hero.heroInventory).Where(bag => bag.sync.isUnanswered)];

    /// <summary>Creates a warning that changes to a bag aren't saved because the server hasn't answered; null if no warning is needed.</summary>
    public static TextComponent? Warn()
    {
        if (unanswered.Length == 0) return null;
        var words = new TextComponent { role = TextRole.Strong };
        words.SetText("Bag|NotSaved");
        return words;
    }

    public override void UpdateTick(float deltaTime)
    {
        if (Frame.RealTime < lastCheck + Pause) return;
        lastCheck = Frame.RealTime;
        var bags = unanswered;
        if (bags.Length > 0 && !wasNotified) NotificationsManager.AddNew(new NotificationPicture("icon/backpack", "Bag|Unheard") { isUrgent = true });
        wasNotified = bags.Length > 0;
        if (OfflineManager.IsOfflineMode()) return;
        foreach (var bag in bags)
            if (bag.held == null && !bag.sync.isPending) bag.sync.SyncInventory();
    }
}
