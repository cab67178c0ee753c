using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Gameplay.HUD;

/// <summary>A wooden board over the land. What is pressed on it doesn't reach the match.</summary>
internal class BoardComponent() : PanelComponent(PanelKind.Wood)
{
    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;
}
