using KX;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Says over the roof of the player's building what has just happened there: how many soldiers the builders have taken, or what
/// one more forge does for the whole army.
/// </summary>
internal sealed class TipsComponent(GameplayComponent root, Point point) : Node
{
    /// <summary>By then the building itself has stopped moving.</summary>
    private const float Delay = 1;

    private readonly PointInfo info = point.info;
    private TipItemComponent? cloud;
    private TipSmithyItemComponent? weapons;
    private (Player owner, int building, bool isUpgraded) seen = Look(point.info);
    private Action? next;
    private float delay;

    /// <summary>Where it says something at this moment.</summary>
    public Rect? board => weapons?.board ?? cloud?.board;

    private bool isAllowed
        => info.owner.isLocalNotBot && !root.isWatched && root.battle.status == Battle.Status.Started
        && UsersManager.instance.settings.drawTipsVillages;

    protected override void Update(float elapsed)
    {
        var now = Look(info);
        if (now != seen)
        {
            (next, delay) = (FindNews(now), Delay);
            if (now.owner != seen.owner) weapons?.Remove();
            seen = now;
        }
        delay -= elapsed;
        if (next == null || delay > 0) return;
        next();
        next = null;
    }

    private static (Player owner, int building, bool isUpgraded) Look(PointInfo info)
        => (info.owner, info.baseModule.values.building, info.upgradeData.upgrading);

    private Action? FindNews((Player owner, int building, bool isUpgraded) now)
    {
        if (!isAllowed) return null;
        if (now.isUpgraded && !seen.isUpgraded)
        {
            var cost = info.upgradeData.cost;
            return cost == 0 ? null : () => (cloud ??= Add(new TipItemComponent(root, point))).ShowUnits(info.owner, cost);
        }
        if (info.type != PointInfo.Type.Smithy || (now.owner, now.building) == (seen.owner, seen.building)) return null;
        return () => (weapons ??= Add(new TipSmithyItemComponent(root, point))).ShowWeapons(info.owner);
    }
}
