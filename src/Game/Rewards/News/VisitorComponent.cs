using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.Rewards;

/// <summary>A hero who stands before the door. The player sees no more than their shape.</summary>
internal sealed class VisitorComponent : WindowComponent
{
    private const float PictureSize = 110;

    public VisitorComponent(HeroInfo hero)
    {
        layout = new LineLayout(false, Theme.gap);
        var shape = new ImageComponent { picture = hero.GetIconResource(IconSize.Normal), color = Theme.outline };
        Add(shape.Size(PictureSize, PictureSize));
        Add(new TextComponent { role = TextRole.Strong, maxLines = 3, bestFit = true }.Grow().Align(Align.Center))
            .SetText("NewLevel|Knock");
    }
}
