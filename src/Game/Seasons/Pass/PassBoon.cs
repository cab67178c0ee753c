using Stage.Texts;
using Stage.Windows.Components;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop.Boons;

namespace VL2.Seasons;

/// <summary>The season's pass as a boon, which runs while the player has the pass.</summary>
internal sealed class PassBoon() : Boon("villager/elder", "Resource|Pass")
{
    public override bool isRunning => player.season.hasPass;

    public override CargoTO[] brought => SeasonPassManager.instance.road.GetPassTaken();

    public override double secondsLeft => player.challenges.GetBattlePass() is { } season ? player.challenges.GetSeconds(season) : -1;

    /// <summary>The price of the next season's pass, which is sold in the last days of this season.</summary>
    public override CostTO[]? price => SeasonPassProducts.nextPass?.price;

    public override CostTO[]? oldPrice => SeasonPassProducts.nextPass?.oldPrice;

    public override ProductTO? set => SeasonPassProducts.nextPassWithLevels;

    public override CargoTO[] goods => SeasonPassProducts.nextPass!.content!;

    /// <summary>The gift for buying the next pass, and the look at the end of its road.</summary>
    public override BoonDayReward[] days => price == null ? []
        : [.. gift != null ? [new(gift, RewardState.Next)] : Array.Empty<BoonDayReward>(),
            .. player.season.nextLook is { } look ? [new(look, RewardState.Far)] : Array.Empty<BoonDayReward>()];

    private static CargoTO? gift => player.challenges.passGift;

    public override string Describe() => Localization.Get(player.season.nextPass is { isSold: true } ? "Season|NextPassBought"
        : price != null && gift != null ? "Season|NextPassGift" : "Season|RunningPass");

    public override void LabelPurchase(ButtonComponent button) => button.SetText("Season|NextPass");

    public override void LabelSet(ButtonComponent button) => button.SetText("Season|NextPassWithLevels", set!.levels);

    public override void Buy(CostButtonComponent button) => PurchasesManager.Buy(button, SeasonPassProducts.nextPass!.id);
}
