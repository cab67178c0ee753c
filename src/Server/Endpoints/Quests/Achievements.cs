using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The achievements, one for each of the first goals in the list of quest goals. Each has several levels.</summary>
internal static class Achievements
{
    public static MetaQuestsTO.MetaQuestTO Show(CallContext context, int goal)
    {
        var (rules, taken) = (context.economy.quests, context.person.quests.achievements.GetValueOrDefault(goal));
        var next = Math.Min(taken, rules.achievements.matches.Length - 1);
        var quest = GetLevel(rules, goal, next);
        return new()
        {
            id = goal + 1,
            clientId = goal + 1,
            type = MetaQuestType.ACHIEVEMENT,
            placeIndex = goal,
            levels = rules.achievements.matches.Length,
            currentLevel = taken,
            counts = [.. rules.goals[goal].counts.Select(count => (int)count)],
            rewarded = taken >= rules.achievements.matches.Length,
            progress = quest.GetProgress(rules, context.person),
            maxProgress = quest.GetNeeded(rules),
            descriptionValue = quest.GetNeeded(rules),
            rewards = Cargoes.Of(context, rules.achievements.GetReward(next), isTaken: taken >= rules.achievements.matches.Length),
        };
    }

    public static DropItemResponseTO Take(CallContext context, int goal)
    {
        var (rules, levels) = (context.economy.quests, context.person.quests.achievements);
        if (goal < 0 || goal >= rules.achievementsCount) throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such achievement");
        var level = levels.GetValueOrDefault(goal);
        if (level >= rules.achievements.matches.Length) throw new RefusedException(ErrorCode.ALREADY_HAVE, "All levels were taken before");
        var drop = new QuestRewards(context).Take(GetLevel(rules, goal, level), rules.achievements.GetReward(level));
        levels[goal] = level + 1;
        context.AwardTrophies();
        return drop;
    }

    private static Quest GetLevel(Quests rules, int goal, int level) => new() { goal = goal, matches = rules.achievements.matches[level] };
}
