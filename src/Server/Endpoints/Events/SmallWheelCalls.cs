using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace Server.Endpoints;

/// <summary>Small wheels of events, from which people first leave some prizes out.</summary>
public static class SmallWheelCalls
{
    public static MiniRouletteConfirmTO Confirm(Turn turn, MiniRouletteConfirmRequestTO request)
    {
        Visit(turn, request.liveActivityId).LeaveOut(request.excludedIndexes ?? []);
        return new();
    }

    internal static RouletteDropItemResponseListTO Spin(Turn turn, SpinRouletteRequestTO request)
    {
        if (request.spinAmount != 1) throw new Refusal(ErrorCode.NOT_FOUND, "It spins once at a time");
        var visit = Visit(turn, request.liveActivityId);
        var won = visit.Spin();
        var reward = visit.wheel.fields[won].reward;
        return new()
        {
            drops = [new() { rewardGroupId = $"{won}", dropItemResponseTO = turn.Grant(reward) }],
            cargoes = [new RouletteRewardTO { cargo = Cargoes.Of(turn.economy, reward)[0], rewardGroupId = $"{won}" }],
        };
    }

    internal static LiveActivityContentItemTO Show(Turn turn, EventDays days)
    {
        var visit = new SmallWheelVisit(turn, days);
        var wheel = visit.wheel;
        return new()
        {
            type = ContentType.MINI_ROULETTE,
            item = new MiniRouletteContentItemTO
            {
                spinCost = new() { eventTokens = new() { challengeId = days.rules.number, count = wheel.tokens } },
                exclusionsCount = wheel.exclusions,
                items = [.. wheel.fields.Select((field, index) => new MiniRouletteContentItemTO.Item
                {
                    claimed = visit.IsWon(index),
                    excluded = visit.IsLeftOut(index),
                    availableForExclusion = !field.stays,
                    weight = field.weight,
                    cargo = Cargoes.Of(turn.economy, field.reward)[0],
                })],
            },
        };
    }

    private static SmallWheelVisit Visit(Turn turn, long number)
        => turn.FindEvent((int)number) is { rules.smallWheel: not null } days ? new(turn, days) : throw new Refusal(ErrorCode.NOT_FOUND, "There is no such wheel now");
}
