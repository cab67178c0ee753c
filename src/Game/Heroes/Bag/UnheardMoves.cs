using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;
using VL2.Notifications;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// Sees to moves in a bag of which a silent server hasn't heard, wherever the player is by now. It tells them once that nothing is lost, and
/// tells the server until that answers.
/// </summary>
public sealed class UnheardMoves : BaseManager<UnheardMoves>
{
    private const double Pause = 3;

    private double lastLook;
    private bool isTold;

    private static ProfileHeroInventory[] unheard
        => [.. SocialUtils.player.heroes.Select(hero => hero.heroInventory).Where(bag => bag.sync.isUnheard)];

    /// <summary>Says before the game closes that a bag would be as it was before; null if there is nothing to say.</summary>
    public static TextComponent? Warn()
    {
        if (unheard.Length == 0) return null;
        var words = new TextComponent { role = TextRole.Strong };
        words.SetText("Bag|NotSaved");
        return words;
    }

    public override void UpdateTick(float deltaTime)
    {
        if (Frame.RealTime < lastLook + Pause) return;
        lastLook = Frame.RealTime;
        var bags = unheard;
        if (bags.Length > 0 && !isTold) NotificationsManager.AddNew(new NotificationPicture("icon/backpack", "Bag|Unheard") { isUrgent = true });
        isTold = bags.Length > 0;
        if (OfflineManager.IsOfflineMode()) return;
        foreach (var bag in bags)
            if (bag.held == null && !bag.sync.isOnWay) bag.sync.SyncInventory();
    }
}
