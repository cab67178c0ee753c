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
        Add(sign.Size(SignSize, SignSize).Align(Align.Center, Align.Start));
        Add(text.Grow().Align(Align.Stretch, Align.Center));
    }

    public TextRole role { set => text.role = value; }

    public RuleLineComponent SetInfo(RuleLine rule)
    {
        sign.picture = rule.picture;
        text.SetText(rule.text);
        return this;
    }
}
