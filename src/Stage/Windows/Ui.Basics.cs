using KX.Content;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Texts, images and buttons.
public sealed partial class Ui
{
    /// <summary>A text to be set later.</summary>
    public TextComponent Text(Tag tag = Tag.None) => Text(default, TextRole.Body, tag);

    public TextComponent Text(LocalizationKey key, TextRole role = TextRole.Body, Tag tag = Tag.None)
    {
        var text = new TextComponent { role = role, tag = tag }.Align(Align.Stretch, Align.Center);
        text.SetText(key);
        return text;
    }

    /// <summary>An image to be set later.</summary>
    public ImageComponent Image(Tag tag = Tag.None) => Image(default, tag);

    public ImageComponent Image(PictureId picture, Tag tag = Tag.None)
        => new ImageComponent { picture = picture, tag = tag }.Align(Align.Center);

    /// <summary>A button whose label is set later.</summary>
    public ButtonComponent Button(Tag tag = Tag.None) => Button(default, default, tag);

    public ButtonComponent Button(LocalizationKey key, PictureId icon = default, Tag tag = Tag.None)
    {
        var button = new ButtonComponent { tag = tag }.Align(Align.Center);
        button.SetText(key);
        button.SetIcon(icon);
        if (icon.isEmpty) button.MinWidth(Theme.buttonWidth);
        return button;
    }

    /// <summary>A button without words. Whoever lets the mouse rest on it reads what it does.</summary>
    public ButtonComponent Sign(PictureId icon, LocalizationKey meaning, Tag tag = Tag.None)
    {
        var button = Button(default, icon, tag);
        button.meaning = meaning;
        return button;
    }

    /// <summary>The one thing to press next.</summary>
    public ButtonComponent NextButton(LocalizationKey key = default, PictureId icon = default, Tag tag = Tag.None)
    {
        var button = Button(key, icon, tag);
        button.kind = ButtonKind.Next;
        return button;
    }
}
