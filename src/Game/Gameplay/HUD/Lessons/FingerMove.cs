using KX;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>Where a finger presses and where it lets go, on a screen that can move meanwhile.</summary>
/// <param name="village">From which it sends units, if it does.</param>
internal sealed record FingerMove(Func<Vector2> from, Func<Vector2> to, PointInfo? village = null, PointInfo? target = null)
{
    /// <summary>The tip touches the right wall: there it hides neither the house nor the number below.</summary>
    private static readonly Vector2 besideHouse = new(34, -16);

    /// <returns>None when nothing of the kind can be done now.</returns>
    public static FingerMove? Find(HUDScreen hud, PlayerInput person, FingerTip tip) => tip.task switch
    {
        FingerTask.Send => FindOrder(hud, person, tip),
        FingerTask.Upgrade or FingerTask.OpenMenu => FindBuilding(person.player, tip) is { } point ? new(() => PlaceOf(hud, point), () => PlaceOf(hud, point)) : null,
        FingerTask.Cast => FindCast(hud, person.player, tip),
        _ => null,
    };

    private static FingerMove? FindOrder(HUDScreen hud, PlayerInput person, FingerTip tip)
    {
        var points = person.player.battle.gameplay;
        var (from, to) = (tip.from.Select(points.GetPointInfo).FirstOrDefault(point => point?.owner == person.player && point.canSend), points.GetPointInfo(tip.to));
        if (from == null || to == null || to.owner == person.player)
        {
            if (NextOrder.Find(person.player, person.share.percent) is not { } next) return null;
            (from, to) = (next.from[0], next.to);
        }
        return new(() => PlaceOf(hud, from), () => PlaceOf(hud, to), from, to);
    }

    /// <summary>One that can grow now.</summary>
    private static PointInfo? FindBuilding(Player player, FingerTip tip) => player.battle.gameplay.points.Find(point
        => point.owner == player && (tip.from.Length == 0 || tip.from.Contains(point.index)) && point.upgradeRules.CanUpgradeToNextLevel());

    private static FingerMove? FindCast(HUDScreen hud, Player player, FingerTip tip)
        => hud.FindDown<HeroSkillComponent>(card => card.slot == tip.skillSlot.GetIndex()) is { isDraggable: true } card
            && player.battle.gameplay.GetPointInfo(tip.to) is { } target ? new(() => card.placeOnStage.center, () => PlaceOf(hud, target)) : null;

    private static Vector2 PlaceOf(HUDScreen hud, PointInfo point) => hud.gameplay.camera.WorldToScreen(point.position) + besideHouse;
}
