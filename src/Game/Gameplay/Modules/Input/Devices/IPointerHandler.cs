using Stage.Windows;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What a hand does with its mouse or its fingers on the map.</summary>
public interface IPointerHandler
{
    /// <returns>Whether anything can follow from the press.</returns>
    bool OnPointerDown(PointerEvent press);

    void OnPointerMoved(PointerEvent move);

    /// <summary>A press has moved too far for a click.</summary>
    void OnDragBegin(PointerEvent press);

    void OnPointerUp(PointerEvent release);

    void OnPointerCancelled(PointerEvent press);
}
