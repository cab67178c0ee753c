using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.HUD;

/// <summary>
/// A move of the animated hand that shows the player what to do. The positions at which it presses and releases are functions, because the view can
/// move while the hand is visible.
/// </summary>
/// <param name="meaning">A short description of the move, for tests.</param>
/// <param name="village">The village from which the hand sends units; null for other moves.</param>
internal sealed record TutorialHandMove(string meaning, Func<Vector2> from, Func<Vector2> to, PointInfo? village = null, PointInfo? target = null)
{
    /// <summary>
    /// The offset on the screen from the centre of a building to the fingertip, so that the hand hides neither the building nor the number below it.
    /// </summary>
    private static readonly Vector2 besideHouse = new(46, 6);

    /// <summary>
    /// The largest distance of the fingertip from the centre of a house, in map units. A press at this distance still counts as a press on the house.
    /// </summary>
    private const float Reach = 90;

    /// <summary>The offsets from the outermost villages at which a selection box around them begins and ends, in map units.</summary>
    private static readonly Vector2 boxStart = new(-90, 160), boxEnd = new(90, -50);

    private TutorialHandMove(string meaning, Func<Vector2> place) : this(meaning, place, place) { }

    public bool isDoublePress { get; private init; }

    /// <summary>Whether players with a mouse press the right button for this move.</summary>
    public bool isOtherButton { get; private init; }

    /// <returns>The move to show; null if there is nothing to show now.</returns>
    public static TutorialHandMove? Find(HUDScreen hud, PlayerInput playerInput, FingerTip tip) => tip.task switch
    {
        FingerTask.Send => FindOrder(hud, playerInput, tip),
        FingerTask.SendPart => FindShare(hud, playerInput),
        FingerTask.Upgrade => FindUpgrade(hud, playerInput, tip),
        FingerTask.Convert => FindConversion(hud, playerInput, tip),
        FingerTask.Cast => FindCast(hud, playerInput, tip),
        FingerTask.Gather => FindBox(hud, playerInput, tip),
        _ => null,
    };

    private static TutorialHandMove? FindOrder(HUDScreen hud, PlayerInput playerInput, FingerTip tip)
    {
        var points = playerInput.player.battle.gameplay;
        var from = tip.from.Select(points.GetPointInfo).FirstOrDefault(point => point?.owner == playerInput.player && point.canSend);
        var to = points.GetPointInfo(tip.to);
        if (from == null || to == null || (to.owner == playerInput.player && !IsOnlyTarget(from, to)))
        {
            if (SuggestedAttack.Find(playerInput.player, playerInput.share.percent) is not { } next) return null;
            (from, to) = (next.from[0], next.to); // the order may need several villages, but the hand shows one at a time
        }
        return new($"sends {from.index} to {to.index}", () => PlaceOf(hud, from), () => PlaceOf(hud, to), from, to);
    }

    /// <summary>Whether the lesson allows no other target. If so, the hand shows this order even if the player already owns the target.</summary>
    private static bool IsOnlyTarget(PointInfo from, PointInfo to) => from.battle.gameplay.points
        .TrueForAll(other => other == from || other == to || !from.battle.tutorials.Allows(from.owner, from.index, other.index));

    private static TutorialHandMove? FindUpgrade(HUDScreen hud, PlayerInput playerInput, FingerTip tip)
    {
        if (FindBuilding(playerInput.player, tip, InputAction.UpgradeToNextLevel) is not { } point) return null;
        return new($"upgrades {point.index}", () => PlaceOf(hud, point)) { isDoublePress = true };
    }

    /// <summary>The hand points at the button for half of the units, unless the player has already chosen to send only a part.</summary>
    private static TutorialHandMove? FindShare(HUDScreen hud, PlayerInput playerInput)
        => playerInput.share.percent == 1 && hud.FindInChildren<PercentChooser>() is { isActiveInTree: true, half: { interactable: true } half }
            ? new("chooses half", () => MiddleOf(half)) : null;

    /// <summary>The hand first opens the menu of a building, and then points at the choice in it.</summary>
    private static TutorialHandMove? FindConversion(HUDScreen hud, PlayerInput playerInput, FingerTip tip)
    {
        var action = tip.type switch
        {
            PointInfo.Type.Tower => InputAction.ConvertToTower,
            PointInfo.Type.Smithy => InputAction.ConvertToSmithy,
            PointInfo.Type.None => InputAction.UpgradeToNextLevel,
            _ => InputAction.ConvertToHouse,
        };
        if (playerInput.pointWithMenu is { } open && (tip.from.Length == 0 || tip.from.Contains(open.index)))
        {
            var choice = hud.FindInChildren<BuildingMenuItemComponent>(item => item.action == action && item.isActiveInTree && item.interactable);
            return choice == null ? null : new($"chooses {tip.type}", () => EndOf(choice));
        }
        if (FindBuilding(playerInput.player, tip, action) is not { } point) return null;
        return new($"opens {point.index}", () => PlaceOf(hud, point)) { isOtherButton = true };
    }

