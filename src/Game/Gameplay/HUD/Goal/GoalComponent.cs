using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Summary;

namespace VL2.Gameplay.HUD;

/// <summary>Explains the goal of a match, its score panels and its special rules.</summary>
public sealed class GoalComponent : WindowComponent
{
    private const float IconSize = 36, SmallIconSize = 28;

    private readonly Battle battle;
    private readonly BattleGoal goal;
    private readonly TextComponent heading;
    private LocalizationKey task;

    /// <param name="isPassing">Whether the text is shown only for a short time. If so, it is small and has no links to the library.</param>
    /// <param name="isBrief">Whether to leave out the details, unless they explain how to read the score panels.</param>
    public GoalComponent(Battle battle, bool isPassing = false, bool isBrief = false)
    {
        (this.battle, goal) = (battle, BattleGoal.Of(battle));
        var (role, text, icon) = isPassing ? (TextRole.Strong, TextRole.Small, SmallIconSize)
            : (TextRole.Heading, TextRole.Body, IconSize);
        layout = LineLayout.Column(4);
        var head = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        var sign = head.Add(new ImageComponent { picture = goal.rules.GetIconResource(Database.IconSize.Normal) });
        sign.Size(icon, icon).Align(Align.Center, Align.Start);
        var texts = head.Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Center).Grow());
        heading = texts.Add(new TextComponent { role = role, stripsLinks = isPassing });
        WriteTask();
        if (!isBrief || goal.rules.hasBoard)
        {
            var details = texts.Add(new TextComponent { role = text, stripsLinks = isPassing });
            details.SetText(() => TextPlaceholders.Write(goal.rules.details, [battle.parameters]));
        }
        if (!isPassing && battle.setup.isCampaign)
            texts.Add(new TextComponent { role = text }.Margin((0, Theme.smallGap, 0, 0))).SetText(battle.mapHeader.GetDescription());
        foreach (var rule in goal.special) Add(new RuleLineComponent(isPassing) { role = text, signWidth = icon }.SetInfo(rule));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        WriteTask();
    }

    /// <summary>
    /// Writes the current task into the heading. On maps where the match moves from screen to screen, the task changes during the match.
    /// </summary>
    private void WriteTask()
    {
        if (Utilities.Set(ref task, MultiscreenTask.Find(battle) ?? goal.rules.description)) heading.SetText(task);
    }
}
