using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events.Wheel;

/// <summary>The wheel of an event, with the number of turns that the player can afford.</summary>
internal sealed record EventWheel(CurrentEvent current)
{
    public int number => current.number;
    public RouletteLiveActivityContentItem content => current.rules.wheel!;
    public RouletteRewardTO[] fields => content.rewards ?? [];

    /// <summary>The prices for a single turn, and for several at once.</summary>
    public RollCostTO[] prices => content.price ?? [];

    /// <summary>Whether the event is running. After its end, the wheel can still be turned for tokens.</summary>
    public bool isRunning => current.phase == ChallengePhase.Active;

    /// <summary>Whether today's free turn is available.</summary>
    public bool isFree => isRunning && AdsManager.IsFreeView(FreeUse.Wheel);

    public bool CanPay(RollCostTO price) => current.phase != ChallengePhase.Soon && SocialUtils.player.CanSpend([price.costTO!]);

    public int CountTurns()
    {
        var free = isFree ? 1 : 0;
        if (prices is not [var price, ..] || !CanPay(price)) return free;
        return free + SocialUtils.player.resources.Get(Currency.LiveActivityToken) / price.costTO!.currency.count;
    }
}
