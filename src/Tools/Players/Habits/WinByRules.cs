using VL2.ServerApi;
using static VL2.ServerApi.CustomRulesResponseTO;

namespace Tools.Players.Habits;

/// <summary>Fights by one set of rules after the other while an event has such ones, and takes what the first victory with each brings.</summary>
internal sealed class WinByRules : Habit
{
    /// <returns>The event, and the rules of its next battle. None if there is nothing left to win by them.</returns>
    public static (int number, int rules)? FindNext(Player player)
        => GetGroups(player, CustomRulesPhase.InProgress).FirstOrDefault(group => group.currentStep != null) is { currentStep: { } step } next
            ? (next.challengeId, next.challenges![step.challengeIndex].clientId) : null;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var group in GetGroups(player, CustomRulesPhase.InProgress, CustomRulesPhase.Complete))
            foreach (var (place, challenge) in group.challenges!.Index())
                if (challenge.steps![0].status == (byte)CustomRulesStatus.TakeAwait)
                    player.Do(Calls.Events.TakeFromRules, new CustomRulesTakeRewardTO { id = group.id, index = place });
    }

    private static ChallengeGroupItem[] GetGroups(Player player, params CustomRulesPhase[] phases)
        => player.GetEvents().Any(days => days.rules.ruleGroup != null)
            ? Array.FindAll(player.Call(Calls.Events.GetRules).groups ?? [], group => phases.Contains((CustomRulesPhase)group.phase)) : [];
}
