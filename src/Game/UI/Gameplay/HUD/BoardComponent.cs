using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Gameplay.HUD;

/// <summary>A wooden board over the land. What is pressed on it doesn't reach the match.</summary>
internal class BoardComponent() : PanelComponent(PanelKind.Wood)
{
    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;

    /// <summary>A button that says at its corner which key does the same.</summary>
    protected static ButtonComponent CreateButton(Key key, PictureId icon, float width, Action press)
    {
        var button = new ButtonComponent { layout = StackLayout.instance, padding = (6, 4, 8, 12), skipsNavigation = true };
        button.SetIcon(icon);
        button.SetCallback(press);
        button.Add(new KeyPrompt(key).Margin((0, -12, -14, 0)).Align(Align.End, Align.Start));
        return button.Size(width, 60);
    }
}
