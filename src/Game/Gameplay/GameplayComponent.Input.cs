using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using Input = VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay;

// Passes mouse and touch input on to the match's input module.
public sealed partial class GameplayComponent : IDraggable
{
    public override bool takesPointer => true;

    /// <summary>The input of the players at this machine; null in matches that accept no input.</summary>
    public Input.Module? input => battle.GetModule<Input.Module>();

    /// <summary>The human players at this machine; empty if the match accepts no input.</summary>
    public IReadOnlyList<Input.PlayerInput> playerInputs => input?.playerInputs ?? [];

    /// <summary>The first human player at this machine; null if there is none, or if the match accepts no input.</summary>
    public Input.PlayerInput? playerInput => input?.playerInputs.FirstOrDefault();

    /// <summary>Whether the mouse is over the map, rather than over a window.</summary>
    public bool isPointedAt { get; private set; }

    /// <summary>Whether no other window covers the match.</summary>
    public bool isInFront => WindowSystem.Current == (hud ?? window);

    /// <summary>Whether the player can drag units out of a building, or is doing so.</summary>
    public bool isDraggable
        => playerInput is { gesture: Input.OrderGesture } || (playerInput?.pointedAt is { } point && point.Obeys(playerInput.player));

    public bool IsSelected(PointInfo point) => FindSelecting(point) != null;

    /// <summary>The first player at this machine who has selected this building; null if nobody has.</summary>
    public Player? FindSelecting(PointInfo point)
    {
        foreach (var playerInput in playerInputs)
            if (playerInput.selection.points.Contains(point)) return playerInput.player;
        return null;
    }

    /// <summary>Converts a position on the stage to one on the map.</summary>
    public Vector2 ScreenToWorld(Vector2 position) => camera.ScreenToWorld(position);

    public override void OnPointerEntered(PointerEvent move) => isPointedAt = true;

    public override void OnPointerExited(PointerEvent move) => isPointedAt = false;

    public override bool OnPointerDown(PointerEvent press) => input?.FindHandler(press)?.OnPointerDown(press) == true;

    public override void OnPointerMoved(PointerEvent move) => input?.FindHandler(move)?.OnPointerMoved(move);

    public override void OnPointerUp(PointerEvent release) => input?.FindHandler(release)?.OnPointerUp(release);

    public override void OnPointerCancelled(PointerEvent press) => input?.FindHandler(press)?.OnPointerCancelled(press);

    public override bool OnDragBegin(PointerEvent press, PointerEvent move)
    {
        input?.FindHandler(press)?.OnDragBegin(press);
        return true;
    }

    public override void OnDragged(PointerEvent move) => OnPointerMoved(move);

    public override void OnDragEnd(PointerEvent release) => OnPointerUp(release);

    public override bool OnScrolled(PointerEvent at, Vector2 turns)
    {
        input?.OnScroll(Pointers.isWheelNatural ? -turns.y : turns.y);
        return true;
    }

    /// <summary>
    /// When the game loses the focus, opens the menu, which pauses the match. A match that can't be paused continues without a menu.
    /// </summary>
    public void OnFocusChanged(bool hasFocus)
    {
        if (isWatched) return;
        if (!hasFocus && battle.canPause && isInFront) hud?.OnBackAction();
        battle.session.OnFocusChanged(hasFocus);
    }
}
