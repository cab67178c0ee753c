using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>The rewards on the roads of heroes are in a table that is the same for everybody.</summary>
public sealed class SurplusTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>One hero needs nothing more, the other one everything.</summary>
    [Fact]
    public void UselessRewardsAreShownAsTheirGold()
    {
        var (grown, road) = (1, simulation.economy.heroes.road);
        simulation.Do(context =>
        {
            foreach (var hero in context.person.heroes) (hero.roadPoints, hero.passes) = (road[^1].steps[^1].points, [1, 2, 3]);
            var top = context.person.FindHero(grown)!;
            top.level = simulation.economy.heroes.topLevel;
            var deck = top.GetCards(context.server.records);
            foreach (var card in context.person.cards.Where(card => deck.Contains(card.clientId))) card.level = simulation.economy.cards.topLevel;
        });
        var things = new List<(int hero, GiftType type)>();
        foreach (var hero in simulation.player.Call(Calls.Heroes.GetAll).heroes!.Where(hero => hero.unlocked))
            foreach (var (rank, part) in hero.trophyRoad!.ranks!.Index())
                foreach (var (step, place) in part.steps!.Index())
                    foreach (var withPass in new[] { false, true })
                    {
                        var shown = simulation.profile.surplus!.Replace((withPass ? place.cargoPass : place.cargoFree)!);
                        var came = simulation.player.Call(Calls.Leagues.TakeForHero,
                            new() { heroId = hero.clientId, rank = rank + 1, stepIndex = [step], withPass = withPass }).drops![0].slots!;
                        Assert.All(came, drop => Assert.Equal(shown.type, drop.type));
                        Assert.Equal(shown.currency, came[0].currency);
                        things.Add((hero.clientId, (GiftType)shown.type));
                    }
        Assert.DoesNotContain((grown, GiftType.Soul), things);
        Assert.DoesNotContain((grown, GiftType.Card), things);
        Assert.Contains((2, GiftType.Soul), things);
        Assert.Contains((2, GiftType.Card), things);
    }
}
