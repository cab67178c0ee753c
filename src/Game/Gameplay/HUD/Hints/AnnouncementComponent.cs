using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>What the player should know at this moment: a few words in large letters, and below them what that means.</summary>
internal sealed class AnnouncementComponent : PanelComponent
{
    private const float MostWidth = 560;

    public AnnouncementComponent(LocalizationKey title, LocalizationKey text, params object?[] values)
    {
        (layout, padding) = (new LineLayout(true, 2), (24, 10, 24, 14));
        this.MaxWidth(MostWidth).Align(Align.Center);
        Add(new TextComponent { role = TextRole.Heading, textAlign = TextAlign.Center }).SetText(title);
        Add(new TextComponent { textAlign = TextAlign.Center }).SetText(text, values);
    }
}
