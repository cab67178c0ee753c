using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>What is to be done in a match, how its boards are read, and its special rules.</summary>
public sealed class GoalComponent : WindowComponent
{
    private const float IconSize = 36;

    /// <param name="isBrief">Says no more than the first seconds need: how to read the boards where there are any.</param>
    public GoalComponent(Battle battle, bool isBrief = false)
    {
        var goal = BattleGoal.Of(battle);
        layout = new LineLayout(true, 2);
        var head = Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        head.Add(new ImageComponent { picture = goal.rules.GetIconResource(Database.IconSize.Normal) }.Size(IconSize, IconSize).Align(Align.Center));
        var words = head.Add(new Group { layout = new LineLayout(true, 2) }.Align(Align.Center).Grow());
        words.Add(new TextComponent { role = isBrief ? TextRole.Strong : TextRole.Heading }).SetText(goal.rules.description);
        if (!isBrief || goal.rules.hasBoard) words.Add(new TextComponent { role = TextRole.Small }).SetText(goal.rules.details);
        foreach (var rule in goal.special) Add(new RuleLineComponent().SetInfo(rule));
    }
}
