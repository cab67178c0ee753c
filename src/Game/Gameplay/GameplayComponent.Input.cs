using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;
using Input = VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay;

// Leads the mouse and the fingers to the match's input. Presses on the interface never come here, since its windows lie above.
public sealed partial class GameplayComponent : IDraggable
{
    public override bool takesPointer => true;

    /// <summary>The people who play at this machine.</summary>
    public Input.Module? input => battle.GetModule<Input.Module>();

    /// <summary>Those who play the match here: nobody in replays, for spectators, and where the match shows something by itself.</summary>
    public IReadOnlyList<Input.PlayerInput> people => input?.people ?? [];

    /// <summary>What the first of the people here does. None for replays, spectators, and matches that show something by themselves.</summary>
    public Input.PlayerInput? controls => input?.people.FirstOrDefault();

    /// <summary>Whether the mouse points at the land.</summary>
    public bool isPointedAt { get; private set; }

    /// <summary>Whether no window but those of the match itself lies over it.</summary>
    public bool isInFront => WindowSystem.Current == (hud ?? window);

    /// <summary>The player can drag units out of a building, or does so.</summary>
    public bool isDraggable
        => controls is { gesture: Input.WayDrawing } || (controls?.pointedAt is { } point && point.Obeys(controls.player));

    public bool IsSelected(PointInfo point) => FindSelecting(point) != null;

    /// <summary>The player whose next order goes out from a building. That isn't always its owner.</summary>
    public Player? FindSelecting(PointInfo point)
    {
        foreach (var person in people)
            if (person.selection.points.Contains(point)) return person.player;
        return null;
    }

    /// <summary>Finds the place on the map that is seen at a place of the stage.</summary>
    public Vector2 ScreenToWorld(Vector2 place) => camera.ScreenToWorld(place);

    public override void OnPointerEntered(PointerEvent move) => isPointedAt = true;

    public override void OnPointerLeft(PointerEvent move) => isPointedAt = false;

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

    /// <summary>Players who turn to another program find the match as they left it, unless others play on.</summary>
    public void OnFocusChanged(bool hasFocus)
    {
        if (isWatched) return;
        if (!hasFocus && battle.canRest && isInFront) hud?.OnBackAction();
        battle.session.OnFocusChanged(hasFocus);
    }
}
