using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>
/// Takes the rewards on the roads of events. Before that, buys the event's pass if half of the road is reached, and the next steps if there are gems
/// to spare.
/// </summary>
internal sealed class VisitEvents : Habit
{
    private const int SpareGems = 200;

    public override void Follow(Player player)
    {
        if (!player.isEvening) return;
        foreach (var days in player.GetEvents().Where(days => days.rules.road != null).ToArray())
        {
            BuyPass(player, days);
            if (player.FindEvent(days.rules.number)!.stepsAhead is { } steps && player.CanSpare(steps, gold: 0, SpareGems)) player.Buy(steps);
            player.Take(PromisedRewards.OfSteps(player.FindEvent(days.rules.number)!, player.person.ReadProgress(days).passPoints),
                Calls.Events.TakeAllSteps, new TakeChallengeAllCargoTO { challengeId = days.rules.number });
            BuyGoods(player, days);
        }
    }

    /// <summary>Spends the event's tokens on goods, the most expensive first.</summary>
    private static void BuyGoods(Player player, EventOccurrence days)
    {
        if (days.rules.goods.Length == 0) return;
        var goods = player.FindEvent(days.rules.number)!.goods!;
        foreach (var (product, tokens) in goods.Where(one => !one.isSold && one.price is [{ eventTokens: not null }])
            .Select(one => (one, one.price![0].eventTokens!.count)).OrderByDescending(one => one.count))
            if (player.person.eventTokens.GetValueOrDefault(days.rules.number) >= tokens && player.IsStillForSale(product.id)) player.Buy(product);
    }

    private static void BuyPass(Player player, EventOccurrence days)
    {
        var (progress, half) = (player.person.ReadProgress(days), days.rules.road!.steps[days.rules.road.steps.Length / 2]);
        if (!player.kind.buysPass || days.rules.pass is not { } price || progress.hasPass || progress.passPoints < half.points) return;
        if (!player.person.season.hasPass || player.GetBalance(Currency.Gems) < price.CountOf<Gems>()) return;
        player.Buy(player.FindEvent(days.rules.number)!.pass!);
    }
}
