using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>A wooden board over the land. What is pressed on it doesn't reach the match.</summary>
internal class HangingBoardComponent() : PanelComponent(PanelKind.Wood)
{
    /// <summary>How far the board reaches beyond the edge of the screen at which it hangs.</summary>
    public const float Hidden = 30;

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;

    protected static ButtonComponent CreateButton(PictureId icon, float width, Action press)
    {
        var button = Place(new ButtonComponent { skipsNavigation = true }, width);
        button.SetIcon(icon);
        button.SetCallback(press);
        return button;
    }

    /// <summary>Gives a button the shape of all others on such a board.</summary>
    protected static T Place<T>(T button, float width) where T : ButtonComponent
    {
        (button.layout, button.padding) = (StackLayout.instance, (6, 4, 8, 12));
        return button.Size(width, 60);
    }
}
