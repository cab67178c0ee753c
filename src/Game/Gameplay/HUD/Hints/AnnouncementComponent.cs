using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>What the player should know at this moment: a few words in large letters, and below them what that means.</summary>
internal sealed class AnnouncementComponent : PanelComponent
{
    /// <summary>In less width the picture stands above the words.</summary>
    private const float MostWidth = 560, WidthForBoth = 300;

    private static readonly LineLayout beside = new(false, Theme.gap), below = new(true, Theme.smallGap);

    private readonly TextComponent title, text;

    /// <param name="picture">Stands beside the words.</param>
    public AnnouncementComponent(WindowObject? picture = null)
    {
        (layout, padding) = (beside, (20, 10, 20, 14));
        this.MaxWidth(MostWidth).Align(Align.Center);
        if (picture != null) Add(picture.Align(Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 2) }.Grow().Align(Align.Center));
        title = words.Add(new TextComponent { role = TextRole.Heading, textAlign = TextAlign.Center });
        text = words.Add(new TextComponent { textAlign = TextAlign.Center });
    }

    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < WidthForBoth;
        layout = isNarrow ? below : beside;
        var wanted = base.Measure(available);
        return isNarrow ? wanted : Vector2.Max(wanted, new(WidthForBoth, 0));
    }

    protected override void ArrangeParts()
    {
        layout = size.x < WidthForBoth ? below : beside;
        base.ArrangeParts();
    }

    public void Tell(LocalizationKey title, LocalizationKey text, params object?[] values)
    {
        this.title.SetText(title);
        this.text.SetText(text, values);
    }
}
