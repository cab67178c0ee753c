using Server.Economy;
using Server.People;

namespace Tools.Economy.Rules;

/// <summary>Nobody gets rich by buying and selling back.</summary>
internal sealed class SaleRule : EconomyRule
{
    protected override void Check()
    {
        var exchange = new Exchange(economy);
        var packs = economy.shop.packs.Where(pack => pack.reward.CountOf<Gems>() == 0); // the others say what a gem costs
        foreach (var pack in packs) Test(pack, pack.price, exchange.InGems(pack.reward));
        foreach (var slot in economy.shop.daily) Test(slot, slot.price, slot.rewards.Max(exchange.InGems));
        foreach (var step in economy.offers.all.SelectMany(offer => offer.steps)) Test(step, step.price, step.rewards.Max(exchange.InGems));
        var atMerchant = 1 - economy.merchant.percentOff / 100f; // he has them at times, too
        foreach (var chest in economy.chests.all) Test(chest, [new Gems { count = chest.gems }], exchange.InGems(chest), atMerchant);
        var roulette = economy.roulette;
        Test(roulette, roulette.further[0], roulette.fields.Sum(field => field.percent / 100f * exchange.InGems(field.reward)));
        var mine = economy.shop.mine;
        Test(mine, mine.price, exchange.InGems(mine.now) + mine.days * exchange.InGems(mine.daily));
        var (store, levels) = (economy.shop.store, economy.seasonPass.levels);
        var pass = levels.Sum(level => exchange.InGems(level.pass));
        Test(store.pass, store.pass, pass);
        Test(store.nextPassAtEnd, store.nextPassAtEnd, pass);
        Test(store.nextPassWithLevelsAtEnd, store.nextPassWithLevelsAtEnd,
            pass + levels.Take(store.levelsWithPass).Sum(level => exchange.InGems(level.free)));
        Test(store.passLevel, store.passLevel, levels.Average(level => exchange.InGems(level.free) + exchange.InGems(level.pass)));
        foreach (var treasure in economy.campaign.treasures) Test(treasure, treasure.price, treasure.rewards.Sum(exchange.InGems), atMerchant);
        foreach (var goods in economy.events.SelectMany(rules => rules.goods)) Test(goods, goods.price, exchange.InGems(goods.reward));
        foreach (var rules in economy.events.Where(rules => rules.pass != null)) Test(rules, rules.pass!, GetPassRewards(rules).Sum(exchange.InGems));
        foreach (var rules in economy.events)
            if (rules.passWithLevels is { } more)
                Test(more, more.price, rules.road!.steps.Sum(step => exchange.InGems(step.pass)) + GetBest(rules.road.steps, more.levels));
        foreach (var rules in economy.events)
            if (rules.stepsAhead is { } ahead)
                Test(ahead, ahead.price, rules.road!.steps.Average(step => exchange.InGems(step.free) + exchange.InGems(step.pass)) * ahead.steps);
        foreach (var rank in economy.heroes.road)
            Test(store.rankPass, store.rankPass, rank.steps.Sum(step => exchange.InGems(step.pass)));

        IEnumerable<Reward> GetPassRewards(Event rules)
            => rules.road?.steps.Select(step => exchange.InGems(step.passAgain) > exchange.InGems(step.pass) ? step.passAgain : step.pass)
                ?? rules.graph!.GetPlaces().Where(place => place.node.pass).Select(place => place.node.reward);

        // what everybody gets at steps that come with a pass
        float GetBest(Road.Step[] steps, int levels)
            => Enumerable.Range(0, steps.Length - levels + 1).Max(from => steps.Skip(from).Take(levels).Sum(step
                 => MathF.Max(exchange.InGems(step.free), exchange.InGems(step.again))));

        void Test(object row, Price price, float back, float factor = 1)
        {
            var paid = exchange.InGems(price) * factor;
            Expect(paid == 0 || back < paid, row, $"Costs {paid:0.#} gems and gives {back:0.#} back");
        }
    }
}