    /// <summary>
    /// A building at which the player can do the task now; null if there is none. The lowest level is preferred, because a conversion loses all
    /// upgrades.
    /// </summary>
    private static PointInfo? FindBuilding(Player player, FingerTip tip, InputAction action) => player.battle.gameplay.points
        .FindAll(point => (tip.from.Length == 0 ? point.type == PointInfo.Type.House : tip.from.Contains(point.index))
            && BuildingOrders.FindObstacle(player, point, action) == null)
        .MaxBy(point => (-point.level, point.garrison.value));

    /// <summary>The hand drags a card to a target on the map.</summary>
    private static TutorialHandMove? FindCast(HUDScreen hud, PlayerInput playerInput, FingerTip tip)
    {
        foreach (var card in hud.FindAllInChildren<HeroSkillComponent>())
        {
            if (card is not { isDraggable: true, isActiveInTree: true }
                || (tip.skillSlot != SkillSlotType.None && card.slot != tip.skillSlot.GetIndex())) continue;
            if (playerInput.player.battle.gameplay.GetPointInfo(tip.to) is { } target)
                return new($"casts on {target.index}", () => MiddleOf(card), () => PlaceOf(hud, target));
            if (FindTarget(playerInput, card.slot) is { } position)
                return new("casts on somebody", () => MiddleOf(card),
                    () => hud.gameplay.camera.WorldToScreen(FindTarget(playerInput, card.slot) ?? position));
        }
        return null;
    }

    /// <summary>
    /// Where the hand aims a skill: at the target nearest to the centre of all possible targets; null if there is none. For a marching unit, this is
    /// the position that it will have halfway through the effect of the skill.
    /// </summary>
    private static Vector2? FindTarget(PlayerInput playerInput, int slot)
    {
        if (playerInput.player.battle.skills.FindItemBySlotIndex(playerInput.player, slot) is not { } skill) return null;
        var aim = new SkillAim(playerInput, skill);
        aim.PointAt(null);
        if (aim.candidates.Count == 0) return null;
        var middle = aim.candidates.Aggregate(Vector2.zero, (sum, found) => sum + found.position) / aim.candidates.Count;
        var target = aim.candidates.MinBy(found => Vector2.Distance(found.position, middle))!;
        return target is Unit unit && unit.pace.GetPositionInTime(aim.element.timeout / 2, out var ahead, out _) ? ahead : target.position;
    }

    /// <summary>
    /// The hand draws a selection box around the villages of the task. On a touch screen, it points at the button for selecting several villages with
    /// one drag.
    /// </summary>
    private static TutorialHandMove? FindBox(HUDScreen hud, PlayerInput playerInput, FingerTip tip)
    {
        if (playerInput.device == InputDevice.Touch)
            return !playerInput.touch.multiSelect && hud.FindInChildren<MultiSelectButtonComponent>() is { isActiveInTree: true } button
                ? new("allows several", () => MiddleOf(button)) : null;
        Vector2[] positions = [.. tip.from.Select(playerInput.player.battle.gameplay.GetPointInfo).OfType<PointInfo>()
            .Select(point => point.position)];
        if (positions.Length == 0) return null;
        var (lowest, highest) = (positions.Aggregate(Vector2.Min), positions.Aggregate(Vector2.Max));
        return new("draws a box", () => hud.gameplay.camera.WorldToScreen(new Vector2(lowest.x, highest.y) + boxStart),
            () => hud.gameplay.camera.WorldToScreen(new Vector2(highest.x, lowest.y) + boxEnd));
    }

    /// <summary>The right end of a UI element, where the hand hides neither the element's text nor the element below.</summary>
    private static Vector2 EndOf(WindowObject part) => new(part.placeOnStage.xMax - 16, part.placeOnStage.center.y);

    /// <summary>
    /// A position between the centre and the upper right corner of a UI element, so that the hand doesn't hide the picture on the element.
    /// </summary>
    private static Vector2 MiddleOf(WindowObject part)
        => part.placeOnStage.center + new Vector2(part.placeOnStage.width, -part.placeOnStage.height) / 4;

    private static Vector2 PlaceOf(HUDScreen hud, PointInfo point) => hud.gameplay.camera.WorldToScreen(point.position)
        + new Vector2(MathF.Min(besideHouse.x, Reach * hud.gameplay.camera.zoom), besideHouse.y);
}
