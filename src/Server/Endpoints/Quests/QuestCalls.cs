using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace Server.Endpoints;

/// <summary>The quests of the day and of the season, and the gifts of the day beside them.</summary>
public static class QuestCalls
{
    /// <summary>The steps of the season's chain have numbers below those of all quests.</summary>
    private const int Chain = -1000;

    [Endpoint("v/profile/quest/get")]
    public static QuestsResponseTO Get(Turn turn)
    {
        var (rules, person) = (turn.economy.quests, turn.person);
        var (today, seasonDays) = (person.today.number, turn.economy.seasonPass.seasonDays);
        var seconds = Calendar.GetSecondsUntil(today + 1, turn.now);
        return new QuestsResponseTO
        {
            quests =
            [
                .. person.quests.daily.Select(quest => Show(turn, quest, QuestSlot.DAILY, rules.daily.reward)),
                .. person.season.quests.Select(quest => Show(turn, quest, QuestSlot.SEASON, rules.season.reward)),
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
            seasonQueueSize = rules.season.count - person.season.quests.Count,
            rerollPrice = rules.changeAll.gems,
            replacePrice = rules.change.gems,
            freeReplaceLeftForSeason = Math.Max(0, rules.freeChangesADay - person.today.questChanges),
        };
    }

    [Endpoint("v/profile/quest/getReward")]
    public static DropItemResponseListTO Take(Turn turn, IdTO request)
    {
        var rewards = new QuestRewards(turn);
        var step = request.id - Chain;
        if (step >= 0 && step < turn.economy.quests.wins.Length) return new DropItemResponseListTO { drops = [rewards.TakeWins((int)step)] };
        var (quests, quest) = Find(turn, request.id);
        var rules = turn.economy.quests;
        var drop = rewards.Take(quest, quests == turn.person.season.quests ? rules.season.reward : rules.daily.reward);
        new QuestGiver(turn).OpenSeason();
        return new DropItemResponseListTO { drops = [drop] };
    }

    /// <summary>Another quest instead of one that somebody doesn't like. The first of a day is free.</summary>
    [Endpoint("v/profile/quest/reroll")]
    public static QuestRerollResponseTO Replace(Turn turn, IdTO request)
    {
        var (quests, quest) = Find(turn, request.id);
        if (quest.taken) throw new Refusal(ErrorCode.NOT_AVAILABLE, "This is done");
        if (turn.person.today.questChanges++ >= turn.economy.quests.freeChangesADay) turn.Pay(turn.economy.quests.change);
        var other = new QuestGiver(turn).Replace(quests, quest);
        var rules = turn.economy.quests;
        return new QuestRerollResponseTO
        {
            price = rules.change.gems,
            quest = quests == turn.person.season.quests ? Show(turn, other, QuestSlot.SEASON, rules.season.reward) : Show(turn, other, QuestSlot.DAILY, rules.daily.reward),
        };
    }

    /// <summary>One quest, or without a number all that aren't done.</summary>
    [Endpoint("v/profile/quest/replace")]
    public static ModelTO ReplaceOneOrAll(Turn turn, IdTO? request = null)
    {
        if (request != null) return Replace(turn, request).quest!;
        turn.Pay(turn.economy.quests.changeAll);
        var giver = new QuestGiver(turn);
        foreach (var quests in (List<Quest>[])[turn.person.quests.daily, turn.person.season.quests])
            foreach (var quest in quests.Where(quest => !quest.IsDone(turn.economy.quests, turn.person)).ToList()) giver.Replace(quests, quest);
        return Get(turn);
    }

    private static (List<Quest> quests, Quest quest) Find(Turn turn, long id)
    {
        foreach (var quests in (List<Quest>[])[turn.person.quests.daily, turn.person.season.quests])
            if (quests.Find(quest => quest.id == id) is { } quest) return (quests, quest);
        throw new Refusal(ErrorCode.NOT_FOUND, "Nobody asks for this");
    }

    private static QuestTO Show(Turn turn, Quest quest, QuestSlot slot, Reward reward) => new()
    {
        id = quest.id,
        clientId = quest.goal + 1,
        slot = slot,
        rewarded = quest.taken,
        progress = quest.GetProgress(turn.economy.quests, turn.person),
        maxProgress = quest.GetNeeded(turn.economy.quests),
        cargo = Cargoes.Of(turn.economy, reward)[0],
        questPoints = reward.passPoints,
    };

    private static QuestTO ShowChain(Turn turn, int step)
    {
        var place = turn.economy.quests.wins[step];
        return new QuestTO
        {
            id = Chain + step,
            slot = QuestSlot.COMPLEX,
            placeIndex = step,
            rewarded = turn.person.season.winsTaken.Contains(step),
            progress = Math.Min(place.wins, new QuestRewards(turn).CountWins()),
            maxProgress = place.wins,
            cargo = Cargoes.Of(turn.economy, place.reward)[0],
            questPoints = place.reward.passPoints,
        };
    }
}
