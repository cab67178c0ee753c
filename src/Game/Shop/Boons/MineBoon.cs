using KX.Content;
using Stage.Texts;
using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.MineDailyRewardTO;

namespace VL2.Shop.Boons;

/// <summary>
/// The mine, which grants rewards when it is bought, and a load of further rewards on each of the next days on which the player plays.
/// </summary>
internal sealed class MineBoon() : Boon("villager/miner", "Mine|Title")
{
    public override bool isRunning => mine.data.activated;

    public override double secondsLeft => isRunning && take == null ? mine.secs : -1;

    public override LocalizationKey timeText => "Mine|Next";

    public override CargoTO[] brought => mine.data.brought ?? [];

    /// <summary>The immediate rewards, followed by the loads of all days.</summary>
    public override BoonDayReward[] days =>
    [
        .. (mine.data.startingRewards ?? []).Select(reward => new BoonDayReward(reward, isRunning ? RewardState.Taken : RewardState.Shown)),
        .. mine.loads.SelectMany((load, index) => (load.rewards ?? []).Select(reward => new BoonDayReward(reward, GetState(load.status), index + 1))),
    ];

    /// <summary>Takes all available loads.</summary>
    public override Action<CostButtonComponent>? take => mine.isReady ? Take : null;

    public override CostTO[]? price => isRunning ? null : product?.price;

    public override CargoTO[] goods => CraftManager.SumCargo(days.Select(day => day.reward));

    private static ProfileMine mine => player.mine;

    private static ProductTO? product => player.shop.Find(mine.data.product);

    public override string Describe() => Localization.Get("Mine|Text");

    public override void LabelPurchase(ButtonComponent button) => button.SetText("Mine|Buy");

    public override void Buy(CostButtonComponent button) => PurchasesManager.Buy(button, product!.id);

    public static void Take(CostButtonComponent button) => new Claim<MineClaimResponseTO>(button)
    {
        request = callback => NetworkManager.ClaimMinesReward(mine.data.id, callback),
        drops = data => data.drops,
    }.Start();

    private static RewardState GetState(Status status) => status switch
    {
        Status.Collected => RewardState.Taken,
        Status.ReadyToCollect => RewardState.Ready,
        _ => RewardState.Shown,
    };
}

/// <summary>Finds missing resources among the available loads of the mine.</summary>
internal sealed class MineResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        var waiting = SocialUtils.player.mine.loads.Where(load => load.status == Status.ReadyToCollect).SelectMany(load => load.rewards ?? []);
        return FindAmong(waiting, missing, "Finder|Mine", MineBoon.Take);
    }
}
