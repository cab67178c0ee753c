using Server.Economy;
using Server.People;

namespace Tools.Economy.Rules;

/// <summary>Nothing sold may return as much as it costs.</summary>
internal sealed class ArbitrageValidator : EconomyValidator
{
    private GemExchange exchange => field ??= new(economy);

    /// <summary>The share of the normal price that chests and treasures cost at the merchant.</summary>
    private float atMerchant => 1 - economy.merchant.percentOff / 100f;

    protected override void Check()
    {
        CheckMarket();
        CheckPasses();
        CheckEvents();
    }

    private void CheckMarket()
    {
        var (shop, roulette) = (economy.shop, economy.roulette);
        var packs = shop.packs.Where(pack => pack.reward.CountOf<Gems>() == 0); // without the packs of gems, which define the price of a gem
        foreach (var pack in packs) Test(pack, pack.price, exchange.InGems(pack.reward));
        foreach (var slot in shop.daily) Test(slot, slot.price, slot.rewards.Max(exchange.InGems));
        foreach (var step in economy.offers.all.SelectMany(offer => offer.steps)) Test(step, step.price, step.rewards.Max(exchange.InGems));
        foreach (var chest in economy.chests.all) Test(chest, [new Gems { count = chest.gems }], exchange.InGems(chest), atMerchant);
        Test(roulette, roulette.further[0], roulette.fields.Sum(field => field.percent / 100f * exchange.InGems(field.reward)));
        Test(shop.mine, shop.mine.price, exchange.InGems(shop.mine.now) + shop.mine.days * exchange.InGems(shop.mine.daily));
        foreach (var treasure in economy.campaign.treasures) Test(treasure, treasure.price, treasure.rewards.Sum(exchange.InGems), atMerchant);
    }

    /// <summary>Checks the season pass and the passes for the roads of heroes.</summary>
    private void CheckPasses()
    {
        var (store, levels) = (economy.shop.store, economy.seasonPass.levels);
        var pass = levels.Sum(level => exchange.InGems(level.pass));
        var withLevels = pass + levels.Take(store.levelsWithPass).Sum(level => exchange.InGems(level.free));
        Test(store.pass, store.pass, pass);
        Test(store.nextPassAtEnd, store.nextPassAtEnd, pass);
        Test(store.nextPassWithLevelsAtEnd, store.nextPassWithLevelsAtEnd, withLevels);
        Test(store.passLevel, store.passLevel, levels.Average(level => exchange.InGems(level.free) + exchange.InGems(level.pass)));
        foreach (var rank in economy.heroes.road) Test(store.rankPass, store.rankPass, rank.steps.Sum(step => exchange.InGems(step.pass)));
    }

    private void CheckEvents()
    {
        foreach (var rules in economy.events)
        {
            foreach (var goods in rules.goods) Test(goods, goods.price, exchange.InGems(goods.reward));
            if (rules.chest is { } chest) Test(chest, chest.price, exchange.InGems(chest.reward));
            if (rules.pass != null) Test(rules, rules.pass, GetPassRewards(rules).Sum(exchange.InGems));
            if (rules.passWithLevels is { } more)
                Test(more, more.price, rules.road!.steps.Sum(step => exchange.InGems(step.pass)) + GetBest(rules.road.steps, more.levels));
            if (rules.stepsAhead is not { } offer) continue;
            var worth = rules.road!.steps.Average(step => exchange.InGems(step.free) + exchange.InGems(step.pass));
            foreach (var pack in offer.packs.Append(offer)) Test(pack, pack.price, worth * pack.steps);
        }
    }

    private IEnumerable<Reward> GetPassRewards(Event rules)
        => rules.road?.steps.Select(step => exchange.InGems(step.passAgain) > exchange.InGems(step.pass) ? step.passAgain : step.pass)
            ?? rules.graph!.GetPlaces().Where(numberedNode => numberedNode.node.pass).Select(numberedNode => numberedNode.node.reward);

    /// <summary>The highest total value of the free rewards on <paramref name="levels"/> consecutive steps.</summary>
    private float GetBest(Road.Step[] steps, int levels)
        => Enumerable.Range(0, steps.Length - levels + 1).Max(from => steps.Skip(from).Take(levels)
            .Sum(step => MathF.Max(exchange.InGems(step.free), exchange.InGems(step.again))));

    /// <param name="back">The value in gems of what the buyer gets.</param>
    /// <param name="factor">The share of the price that remains after the largest possible discount.</param>
    private void Test(object row, Price price, float back, float factor = 1)
    {
        var paid = exchange.InGems(price) * factor;
        Expect(paid == 0 || back < paid, row, $"Costs {paid:0.#} gems and gives {back:0.#} back");
    }
}
