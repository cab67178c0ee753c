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
        foreach (var occurrence in player.GetEvents().Where(occurrence => occurrence.rules.road != null).ToArray())
        {
            BuyPass(player, occurrence);
            if (player.FindEvent(occurrence.rules.number)!.stepsAhead is { } steps && player.CanSpare(steps, gold: 0, SpareGems)) player.Buy(steps);
            player.Take(PromisedRewards.OfSteps(player.FindEvent(occurrence.rules.number)!, player.person.ReadProgress(occurrence).passPoints),
                Calls.Events.TakeAllSteps, new TakeChallengeAllCargoTO { challengeId = occurrence.rules.number });
            BuyGoods(player, occurrence);
        }
    }

    /// <summary>Spends the event's tokens on goods, the most expensive first.</summary>
    private static void BuyGoods(Player player, EventOccurrence occurrence)
    {
        if (occurrence.rules.goods.Length == 0) return;
        var goods = player.FindEvent(occurrence.rules.number)!.goods!;
        foreach (var (product, tokens) in goods.Where(one => !one.isSold && one.price is [{ eventTokens: not null }])
            .Select(one => (one, one.price![0].eventTokens!.count)).OrderByDescending(one => one.count))
            if (player.person.eventTokens.GetValueOrDefault(occurrence.rules.number) >= tokens && player.IsStillForSale(product.id))
                player.Buy(product);
    }

    private static void BuyPass(Player player, EventOccurrence occurrence)
    {
        var (progress, half) = (player.person.ReadProgress(occurrence), occurrence.rules.road!.steps[occurrence.rules.road.steps.Length / 2]);
        if (!player.kind.buysPass || occurrence.rules.pass is not { } price || progress.hasPass || progress.passPoints < half.points) return;
        if (!player.person.season.hasPass || player.GetBalance(Currency.Gems) < price.CountOf<Gems>()) return;
        player.Buy(player.FindEvent(occurrence.rules.number)!.pass!);
    }
}
