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

    public static QuestsResponseTO Get(Turn turn)
    {
        var (rules, person) = (turn.economy.quests, turn.person);
        var (today, seasonDays) = (person.today.number, turn.economy.seasonPass.seasonDays);
        var seconds = Calendar.GetSecondsUntil(today + 1, turn.now);
        return new QuestsResponseTO
        {
            quests =
            [
                .. person.quests.daily.Concat(person.season.quests).Select(quest => Show(turn, quest)),
                .. rules.wins.Select((_, step) => ShowChain(turn, step)),
            ],
            daily = DailyGifts.Show(turn),
            updateSecs = seconds,
            secondsLeftForDaily = seconds,
            secondsLeftForSeason = Calendar.GetSecondsUntil(Calendar.GetFirstDay(person.season.id + 1, seasonDays), turn.now),
            settings = new QuestSettings
            {
                dailySlots = rules.daily.matches.Length,
                seasonSlots = rules.season.open,
                seasonSlotsPass = rules.season.open + rules.season.openWithPass,
            },
            nextSeasonQuestSecs = new QuestGiver(turn).FindNextOfSeason() is > 0 and var next ? Calendar.GetSecondsUntil(next, turn.now) : 0,
            seasonQueueSize = Math.Max(0, rules.season.count - person.season.quests.Count),
            rerollPrice = rules.changeAll.CountOf<Gems>(),
            replacePrice = rules.change.CountOf<Gems>(),
            freeReplaceLeftForSeason = Math.Max(0, rules.freeChangesADay - person.today.questChanges),
        };
    }

    public static DropItemResponseListTO Take(Turn turn, IdTO request)
    {
        var rewards = new QuestRewards(turn);
        var step = request.id - Chain;
        if (step >= 0 && step < turn.economy.quests.wins.Length)
            return new DropItemResponseListTO { drops = [rewards.TakeWins((int)step)] };
        var quest = Find(turn, request.id).quest;
        var drop = rewards.Take(quest, GetUseful(turn, quest));
        if (!IsOfSeason(turn, quest)) turn.person.quests.dailyTasksDone++;
        if (IsOfPremium(turn, quest)) turn.person.premium.Note(drop.slots!);
        new QuestGiver(turn).Open();
        return new DropItemResponseListTO { drops = [drop] };
    }

    /// <summary>Replaces a quest that the player doesn't like. The first changes of a day are free.</summary>
    public static QuestRerollResponseTO Reroll(Turn turn, IdTO request)
    {
        var (quests, quest) = Find(turn, request.id);
        if (quest.taken || quest.IsDone(turn.economy.quests, turn.person)) throw new Refusal(ErrorCode.NOT_AVAILABLE, "This is done");
        if (turn.person.today.questChanges++ >= turn.economy.quests.freeChangesADay) turn.Pay(turn.economy.quests.change);
        var other = new QuestGiver(turn).Replace(quests, quest);
        return new QuestRerollResponseTO { price = turn.economy.quests.change.CountOf<Gems>(), quest = Show(turn, other) };
    }

    /// <summary>
    /// Replaces the requested quest. Without a request, it replaces all daily quests, except finished ones whose reward wasn't taken yet.
    /// </summary>
    public static ModelTO Replace(Turn turn, IdTO? request = null)
    {
        if (request != null) return Reroll(turn, request).quest!;
        var (rules, daily) = (turn.economy.quests, turn.person.quests.daily);
        var replaced = daily.FindAll(quest => quest.taken || !quest.IsDone(rules, turn.person));
        if (replaced.Count == 0) throw new Refusal(ErrorCode.NOT_AVAILABLE, "All rewards wait to be taken");
        turn.Pay(rules.changeAll);
        foreach (var quest in replaced) new QuestGiver(turn).Replace(daily, quest);
        return Get(turn);
    }

    private static (List<Quest> quests, Quest quest) Find(Turn turn, long id)
    {
        foreach (var quests in GetLists(turn))
            if (quests.Find(quest => quest.id == id) is { } quest) return (quests, quest);
        throw new Refusal(ErrorCode.NOT_FOUND, "Nobody asks for this");
    }

    private static List<Quest>[] GetLists(Turn turn) => [turn.person.quests.daily, turn.person.season.quests];

    private static bool IsOfSeason(Turn turn, Quest quest) => turn.person.season.quests.Contains(quest);

    /// <summary>Whether a daily quest was added by premium. Such quests come after the usual ones.</summary>
    private static bool IsOfPremium(Turn turn, Quest quest)
        => turn.person.premium.since > 0 && turn.person.quests.daily.IndexOf(quest) >= turn.economy.quests.daily.matches.Length;

    private static Reward GetReward(Turn turn, Quest quest)
        => IsOfSeason(turn, quest) ? turn.economy.quests.season.GetReward(quest) : turn.economy.quests.daily.GetReward(quest);

    /// <summary>The reward of a quest. Once the player has reached the end of the daily road, further quests bring no daily tokens.</summary>
    private static Reward GetUseful(Turn turn, Quest quest)
    {
        var (reward, day) = (GetReward(turn, quest), turn.economy.quests.daily);
        var leadsOn = quest.taken || turn.person.quests.dailyTasks.tokens < day.road.Length * day.tokensPerStep;
        return leadsOn ? reward : [.. reward.Where(some => some is not DailyTokens)];
    }

    /// <summary>The reward of a quest, without points of the season and daily tokens: these have fields of their own in its record.</summary>
    private static CargoTO[] ShowThings(Turn turn, Reward reward, bool isTaken)
        => Cargoes.Of(turn, [.. reward.Where(some => some is not (PassPoints or DailyTokens))], isTaken: isTaken);

    private static QuestTO Show(Turn turn, Quest quest) => new()
    {
        id = quest.id,
        clientId = quest.hero != 0 ? QuestTO.OfHero : quest.card != 0 ? QuestTO.OfCard : quest.goal + 1,
        heroId = quest.hero,
        skillId = quest.card,
        slot = IsOfSeason(turn, quest) ? QuestSlot.SEASON : QuestSlot.DAILY,
        placeIndex = (IsOfSeason(turn, quest) ? turn.person.season.quests : turn.person.quests.daily).IndexOf(quest),
        rewarded = quest.taken,
        progress = quest.GetProgress(turn.economy.quests, turn.person),
        maxProgress = quest.GetNeeded(turn.economy.quests),
        counts = quest.isOwn ? [] : [.. turn.economy.quests.goals[quest.goal].counts.Select(count => (int)count)],
        things = ShowThings(turn, GetReward(turn, quest), quest.taken),
        questPoints = GetReward(turn, quest).CountOf<PassPoints>(),
        dailyTokens = GetUseful(turn, quest).CountOf<DailyTokens>(),
        premium = IsOfPremium(turn, quest),
    };

    private static QuestTO ShowChain(Turn turn, int step)
    {
        var (place, isTaken) = (turn.economy.quests.wins[step], turn.person.season.winsTaken.Contains(step));
        return new QuestTO
        {
            id = Chain + step,
            clientId = Array.FindIndex(turn.economy.quests.goals, goal => goal.isOfChain) + 1,
            slot = QuestSlot.COMPLEX,
            placeIndex = step,
            rewarded = isTaken,
            progress = Math.Min(place.wins, new QuestRewards(turn).CountWins()),
            maxProgress = place.wins,
            things = Cargoes.PutLastFirst(ShowThings(turn, place.reward, isTaken)),
            questPoints = place.reward.CountOf<PassPoints>(),
        };
    }
}
