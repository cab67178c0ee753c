using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events.Wheel;

/// <summary>The wheel of an event as the server has described it last, and how often the player can turn it.</summary>
internal sealed record EventWheel(LiveActivityTO activity, RouletteLiveActivityContentItem content)
{
    private static LocalProfile player => SocialUtils.player;

    public RouletteRewardTO[] fields => content.rewards ?? [];

    /// <summary>For one turn, and for several at once.</summary>
    public RollCostTO[] prices => content.price ?? [];

    /// <summary>One turn a day is, as long as the event goes on.</summary>
    public bool isFree => state == LiveActivityState.Active && AdsManager.IsFreeView(FreeUse.Wheel);

    public LiveActivityState state => player.liveActivities.GetState(activity);

    /// <summary>None if the event has no wheel.</summary>
    public static EventWheel? Find(int number)
        => player.liveActivities.GetActivity(number) is { } activity && ProfileLiveActivities.GetContent<RouletteLiveActivityContentItem>(activity) is { } content ? new(activity, content) : null;

    public bool CanPay(RollCostTO price) => state != LiveActivityState.WaitingForStart && player.CanSpend([price.costTO!]);

    public int CountTurns()
        => (isFree ? 1 : 0) + (prices is [var price, ..] && CanPay(price) ? player.resources.Get(Currency.LiveActivityToken) / price.costTO!.currency.count : 0);
}
