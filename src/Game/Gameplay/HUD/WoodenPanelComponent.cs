using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>A wooden panel over the map.</summary>
public class WoodenPanelComponent() : PanelComponent(PanelKind.Wood)
{
    /// <summary>How far panels at the edge of the screen extend beyond it.</summary>
    public const float Hidden = 30;

    /// <summary>
    /// The player to whom the panel belongs; null if it is for all players. If this player can use only a gamepad, the panel ignores the mouse and
    /// touches.
    /// </summary>
    protected PlayerInput? acceptsOnly { get; init; }

    public override bool takesPointer => acceptsPointer;

    protected override bool partsTakePointer => acceptsPointer;

    /// <summary>Whether the panel accepts the mouse and touches.</summary>
    public bool acceptsPointer => acceptsOnly is not { hasPointer: false };

    public override bool OnPointerDown(PointerEvent press) => true;

    protected static ButtonComponent CreateButton(PictureId icon, float width, Action onPress)
    {
        var button = Place(new ButtonComponent { skipsNavigation = true }, width);
        button.SetIcon(icon);
        button.SetCallback(onPress);
        return button;
    }

    /// <summary>Gives a button the usual height and layout of buttons on these panels.</summary>
    protected static T Place<T>(T button, float width) where T : ButtonComponent
    {
        (button.layout, button.padding) = (StackLayout.instance, (6, 4, 8, 12));
        return button.Size(width, 60);
    }
}
