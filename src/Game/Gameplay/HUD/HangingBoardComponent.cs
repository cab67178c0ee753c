using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>A wooden board over the land. What is pressed on it doesn't reach the match.</summary>
internal class HangingBoardComponent() : PanelComponent(PanelKind.Wood)
{
    /// <summary>How far it reaches beyond the edge of the screen at which it hangs.</summary>
    public const float Hidden = 30;

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;

    protected static ButtonComponent CreateButton(PictureId icon, float width, Action press)
    {
        var button = new ButtonComponent { layout = StackLayout.instance, padding = (6, 4, 8, 12), skipsNavigation = true };
        button.SetIcon(icon);
        button.SetCallback(press);
        return button.Size(width, 60);
    }
}
