using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>A button with an icon and a caption, and the prompts for its key and gamepad button.</summary>
internal class KeyPromptButton : ButtonComponent
{
    private const float Width = 78, Height = 60, NameHeight = 17;

    private readonly TextComponent caption = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    protected KeyPromptButton(KeyPrompt prompt)
    {
        layout = StackLayout.instance;
        padding = (4, 3, 4, 9);
        skipsNavigation = true;
        this.Size(Width, Height);
        icon.Margin((0, 0, 0, NameHeight - 2));
        Add(caption.Height(NameHeight).Align(Align.Stretch, Align.End));
        Add(prompt.Margin((0, -17, -10, 0)).Align(Align.End, Align.Start));
    }

    public KeyPromptButton(PictureId picture, LocalizationKey title, Action onPress, Key key, PadButton button) : this(new KeyPrompt(key, button))
    {
        SetCallback(onPress);
        Show(picture, title);
    }

    public void Show(PictureId picture, LocalizationKey title)
    {
        SetIcon(picture);
        caption.SetText(title);
    }

    protected void Show(PictureId picture, Func<string> name)
    {
        SetIcon(picture);
        caption.SetText(name);
    }
}
