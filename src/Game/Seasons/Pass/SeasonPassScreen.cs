using KX.Content;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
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
        var rewards = SeasonPassManager.instance.road.GetPassRewards();
        content.Fill<RewardItemComponent>(rewards.Length, (item, index) => item.SetInfo(rewards[index]));
        gifts.Refresh();
        single.SetInfo(GetOffer("Season|OnlyPass", SeasonPassGoods.pass));
        withLevels.SetInfo(GetOffer("Season|PassWithLevels", SeasonPassGoods.passWithLevels));
        // in the last week the passes of the next season need this place, and the pass with premium is sold beside the firefly, too
        withPremium.SetInfo(SeasonPassGoods.nextPass == null ? GetOffer("Season|PassWithPremium", SeasonPassGoods.passWithPremium) : null);
        next.SetInfo(GetNext("Season|NextPass", SeasonPassGoods.nextPass));
        nextWithLevels.SetInfo(GetNext("Season|NextPassWithLevels", SeasonPassGoods.nextPassWithLevels));
    }

    private static RoadOffer? GetNext(LocalizationKey title, ProductTO? pass)
        => GetOffer(title, pass) is { } offer ? offer with { words = "Season|NextPassText" } : null;

    private static RoadOffer? GetOffer(LocalizationKey title, ProductTO? pass)
    {
        if (pass == null) return null;
        var atOnce = SeasonPassManager.instance.road.GetAtOnce(pass.levels).Length;
        return new(title, pass.content!, atOnce, pass.price!, button => PurchasesManager.Buy(button, pass.id))
        {
            steps = pass.levels, oldPrice = pass.oldPrice,
        };
    }
}
