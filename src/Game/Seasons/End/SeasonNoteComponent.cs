using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Seasons;

/// <summary>One thing to know, with a picture that says what it is about.</summary>
internal sealed class SeasonNoteComponent : WindowComponent
{
    private const float PictureSize = 44;

    public SeasonNoteComponent(PictureId picture, LocalizationKey text, params object[] parameters)
    {
        layout = new LineLayout(false, Theme.gap);
        Add(new ImageComponent { picture = picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new TextComponent().Grow().Align(Align.Center)).SetText(text, parameters);
    }
}
