using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Plays by an event's sets of special rules, one after another, and takes the rewards.</summary>
internal sealed class WinByRules : Habit
{
    /// <returns>The number of the event and the id of the rules for its next battle; null if there is nothing left to win.</returns>
    public static (int number, int rules)? FindNext(Player player)
    {
        var next = GetGroups(player).Find(group => group is { phase: (byte)CustomRulesPhase.InProgress, currentStep: not null });
        return next == null ? null : (next.challengeId, next.challenges![next.currentStep!.challengeIndex].clientId);
    }

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var group in GetGroups(player))
            foreach (var (place, challenge) in group.challenges!.Index())
                foreach (var (number, step) in challenge.steps!.Index())
                    if (step.status == (byte)CustomRulesStatus.TakeAwait)
                        player.Take([step.drop], Calls.Events.TakeFromRules,
                            new CustomRulesTakeRewardTO { id = group.id, index = place, dropIndex = number });
    }

    private static List<ChallengeGroupItem> GetGroups(Player player)
        => [.. player.GetEvents().Where(days => days.rules.ruleGroup != null).Select(days => player.FindEvent(days.rules.number)!.ruleGroup!)];
}
