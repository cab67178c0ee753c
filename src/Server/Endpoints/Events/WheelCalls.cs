using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The wheels and reels of events.</summary>
public static class WheelCalls
{
    /// <summary>Takes the reward of a finished quest: tokens, which turn the wheel.</summary>
    public static SpinDropItemResponseListTO TakeQuest(Turn turn, LiveActivityQuestClaimRewardTO request)
    {
        var wheel = turn.FindParts<WheelPart>().FirstOrDefault(wheel => wheel.Asks(request.liveActivityId, request.questId))
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "Nobody asks for this");
        return new() { drops = [wheel.TakeQuest(request.questId)] };
    }

    public static RouletteDropItemResponseListTO Spin(Turn turn, SpinRouletteRequestTO request)
    {
        var number = request.liveActivityId;
        var price = (SpinPriceType)request.spinTypeOrdinal;
        if (turn.FindPart<SmallWheelPart>(number) is not { } small) return turn.GetPart<WheelPart>(number).Spin(request.spinAmount, price);
        if (price != SpinPriceType.DEFAULT) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Only tokens turn it");
        return request.spinAmount == 1 ? small.Spin() : throw new Refusal(ErrorCode.NOT_FOUND, "It spins once at a time");
    }

    public static RouletteDropItemResponseListTO SpinForFree(Turn turn, VideoRouletteRequestTO request)
        => turn.GetPart<WheelPart>(request.liveActivityId).SpinForFree();

    /// <summary>Leaves some prizes out of a small wheel, before its first spin.</summary>
    public static MiniRouletteConfirmTO LeaveOut(Turn turn, MiniRouletteConfirmRequestTO request)
    {
        turn.GetPart<SmallWheelPart>(request.liveActivityId).LeaveOut(request.excludedIndexes ?? []);
        return new();
    }

    public static MerchantsShopRollResponseTO SpinReels(Turn turn, IdTO request)
    {
        var loot = new Loot(turn);
        var stops = turn.GetPart<ReelsPart>(request.id).Spin(loot);
        return new() { indexes = stops, drop = loot.isEmpty ? null : loot.ToRecord() };
    }
}
