/*
 * Lays out an event's rule group: the goal with its lives and final prizes, the hero and fight
 * buttons, and a card for each set of rules. The constructor builds the tree once, and SetInfo
 * refills it from the current event, leaving it untouched if the event has no group. Each card
 * gets the whole group and its own index, because RuleCardComponent compares that index with the
 * group's current step.
 */
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events.Battles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Events.Rules;

/// <summary>All sets of rules of an event with their rewards, and the prizes for players who have won with every set.</summary>
internal sealed class RuleGroupComponent : EventComponent
{
    private const float MinCardWidth = 400, PrizeSize = 64, GoalWidth = 620;

    private readonly PanelComponent goal = new() { layout = LineLayout.Row(Theme.gap), padding = (Theme.gap, 8, Theme.gap, 12) };
    private readonly TextComponent words = new() { role = TextRole.Heading, maxLines = 2, bestFit = true };
    private readonly TextComponent lives = new() { role = TextRole.Small, maxLines = 2, bestFit = true };
    private readonly ListComponent prizes = new()
    {
        template = () => new RewardItemComponent(PrizeSize), layout = LineLayout.Row(Theme.smallGap),
    };
    private readonly EventHeroButtonComponent heroButton = new();
    private readonly FightButtonComponent fight = new();
    private readonly PanelComponent panel = new(PanelKind.Wood) { padding = Theme.gap };
    private readonly ListComponent cards = new()
    {
        template = () => new RuleCardComponent(), layout = new GridLayout(MinCardWidth, Theme.smallGap, maxColumns: 2),
    };

    public RuleGroupComponent()
    {
        layout = LineLayout.Column(Theme.smallGap);
        var head = Add(new Group { layout = LineLayout.Row(Theme.gap) });
        head.Add(goal.MaxWidth(GoalWidth).Grow());
        head.Add(heroButton.Align(Align.Center));
        head.Add(fight.Align(Align.Center));
        var text = goal.Add(new Group { layout = LineLayout.Column(0) }.Grow().Align(Align.Stretch, Align.Center));
        text.Add(words);
        text.Add(lives);
        goal.Add(prizes);
        Add(panel).Add(cards);
    }

    public override void SetInfo(CurrentEvent current)
    {
        if (current.rules.ruleGroup is not { } group) return;
        var challenges = group.challenges ?? [];
        words.SetText(CustomRulesManager.GetGroupInfo(group.clientId)?.description ?? default);
        // Lives are hidden once no current step is left to play, and also in groups whose maximum
        // is zero.
        lives.SetShown(group.lifesMax > 0 && group.currentStep != null);
        lives.SetText("Event|Lives", group.lifes, group.lifesMax);
        // GetStatus is Complete only after the last reward of a set is taken, so one unclaimed
        // step keeps the prizes at Shown.
        var isTaken = Array.TrueForAll(challenges, challenge => CustomRulesManager.GetStatus(challenge) == CustomRulesStatus.Complete);
        heroButton.active = fight.active = current.phase == ChallengePhase.Active && group.currentStep != null;
        heroButton.SetInfo(current.number);
        fight.SetCallback(() => HomeScreen.current?.FightIn(current.number));
        fight.SetPrice(current);
        var drops = group.finalDrops ?? [];
        prizes.Fill<RewardItemComponent>(drops.Length,
            (prize, index) => prize.SetInfo(drops[index], isTaken ? RewardState.Taken : RewardState.Shown));
        panel.color = current.color;
        cards.Fill<RuleCardComponent>(challenges.Length, (card, place) => card.SetInfo(group, place));
        // On the first view of a group in progress this stores the flag and then raises
        // ChallengesChanged. Later calls return at once, so refilling in response to that event
        // can't loop. RuleGroupPage then stops adding one to its count.
        CustomRulesManager.SetSeen(group);
    }
}
