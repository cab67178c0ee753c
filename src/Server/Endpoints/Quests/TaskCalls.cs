using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;

namespace Server.Endpoints;

/// <summary>The weekly quests, achievements, and the rewards for daily and weekly tokens. The daily quests are in <see cref="QuestCalls"/>.</summary>
public static class TaskCalls
{
    public static MetaQuestsTO Get(Turn turn, MetaQuestRequestTO request)
    {
        var (rules, log, mask) = (turn.economy.quests, turn.person.quests, (MetaQuestsRequestMask)request.requestMask);
        var today = turn.person.today.number;
        var answer = new MetaQuestsTO
        {
            secondsLeftForDaily = Calendar.GetSecondsUntil(today + 1, turn.now),
            secondsLeftForWeekly = new QuestGiver(turn).FindNextOfWeek() is > 0 and var next ? Calendar.GetSecondsUntil(next, turn.now) : 0,
            dailyTokens = log.dailyTasks.tokens,
            weeklyTokens = log.weeklyTasks.tokens,
            gamesToUnlockDailyQuest = turn.economy.start.Find(FeatureId.Quests)?.matches ?? 0,
            gamesCompleted = turn.person.CountMatches(),
            dailyQuestsToUnlockWeeklyQuest = rules.dailyBeforeWeekly,
            dailyQuestsCompleted = log.dailyTasksDone,
        };
        if (mask.HasFlag(MetaQuestsRequestMask.Daily))
        {
            answer.dailyQuests = [];
            answer.dailyGloryPath = ShowRoad(turn, log.dailyTasks, rules.daily);
        }
        if (mask.HasFlag(MetaQuestsRequestMask.Weekly))
        {
            answer.weeklyQuests = ShowWeek(turn);
            answer.weeklyGloryPath = ShowRoad(turn, log.weeklyTasks, rules.weekly);
        }
        if (mask.HasFlag(MetaQuestsRequestMask.Achievements))
            answer.achievements = [.. Enumerable.Range(0, rules.achievementsCount).Select(goal => Achievements.Show(turn, goal))];
        return answer;
    }

    public static DropItemResponseListTO Take(Turn turn, MetaQuestClaimRewardTO request)
    {
        if (request.type == MetaQuestType.ACHIEVEMENT)
            return new DropItemResponseListTO { drops = [Achievements.Take(turn, request.id - 1)] };
        var task = turn.person.quests.weeklyTasks.tasks.Find(task => task.id == request.id)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "Nobody asks for this");
        var drop = new QuestRewards(turn).Take(task, turn.economy.quests.weekly.GetReward(task));
        new QuestGiver(turn).Open();
        return new DropItemResponseListTO { drops = [drop] };
    }

    /// <param name="request">Contains the index of the reward, and whether it is one for daily or for weekly tokens.</param>
    public static DropItemResponseListTO TakeRoad(Turn turn, MetaQuestClaimChestTO request)
    {
        var (set, rules) = GetTasks(turn, request.type);
        if (request.step < 0 || request.step >= rules.road.Length)
            throw new Refusal(ErrorCode.NOT_FOUND, "There is no such step");
        var isReached = set.tokens >= (request.step + 1) * rules.tokensPerStep;
        return new DropItemResponseListTO { drops = [turn.GrantOnce(set.roadTaken, request.step, isReached, rules.road[request.step])] };
    }

    private static (TaskSet set, Quests.Tasks rules) GetTasks(Turn turn, MetaQuestType type)
        => type == MetaQuestType.WEEKLY ? (turn.person.quests.weeklyTasks, turn.economy.quests.weekly)
            : (turn.person.quests.dailyTasks, turn.economy.quests.daily);

    private static MetaQuestTO[] ShowWeek(Turn turn)
        => [.. turn.person.quests.weeklyTasks.tasks.Select((task, place) => new MetaQuestTO
        {
            id = task.id,
            clientId = task.goal + 1,
            type = MetaQuestType.WEEKLY,
            placeIndex = place,
            rewarded = task.taken,
            progress = task.GetProgress(turn.economy.quests, turn.person),
            maxProgress = task.GetNeeded(turn.economy.quests),
            descriptionValue = task.GetNeeded(turn.economy.quests),
            rewards = Cargoes.Of(turn, turn.economy.quests.weekly.GetReward(task), isTaken: task.taken),
        })];

    private static GloryPathStepTO[] ShowRoad(Turn turn, TaskSet set, Quests.Tasks rules)
        => [.. rules.road.Select((reward, step) => new GloryPathStepTO
        {
            tokens = (step + 1) * rules.tokensPerStep,
            things = Cargoes.Of(turn, reward, isTaken: set.roadTaken.Contains(step)),
            claimed = set.roadTaken.Contains(step),
        })];
}
