using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Rewards;

namespace VL2.Matches;

/// <summary>One of a few things that were in a chest, small enough to lie there with the others.</summary>
internal sealed class FoundComponent : WindowComponent
{
    private const float PictureSide = 38;

    public FoundComponent(Gain gain)
    {
        (layout, padding) = (new LineLayout(false, 4), (0, 3));
        Add(new ImageComponent { picture = gain.picture }.Size(PictureSide, PictureSide).Align(Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Align.Center));
        if (gain.amount != 0) words.Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true }).SetValue(gain.amount, "{0:+#,0}");
        words.Add(new TextComponent { role = TextRole.Small, maxLines = 2, bestFit = true }).SetValue(gain.title);
    }
}
