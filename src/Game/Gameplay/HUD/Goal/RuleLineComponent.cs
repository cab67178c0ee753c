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
    private readonly TextComponent text = new() { role = TextRole.Strong };

    public RuleLineComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(sign.Size(SignSize, SignSize).Align(Stage.Windows.Align.Center, Stage.Windows.Align.Start));
        Add(text.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
    }

    public TextRole role { set => text.role = value; }

    public RuleLineComponent SetInfo(RuleLine rule)
    {
        sign.picture = rule.picture;
        text.SetText(rule.text);
        return this;
    }
}
