using Stage.Windows;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Handles the mouse or touch input of a player on the map.</summary>
public interface IPointerHandler
{
    /// <returns>Whether the handler needs the later events of this press.</returns>
    bool OnPointerDown(PointerEvent press);

    void OnPointerMoved(PointerEvent move);

    /// <summary>Called when a press has moved too far for a click.</summary>
    void OnDragBegin(PointerEvent press);

    void OnPointerUp(PointerEvent release);

    void OnPointerCancelled(PointerEvent press);
}
