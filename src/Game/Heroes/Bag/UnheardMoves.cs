using KX.Engine;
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

    public override void UpdateTick(float deltaTime)
    {
        if (Frame.RealTime < lastLook + Pause) return;
        lastLook = Frame.RealTime;
        var bags = SocialUtils.player.heroes.Select(hero => hero.heroInventory).Where(bag => bag.sync.isUnheard).ToArray();
        if (bags.Length > 0 && !isTold) NotificationsManager.AddNew(new NotificationPicture("icon/backpack", "Bag|Unheard") { isUrgent = true });
        isTold = bags.Length > 0;
        if (OfflineManager.IsOfflineMode()) return;
        foreach (var bag in bags)
            if (bag.held == null && !bag.sync.isOnWay) bag.sync.SyncInventory();
    }
}
