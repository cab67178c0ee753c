using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Quests;

/// <summary>Names a part of the page, and says how long it lasts.</summary>
internal sealed class QuestsHeaderComponent : WindowComponent
{
    /// <summary>Of two lines of notes: what hangs below begins at the same height on all boards.</summary>
    private const float LeastHeight = 42;

    /// <param name="around">A text with a place for the time.</param>
    public QuestsHeaderComponent(LocalizationKey title, LocalizationKey around, Func<double> getSeconds)
    {
        layout = new LineLayout(false, Theme.gap);
        this.MinHeight(LeastHeight);
        Add(new TextComponent { role = TextRole.Heading, maxLines = 1, bestFit = true }.Grow()).SetText(title);
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Align(Align.Center));
        words.Add(new CountdownComponent { role = TextRole.Small, textAlign = TextAlign.Right })
            .SetTime(() => getSeconds() is > 0 and var seconds ? seconds : -1, around);
        words.Add(note);
    }

    /// <summary>What else there is to say.</summary>
    public TextComponent note { get; } = new() { role = TextRole.Small, textAlign = TextAlign.Right, active = false };
}
