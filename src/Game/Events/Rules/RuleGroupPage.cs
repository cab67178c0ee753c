using VL2.ServerApi;

namespace VL2.Events.Rules;

/// <summary>The page of an event in which the player has to win under one set of rules after another.</summary>
internal sealed class RuleGroupPage() : EventPage(5, "Event|Rules", "icon/options")
{
    public override bool HasContent(CurrentEvent current) => current.phase != ChallengePhase.Soon && current.rules.ruleGroup != null;

    public override EventComponent Open() => new RuleGroupComponent();

    /// <summary>The number of available rewards, plus one if the event is active and the player hasn't seen its rules yet.</summary>
    public override int CountReady(CurrentEvent current)
    {
        var group = current.rules.ruleGroup!;
        var ready = (group.challenges ?? []).SelectMany(challenge => challenge.steps ?? [])
            .Count(step => step.status == (byte)CustomRulesStatus.TakeAwait);
        return CustomRulesManager.IsNew(group) ? ready + 1 : ready;
    }
}
