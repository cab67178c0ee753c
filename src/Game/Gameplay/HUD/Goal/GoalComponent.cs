using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Story;

namespace VL2.Gameplay.HUD;

/// <summary>What is to be done in a match, how its boards are read, and its special rules: one heading, and all else in one size.</summary>
public sealed class GoalComponent : WindowComponent
{
    private const float IconSize = 36, SmallIconSize = 28;

    /// <param name="isPassing">The words soon go, so their letters are small and nothing in them leads to the library.</param>
    /// <param name="isBrief">Says no more than the first seconds need: how to read the boards where there are any.</param>
    public GoalComponent(Battle battle, bool isPassing = false, bool isBrief = false)
    {
        var goal = BattleGoal.Of(battle);
        var (heading, text, icon) = isPassing ? (TextRole.Strong, TextRole.Small, SmallIconSize)
            : (TextRole.Heading, TextRole.Body, IconSize);
        layout = LineLayout.Column(4);
        var head = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var sign = head.Add(new ImageComponent { picture = goal.rules.GetIconResource(Database.IconSize.Normal) });
        sign.Size(icon, icon).Align(Align.Center, Align.Start);
        var words = head.Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Center).Grow());
        words.Add(new TextComponent { role = heading, leadsNowhere = isPassing }).SetText(goal.rules.description);
        if (!isBrief || goal.rules.hasBoard)
        {
            var details = words.Add(new TextComponent { role = text, leadsNowhere = isPassing });
            details.SetText(() => DataText.Write(goal.rules.details, [battle.parameters]));
        }
        foreach (var rule in goal.special) Add(new RuleLineComponent(isPassing) { role = text, signWidth = icon }.SetInfo(rule));
    }
}
