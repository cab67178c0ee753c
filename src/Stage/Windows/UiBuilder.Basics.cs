using KX.Content;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Texts, images and buttons.
public sealed partial class UiBuilder
{
    /// <param name="key">Omit it for a text that is set later.</param>
    public TextComponent Text(LocalizationKey key = default, TextRole role = TextRole.Body)
    {
        var text = new TextComponent { role = role }.Align(Align.Stretch, Align.Center);
        text.SetText(key);
        return text;
    }

    public ImageComponent Image(PictureId picture = default) => new ImageComponent { picture = picture }.Align(Align.Center);

    public ButtonComponent Button(LocalizationKey key = default, PictureId icon = default)
    {
        var button = new ButtonComponent().Align(Align.Center);
        button.SetText(key);
        button.SetIcon(icon);
        if (icon.isEmpty) button.MinWidth(Theme.buttonWidth);
        return button;
    }

    /// <summary>An icon button without a text. Its tip says what it does.</summary>
    public ButtonComponent Sign(PictureId icon, LocalizationKey meaning)
    {
        var button = Button(default, icon);
        button.meaning = meaning;
        return button;
    }

    /// <summary>The main button of a window. If a press costs or decides something, set <see cref="ButtonComponent.isHarmless"/> to false.</summary>
    public ButtonComponent NextButton(LocalizationKey key = default, PictureId icon = default)
    {
        var button = Button(key, icon);
        button.kind = ButtonKind.Next;
        button.isHarmless = true;
        return button;
    }
}
