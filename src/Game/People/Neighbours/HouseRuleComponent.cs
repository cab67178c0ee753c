using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.People;

/// <summary>A special rule in matches with a neighbour (<see cref="BotFriendInfo"/>), with its name and effect.</summary>
internal sealed class HouseRuleComponent : WindowComponent
{
    private const float SignSize = 40;

    private readonly ImageComponent sign = new();
    private readonly TextComponent title = new() { role = TextRole.Strong };
    private readonly TextComponent text = new() { role = TextRole.Small };

    public HouseRuleComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        var words = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        words.Add(title);
        words.Add(text);
    }

    public void SetInfo(CustomRulesInfo rule)
    {
        sign.picture = rule.GetIconResource(IconSize.Normal);
        title.SetText(rule.GetTitle());
        text.SetText(rule.Describe);
    }
}
