using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace Server.Endpoints;

/// <summary>The daily quests, the quests of the season, and the season's rewards for wins.</summary>
public static class QuestCalls
{
    /// <summary>The id of the first reward for wins in a season. Quests have higher ids than all of these rewards.</summary>
    private const int Chain = -1000;

    public static QuestsResponseTO Get(CallContext context)
    {
        var (rules, person) = (context.economy.quests, context.person);
        var (today, seasonDays) = (person.today.number, context.economy.seasonPass.seasonDays);
        var seconds = Calendar.GetSecondsUntil(today + 1, context.now);
        return new QuestsResponseTO
        {
            quests =
            [
                .. person.quests.daily.Concat(person.season.quests).Select(quest => Show(context, quest)),
                .. rules.wins.Select((_, step) => ShowChain(context, step)),
            ],
            daily = DailyGifts.Show(context),
            updateSecs = seconds,
            secondsLeftForDaily = seconds,
            secondsLeftForSeason = Calendar.GetSecondsUntil(Calendar.GetFirstDay(person.season.id + 1, seasonDays), context.now),
            settings = new QuestSettings
            {
                dailySlots = rules.daily.matches.Length,
                seasonSlots = rules.season.open,
                seasonSlotsPass = rules.season.open + rules.season.openWithPass,
            },
            nextSeasonQuestSecs = new QuestGiver(context).FindNextOfSeason() is > 0 and var next ? Calendar.GetSecondsUntil(next, context.now) : 0,
            seasonQueueSize = Math.Max(0, rules.season.count - person.season.quests.Count),
            rerollPrice = rules.changeAll.CountOf<Gems>(),
            replacePrice = rules.change.CountOf<Gems>(),
            freeReplaceLeftForSeason = Math.Max(0, rules.freeChangesADay - person.today.questChanges),
        };
    }

    public static DropItemResponseListTO Take(CallContext context, IdTO request)
    {
        var rewards = new QuestRewards(context);
        var step = request.id - Chain;
        if (step >= 0 && step < context.economy.quests.wins.Length)
            return new DropItemResponseListTO { drops = [rewards.TakeWinReward((int)step)] };
        var quest = Find(context, request.id).quest;
        var drop = rewards.Take(quest, GetUseful(context, quest));
        if (!IsOfSeason(context, quest)) context.person.quests.dailyTasksDone++;
        if (IsOfPremium(context, quest)) context.person.premium.Note(drop.slots!);
        new QuestGiver(context).Open();
        return new DropItemResponseListTO { drops = [drop] };
    }

    /// <summary>Replaces a quest that the player doesn't like. The first changes of a day are free.</summary>
    public static QuestRerollResponseTO Reroll(CallContext context, IdTO request)
    {
        var (quests, quest) = Find(context, request.id);
        if (quest.taken || quest.IsDone(context.economy.quests, context.person))
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The quest is already done");
        if (context.person.today.questChanges++ >= context.economy.quests.freeChangesADay) context.Pay(context.economy.quests.change);
        var other = new QuestGiver(context).Replace(quests, quest);
        return new QuestRerollResponseTO { price = context.economy.quests.change.CountOf<Gems>(), quest = Show(context, other) };
    }

    /// <summary>
    /// Replaces the requested quest. Without a request, it replaces all daily quests, except finished ones whose reward wasn't taken yet.
    /// </summary>
    public static ModelTO Replace(CallContext context, IdTO? request = null)
    {
        if (request != null) return Reroll(context, request).quest!;
        var (rules, daily) = (context.economy.quests, context.person.quests.daily);
        var replaced = daily.FindAll(quest => quest.taken || !quest.IsDone(rules, context.person));
        if (replaced.Count == 0)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "No quest can be replaced: all are done, and their rewards wait to be taken");
        context.Pay(rules.changeAll);
        foreach (var quest in replaced) new QuestGiver(context).Replace(daily, quest);
        return Get(context);
    }

    private static (List<Quest> quests, Quest quest) Find(CallContext context, long id)
    {
        foreach (var quests in GetLists(context))
            if (quests.Find(quest => quest.id == id) is { } quest) return (quests, quest);
        throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such quest");
    }

    private static List<Quest>[] GetLists(CallContext context) => [context.person.quests.daily, context.person.season.quests];

    private static bool IsOfSeason(CallContext context, Quest quest) => context.person.season.quests.Contains(quest);

    /// <summary>Whether a daily quest was added by premium. Such quests come after the usual ones.</summary>
    private static bool IsOfPremium(CallContext context, Quest quest)
        => context.person.premium.since > 0 && context.person.quests.daily.IndexOf(quest) >= context.economy.quests.daily.matches.Length;

    private static Reward GetReward(CallContext context, Quest quest)
        => IsOfSeason(context, quest) ? context.economy.quests.season.GetReward(quest) : context.economy.quests.daily.GetReward(quest);

    /// <summary>The reward of a quest. Once the player has reached the end of the daily road, further quests bring no daily tokens.</summary>
    private static Reward GetUseful(CallContext context, Quest quest)
    {
        var (reward, day) = (GetReward(context, quest), context.economy.quests.daily);
        var leadsOn = quest.taken || context.person.quests.dailyTasks.tokens < day.road.Length * day.tokensPerStep;
        return leadsOn ? reward : [.. reward.Where(item => item is not DailyTokens)];
    }

    /// <summary>The reward of a quest, without points of the season and daily tokens: these have fields of their own in its record.</summary>
    private static CargoTO[] ShowThings(CallContext context, Reward reward, bool isTaken)
        => Cargoes.Of(context, [.. reward.Where(item => item is not (PassPoints or DailyTokens))], isTaken: isTaken);

    private static QuestTO Show(CallContext context, Quest quest) => new()
    {
        id = quest.id,
        clientId = quest.hero != 0 ? QuestTO.OfHero : quest.card != 0 ? QuestTO.OfCard : quest.goal + 1,
        heroId = quest.hero,
        skillId = quest.card,
        slot = IsOfSeason(context, quest) ? QuestSlot.SEASON : QuestSlot.DAILY,
        placeIndex = (IsOfSeason(context, quest) ? context.person.season.quests : context.person.quests.daily).IndexOf(quest),
        rewarded = quest.taken,
        progress = quest.GetProgress(context.economy.quests, context.person),
        maxProgress = quest.GetNeeded(context.economy.quests),
        counts = quest.isOwn ? [] : [.. context.economy.quests.goals[quest.goal].counts.Select(count => (int)count)],
        things = ShowThings(context, GetReward(context, quest), quest.taken),
        questPoints = GetReward(context, quest).CountOf<PassPoints>(),
        dailyTokens = GetUseful(context, quest).CountOf<DailyTokens>(),
        premium = IsOfPremium(context, quest),
    };

    private static QuestTO ShowChain(CallContext context, int step)
    {
        var (place, isTaken) = (context.economy.quests.wins[step], context.person.season.winsTaken.Contains(step));
        return new QuestTO
        {
            id = Chain + step,
            clientId = Array.FindIndex(context.economy.quests.goals, goal => goal.isOfChain) + 1,
            slot = QuestSlot.COMPLEX,
            placeIndex = step,
            rewarded = isTaken,
            progress = Math.Min(place.wins, new QuestRewards(context).CountWins()),
            maxProgress = place.wins,
            things = Cargoes.PutLastFirst(ShowThings(context, place.reward, isTaken)),
            questPoints = place.reward.CountOf<PassPoints>(),
        };
    }
}
