using VL2.ServerApi;

namespace VL2.Events.Rules;

/// <summary>The rules of an event by which somebody wins one after the other.</summary>
internal sealed class RuleGroupPage() : EventPage(5, "Event|Rules", "icon/options")
{
    public override bool Suits(CurrentEvent current) => current.phase != ChallengePhase.Soon && current.rules.ruleGroup != null;

    public override EventComponent Open() => new RuleGroupComponent();

    /// <summary>How many rewards wait there, and one more if the player hasn't seen the rules yet.</summary>
    public override int CountReady(CurrentEvent current)
    {
        var group = current.rules.ruleGroup!;
        var ready = (group.challenges ?? []).SelectMany(challenge => challenge.steps ?? [])
            .Count(step => step.status == (byte)CustomRulesStatus.TakeAwait);
        return CustomRulesManager.IsNew(group) ? ready + 1 : ready;
    }
}
