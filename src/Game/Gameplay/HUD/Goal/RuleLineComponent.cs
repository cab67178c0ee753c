using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>Tells of a special rule.</summary>
public sealed class RuleLineComponent : WindowComponent
{
    private const float SignSize = 24;

    private readonly ImageComponent sign = new();
    private readonly TextComponent text;

    /// <param name="isPassing">It soon goes, so nothing in it leads to the library.</param>
    public RuleLineComponent(bool isPassing = false)
    {
        text = new() { role = TextRole.Strong, leadsNowhere = isPassing };
        layout = new LineLayout(false, Theme.smallGap);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center, Align.Start));
        Add(text.Grow().Align(Align.Stretch, Align.Center));
    }

    public TextRole role { set => text.role = value; }

    /// <summary>For words below others that have a wider sign.</summary>
    public float signWidth { set => sign.Margin(((value - SignSize) / 2, 0)); }

    public RuleLineComponent SetInfo(RuleLine rule)
    {
        sign.picture = rule.picture;
        text.SetText(rule.write);
        return this;
    }
}
