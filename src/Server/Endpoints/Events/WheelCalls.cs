using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The wheels and reels of events.</summary>
public static class WheelCalls
{
    /// <summary>Takes the reward of a finished quest: tokens, which turn the wheel.</summary>
    public static SpinDropItemResponseListTO TakeQuest(CallContext context, LiveActivityQuestClaimRewardTO request)
    {
        var wheel = context.FindParts<WheelPart>().FirstOrDefault(wheel => wheel.Asks(request.liveActivityId, request.questId))
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such quest");
        return new() { drops = [wheel.TakeQuest(request.questId)] };
    }

    public static RouletteDropItemResponseListTO Spin(CallContext context, SpinRouletteRequestTO request)
    {
        var number = request.liveActivityId;
        var price = (SpinPriceType)request.spinTypeOrdinal;
        if (context.FindPart<SmallWheelPart>(number) is not { } small) return context.GetPart<WheelPart>(number).Spin(request.spinAmount, price);
        if (price != SpinPriceType.DEFAULT) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The wheel can only be spun with tokens");
        return request.spinAmount == 1 ? small.Spin() : throw new RefusedException(ErrorCode.NOT_FOUND, "The wheel can only be spun once at a time");
    }

    public static RouletteDropItemResponseListTO SpinForFree(CallContext context, VideoRouletteRequestTO request)
        => context.GetPart<WheelPart>(request.liveActivityId).SpinForFree();

    /// <summary>Leaves some prizes out of a small wheel, before its first spin.</summary>
    public static MiniRouletteConfirmTO ExcludePrizes(CallContext context, MiniRouletteConfirmRequestTO request)
    {
        context.GetPart<SmallWheelPart>(request.liveActivityId).Exclude(request.excludedIndexes ?? []);
        return new();
    }

    public static MerchantsShopRollResponseTO SpinReels(CallContext context, IdTO request)
    {
        var grant = new RewardGrant(context);
        var stops = context.GetPart<SlotMachinePart>(request.id).Spin(grant);
        return new() { indexes = stops, drop = grant.isEmpty ? null : grant.ToRecord() };
    }
}
