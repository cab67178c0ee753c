using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Quests;

/// <summary>Names a part of the page, and says how long it lasts.</summary>
internal sealed class QuestsHeaderComponent : WindowComponent
{
    /// <summary>What hangs below begins at the same height on all boards.</summary>
    private const float LeastHeight = 34;

    /// <param name="around">A text with a place for the time.</param>
    public QuestsHeaderComponent(LocalizationKey title, LocalizationKey around, Func<double> getSeconds)
    {
        layout = new LineLayout(false, Theme.gap);
        this.MinHeight(LeastHeight);
        Add(this.title.Grow().Align(Align.Center)).SetText(title);
        Add(new CountdownComponent { role = TextRole.Small, textAlign = TextAlign.Right }.Align(Align.Center))
            .SetTime(() => getSeconds() is > 0 and var seconds ? seconds : -1, around);
    }

    public TextComponent title { get; } = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
}
