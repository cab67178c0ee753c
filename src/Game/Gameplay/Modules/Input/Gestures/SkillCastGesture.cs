using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>A press on the map with a selected card, which is cast where the press ends.</summary>
/// <param name="point">The building that was pressed, no matter who owns it; null if there is none.</param>
public sealed class SkillCastGesture(PlayerInput playerInput, PointInfo? point, int button = 0) : Gesture(playerInput, button)
{
    private bool isDrag;

    public override Gesture TurnIntoDrag()
    {
        isDrag = true;
        return FindOrder() ?? (Gesture)this;
    }

    public override void Update()
    {
        if (FindOrder() is { } order) playerInput.gesture = order;
    }

    public override void Complete()
    {
        playerInput.skills.Aim();
        if (FindOrder() is { } order) order.Complete();
        else playerInput.skills.CastSkill();
    }

    /// <summary>
    /// If the player drags units out of an own building after the card has missed, deselects the card and returns the order that replaces this press.
    /// Returns null otherwise.
    /// </summary>
    private OrderGesture? FindOrder()
    {
        if (!isDrag || point?.Obeys(player) != true || playerInput.skills.aim is not { hasMissed: true }) return null;
        if (playerInput.FindPoint(pointer, player.battle.parameters.input.clickNearestThreshold) == point) return null;
        playerInput.skills.DeselectCard();
        playerInput.selection.Borrow(point);
        return new(playerInput, button, point);
    }
}
