using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Heroes who can be bought before they join for free. A press opens the hero's page, where the player can try the hero first.</summary>
internal sealed class HeroesSection() : ShopSection(MarketSection.Heroes, "Shop|Heroes", "icon/helmet", FeatureId.Season)
{
    protected override IEnumerable<Product> FindProducts()
        => from hero in SocialUtils.player.heroes
           where !hero.CanPlay() && hero.item.joinCosts.Length > 0
           select new Product([CraftManager.MakeCargo(GiftType.Hero, hero.heroId, 1)], hero.item.joinCosts,
               _ => HomeScreen.current?.Visit(hero.heroId))
           {
               // in a low window, this line would be shown instead of the hero's name
               note = hero.info?.race is { } race && !WindowSystem.isScreenLow ? text => text.SetText("Look|OfOnePeople", race.GetTitle()) : null,
           };
}
