using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;

namespace VL2.People;

/// <summary>A special rule in matches with a bot friend (<see cref="BotFriendInfo"/>), with its name and effect.</summary>
internal sealed class BotFriendRuleComponent : WindowComponent
{
    private const float SignSize = 40;

    private readonly ImageComponent sign = new();
    private readonly TextComponent title = new() { role = TextRole.Strong };
    private readonly TextComponent text = new() { role = TextRole.Small };

    public BotFriendRuleComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(sign.Size(SignSize, SignSize).Align(Align.Center));
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Center));
        texts.Add(title);
        texts.Add(text);
    }

    public void SetInfo(CustomRulesInfo rule)
    {
        sign.picture = rule.GetIconResource(IconSize.Normal);
        title.SetText(rule.GetTitle());
        text.SetText(rule.Describe);
    }
}
