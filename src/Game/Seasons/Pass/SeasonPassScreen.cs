using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Seasons;

/// <summary>All that the season's pass brings, how much of it the player would have at once, and its price, alone and with some levels.</summary>
public sealed partial class SeasonPassScreen : Container
{
    public override void OnInit()
    {
        base.OnInit();
        this.Follow(Refresh, CallbackEventType.ChallengesChanged, CallbackEventType.ShopChanged);
    }

    private void Refresh()
    {
        if (SocialUtils.player.season.hasPass)
        {
            Hide(); // also if it was bought on another machine
            return;
        }
        var all = SeasonPassGoods.GetAll();
        content.Fill<RewardItemComponent>(all.Length, (item, index) => item.SetInfo(all[index]));
        foreach (var (offer, pass) in new[] { (single, SeasonPassGoods.pass), (withLevels, SeasonPassGoods.passWithLevels) })
        {
            offer.active = pass != null;
            if (pass != null) offer.SetInfo(pass.count, SeasonPassGoods.CountAtOnce(pass.count), SeasonPassGoods.GetPrice(pass.priceGems), button => PurchasesManager.Buy(button, pass.id));
        }
    }
}
