using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;

namespace Server.Endpoints;

/// <summary>The weekly quests, achievements, and the rewards for daily and weekly tokens. The daily quests are in <see cref="QuestCalls"/>.</summary>
public static class TaskCalls
{
    public static MetaQuestsTO Get(CallContext context, MetaQuestRequestTO request)
    {
        var (rules, log, mask) = (context.economy.quests, context.person.quests, (MetaQuestsRequestMask)request.requestMask);
        var today = context.person.today.number;
        var answer = new MetaQuestsTO
        {
            secondsLeftForDaily = Calendar.GetSecondsUntil(today + 1, context.now),
            secondsLeftForWeekly = new QuestGiver(context).FindNextOfWeek() is > 0 and var next ? Calendar.GetSecondsUntil(next, context.now) : 0,
            dailyTokens = log.dailyTasks.tokens,
            weeklyTokens = log.weeklyTasks.tokens,
            gamesToUnlockDailyQuest = context.economy.start.Find(FeatureId.Quests)?.matches ?? 0,
            gamesCompleted = context.person.CountMatches(),
            dailyQuestsToUnlockWeeklyQuest = rules.dailyBeforeWeekly,
            dailyQuestsCompleted = log.dailyTasksDone,
        };
        if (mask.HasFlag(MetaQuestsRequestMask.Daily))
        {
            answer.dailyQuests = [];
            answer.dailyGloryPath = ShowRoad(context, log.dailyTasks, rules.daily);
        }
        if (mask.HasFlag(MetaQuestsRequestMask.Weekly))
        {
            answer.weeklyQuests = ShowWeek(context);
            answer.weeklyGloryPath = ShowRoad(context, log.weeklyTasks, rules.weekly);
        }
        if (mask.HasFlag(MetaQuestsRequestMask.Achievements))
            answer.achievements = [.. Enumerable.Range(0, rules.achievementsCount).Select(goal => Achievements.Show(context, goal))];
        return answer;
    }

    public static DropItemResponseListTO Take(CallContext context, MetaQuestClaimRewardTO request)
    {
        if (request.type == MetaQuestType.ACHIEVEMENT)
            return new DropItemResponseListTO { drops = [Achievements.Take(context, request.id - 1)] };
        var task = context.person.quests.weeklyTasks.tasks.Find(task => task.id == request.id)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such task");
        var drop = new QuestRewards(context).Take(task, context.economy.quests.weekly.GetReward(task));
        new QuestGiver(context).Open();
        return new DropItemResponseListTO { drops = [drop] };
    }

    /// <param name="request">Contains the index of the reward, and whether it is one for daily or for weekly tokens.</param>
    public static DropItemResponseListTO TakeRoadReward(CallContext context, MetaQuestClaimChestTO request)
    {
        var (set, rules) = GetTasks(context, request.type);
        if (request.step < 0 || request.step >= rules.road.Length)
            throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such step");
        var isReached = set.tokens >= (request.step + 1) * rules.tokensPerStep;
        return new DropItemResponseListTO { drops = [context.GrantOnce(set.roadTaken, request.step, isReached, rules.road[request.step])] };
    }

    private static (TaskSet set, Quests.Tasks rules) GetTasks(CallContext context, MetaQuestType type)
        => type == MetaQuestType.WEEKLY ? (context.person.quests.weeklyTasks, context.economy.quests.weekly)
            : (context.person.quests.dailyTasks, context.economy.quests.daily);

    private static MetaQuestTO[] ShowWeek(CallContext context)
        => [.. context.person.quests.weeklyTasks.tasks.Select((task, place) => new MetaQuestTO
        {
            id = task.id,
            clientId = task.goal + 1,
            type = MetaQuestType.WEEKLY,
            placeIndex = place,
            rewarded = task.taken,
            progress = task.GetProgress(context.economy.quests, context.person),
            maxProgress = task.GetNeeded(context.economy.quests),
            descriptionValue = task.GetNeeded(context.economy.quests),
            rewards = Cargoes.Of(context, context.economy.quests.weekly.GetReward(task), isTaken: task.taken),
        })];

    private static GloryPathStepTO[] ShowRoad(CallContext context, TaskSet set, Quests.Tasks rules)
        => [.. rules.road.Select((reward, step) => new GloryPathStepTO
        {
            tokens = (step + 1) * rules.tokensPerStep,
            things = Cargoes.Of(context, reward, isTaken: set.roadTaken.Contains(step)),
            claimed = set.roadTaken.Contains(step),
        })];
}
