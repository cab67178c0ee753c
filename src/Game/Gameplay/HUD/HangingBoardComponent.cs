using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>A wooden board over the land. What is pressed on it doesn't reach the match.</summary>
public class HangingBoardComponent() : PanelComponent(PanelKind.Wood)
{
    /// <summary>How far the board reaches beyond the edge of the screen at which it hangs.</summary>
    public const float Hidden = 30;

    /// <summary>
    /// The only person whom the board hears, with all that lies on it; none where it is for everybody. Others point through it at what lies behind.
    /// </summary>
    protected PlayerInput? hearsOnly { get; init; }

    public override bool takesPointer => hearsPointer;

    protected override bool partsTakePointer => hearsPointer;

    /// <summary>Whether the board hears whoever has the mouse and the fingers.</summary>
    public bool hearsPointer => hearsOnly is not { hasPointer: false };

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
