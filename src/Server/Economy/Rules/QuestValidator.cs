using Server.People;

namespace Server.Economy;

/// <summary>Each quest needs a reward, and each reward for wins must contain something other than pass points and daily tokens.</summary>
internal sealed class QuestValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var tasks in GetAll<Quests.Tasks>())
            Expect(tasks.rewards.Length >= tasks.matches.Length, tasks, "Each quest needs a reward", nameof(Quests.Tasks.rewards));
        foreach (var step in economy.quests.wins)
            Expect(step.reward.Any(item => item is not (PassPoints or DailyTokens)), step,
                "This reward needs something other than pass points and daily tokens");
    }
}
