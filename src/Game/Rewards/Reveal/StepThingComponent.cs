using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>One thing in the middle of the screen, with its name and how many of it there are.</summary>
internal abstract class StepThingComponent : RevealStep
{
    private const float PictureSize = 200;

    protected StepThingComponent(PictureId picture, LocalizationKey title, int count)
    {
        layout = new LineLayout(true, Theme.gap, Stage.Windows.Align.Center);
        Add(new ImageComponent { picture = picture }.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
        Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center }).SetText(title);
        if (count > 1) Add(new TextComponent { role = TextRole.BigNumber, textAlign = TextAlign.Center }).SetValue(count, "x{0:#,0}");
    }

    protected override float length => 0.3f;
}
