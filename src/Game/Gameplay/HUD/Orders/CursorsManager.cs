using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>Sets the mouse cursor to show what a press would do. In a match it also shows which share of a garrison an order sends.</summary>
public sealed class CursorsManager : BaseManager<CursorsManager>
{
    public override void UpdateTick(float deltaTime)
    {
        MouseCursor.picture = FindPicture();
        MouseCursor.sign = FindShare();
        MouseCursor.isHidden = LastInputDevice.current == InputDevice.Gamepad; // a gamepad doesn't move the mouse cursor
    }

    private static PictureId FindPicture()
    {
        // If a card is selected, a press casts it, even on a building from which soldiers could be dragged.
        if (WindowSystem.Find<HUDScreen>() is { gameplay: { isInFront: true, playerInput.skills.aim: not null } }) return "cursor/aim";
        foreach (var part in WindowInput.Hovered)
        {
            if (part is IDraggable { isDraggable: true }) return Pointers.IsMouseDown() ? "cursor/grab" : "cursor/drag";
            if (part is ButtonComponent { interactable: false }) return "cursor/denied";
            if (part.isSelectable && part is not ListViewComponent) return Pointers.IsMouseDown() ? "cursor/press" : "cursor/hand";
        }
        return "cursor/arrow";
    }

    private static PictureId FindShare()
    {
        if (WindowSystem.Find<HUDScreen>() is not { gameplay: { playerInput: { } playerInput, battle: var battle } })
            return default;
        if (battle.status != Battle.Status.Started || battle.ContainsFlag(BattleFlags.NoPercentChooser)
            || playerInput.skills.aim != null) return default;
        return playerInput.share.percent switch
        {
            <= 0.25f => "cursor/share-25",
            <= 0.5f => "cursor/share-50",
            <= 0.75f => "cursor/share-75",
            _ => "cursor/share-100",
        };
    }
}

/// <summary>Something from which the player can start a drag.</summary>
public interface IDraggable
{
    bool isDraggable { get; }
}
