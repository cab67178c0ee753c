using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.QuestContentItemTO;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace Server.Endpoints;

/// <summary>Events with a wheel, and the quests whose tokens turn it.</summary>
public static class WheelCalls
{
    public static LiveActivityTOS Get(Turn turn)
        => new() { liveActivityTOS = [.. turn.GetEvents().Where(days => days.rules.wheel != null || days.rules.smallWheel != null).Select(days => Show(turn, days))] };

    public static SpinDropItemResponseListTO TakeQuest(Turn turn, LiveActivityQuestClaimRewardTO request)
        => new() { drops = [Visit(turn, request.liveActivityId).visit.TakeQuest(request.questId)] };

    public static RouletteDropItemResponseListTO Spin(Turn turn, SpinRouletteRequestTO request)
    {
        if (request.spinTypeOrdinal != (int)SpinPriceType.DEFAULT) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Only tokens turn it");
        if (turn.FindEvent((int)request.liveActivityId) is { rules.smallWheel: not null }) return SmallWheelCalls.Spin(turn, request);
        var (visit, wheel) = Visit(turn, request.liveActivityId);
        return Give(turn, wheel, visit.Spin(request.spinAmount));
    }

    public static RouletteDropItemResponseListTO SpinForFree(Turn turn, VideoRouletteRequestTO request)
    {
        var (visit, wheel) = Visit(turn, request.liveActivityId);
        return Give(turn, wheel, visit.SpinForFree());
    }

    private static (WheelVisit visit, Wheel wheel) Visit(Turn turn, long number)
        => turn.FindEvent((int)number) is { rules.wheel: { } wheel } days
            ? (new(turn, days), wheel)
            : throw new Refusal(ErrorCode.NOT_FOUND, "There is no such wheel now");

    private static RouletteDropItemResponseListTO Give(Turn turn, Wheel wheel, Wheel.Field[] won) => new()
    {
        drops = [.. won.Select(field => new RouletteDropItemResponseTO { rewardGroupId = GetId(wheel, field), dropItemResponseTO = turn.Grant(field.reward) })],
        cargoes = [.. won.Select(field => Show(turn, wheel, field))],
        price = ShowPrices(wheel),
    };

    private static LiveActivityTO Show(Turn turn, EventDays days)
    {
        var end = days.firstDay + days.rules.days;
        return new()
        {
            id = days.rules.number,
            clientId = days.rules.number,
            activeTsOffset = Calendar.GetSecondsUntil(days.firstDay, turn.now),
            endTsOffset = Calendar.GetSecondsUntil(end, turn.now),
            destroyTsOffset = Calendar.GetSecondsUntil(end + EventDays.DaysAfter, turn.now),
            contents =
            [
                .. days.rules.wheel is { } wheel ? Show(turn, days, wheel) : [],
                .. days.rules.smallWheel != null ? [SmallWheelCalls.Show(turn, days)] : (LiveActivityContentItemTO[])[],
            ],
        };
    }

    private static LiveActivityContentItemTO[] Show(Turn turn, EventDays days, Wheel wheel) =>
    [
        new() { type = ContentType.QUEST, item = new QuestContentItemTO { groups = [new() { items = [.. new WheelVisit(turn, days).quests.Select(quest => Show(turn, wheel, quest))] }] } },
        new()
        {
            type = ContentType.ROULETTE,
            item = new RouletteLiveActivityContentItem { rewards = [.. wheel.fields.Select(field => Show(turn, wheel, field))], price = ShowPrices(wheel) },
        },
    ];

    private static QuestItemTO Show(Turn turn, Wheel wheel, Quest quest) => new()
    {
        id = quest.id,
        clientId = quest.goal + 1,
        progress = quest.GetProgress(turn.economy.quests, turn.person),
        maxProgress = quest.GetNeeded(turn.economy.quests),
        rewarded = quest.taken,
        rewards = [new ActivityTokens { count = wheel.tokens }.Show()],
    };

    private static RouletteRewardTO Show(Turn turn, Wheel wheel, Wheel.Field field)
        => new() { chance = field.percent / 100f, cargo = Cargoes.Of(turn.economy, field.reward)[0], rewardGroupId = GetId(wheel, field) };

    private static RollCostTO[] ShowPrices(Wheel wheel)
        => [.. wheel.spins.Select(spin => new RollCostTO { count = spin.spins, costTO = new() { currency = new(Currency.LiveActivityToken, spin.tokens) } })];

    private static string GetId(Wheel wheel, Wheel.Field field) => $"{Array.IndexOf(wheel.fields, field)}";
}
