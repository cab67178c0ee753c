using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A placeholder for an empty page, with a picture and an explanation.</summary>
public sealed class EmptyPageComponent : PanelComponent
{
    private const float PictureSize = 190, Width = 520;

    private readonly ImageComponent picture;
    private readonly TextComponent text = new() { role = TextRole.Heading, textAlign = TextAlign.Center };

    /// <param name="picture">A picture from the folder "waiting".</param>
    public EmptyPageComponent(PictureId picture, LocalizationKey text = default, float pictureSize = PictureSize)
    {
        layout = LineLayout.Column(Theme.smallGap);
        padding = Theme.panelPadding;
        this.picture = Add(new ImageComponent { picture = picture }.Size(pictureSize, pictureSize).Align(Align.Center));
        Add(this.text.MaxWidth(Width).Align(Align.Center));
        SetText(text);
        this.Align(Align.Center);
    }

    /// <summary>Hides the picture in a low window.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        picture.active = !WindowSystem.isScreenLow;
        return base.Measure(available);
    }

    public void SetText(LocalizationKey text) => this.text.SetText(text);
}
