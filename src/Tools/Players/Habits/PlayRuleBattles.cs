using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Finds the next battle in an event with sets of special rules, and takes the rewards for victories.</summary>
internal sealed class PlayRuleBattles : Habit
{
    /// <returns>The number of the event and the id of the special rules for the next battle; null if there is no battle to win.</returns>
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
        => [.. player.GetEvents().Where(occurrence => occurrence.rules.ruleGroup != null)
            .Select(occurrence => player.FindEvent(occurrence.rules.number)!.ruleGroup!)];
}
