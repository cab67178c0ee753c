using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Summary;

namespace VL2.Gameplay.HUD;

/// <summary>A line that explains a special rule.</summary>
public sealed class RuleLineComponent : WindowComponent
{
    private const float SignSize = 24;

    private readonly ImageComponent sign = new();
    private readonly TextComponent text;

    /// <param name="isPassing">Whether the line is shown only for a short time. If so, it has no links to the library.</param>
    public RuleLineComponent(bool isPassing = false)
    {
        text = new() { role = TextRole.Strong, stripsLinks = isPassing };
        layout = LineLayout.Row(Theme.smallGap);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center, Align.Start));
        Add(text.Grow().Align(Align.Stretch, Align.Center));
    }

    public TextRole role { set => text.role = value; }

    /// <summary>The width of the icon with the space around it, so that the text aligns with lines that have larger icons.</summary>
    public float signWidth { set => sign.Margin(((value - SignSize) / 2, 0)); }

    public RuleLineComponent SetInfo(RuleLine rule)
    {
        sign.picture = rule.picture;
        text.SetText(rule.write);
        return this;
    }
}
