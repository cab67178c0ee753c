using Server.Tests.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

/// <summary>The game hides what the owner of a server has closed for good. Anybody can write another client, so the server refuses it, too.</summary>
public sealed class ClosedFeatureTests
{
    private readonly PlayerSimulation simulation = new();

    public ClosedFeatureTests() => simulation.Change(person =>
    {
        foreach (var currency in Enum.GetValues<Currency>()) person.balance[currency] = 10_000;
    });

    public static TheoryData<FeatureId, Call, ModelTO> calls => new()
    {
        { FeatureId.Shop, Calls.Shop.Buy, new BuyFairTO { id = 213 } },
        { FeatureId.Shop, Calls.Shop.Buy, new BuyFairTO { id = 900 } }, // free
        { FeatureId.Shop, Calls.Shop.BuyGold, new BuyFairTO { count = 100 } },
        { FeatureId.Shop, Calls.Shop.SpinRoulette, new ModelTO() },
        { FeatureId.Season, Calls.Shop.Buy, new BuyFairTO { id = 400 } },
        { FeatureId.Quests, Calls.Quests.TakeDaily, new DailyTakeTO() },
        { FeatureId.Knowledge, Calls.Skills.Learn, new SkillPassiveTO { skillId = (int)PassiveSkill.Bld_Village_Capacity, level = 1 } },
        { FeatureId.Gear, Calls.Gear.Sync, new HeroInventorySyncRequestTO { heroId = 1 } },
        { FeatureId.Forge, Calls.Gear.BuyArtifactPlace, new ModelTO() },
    };

    [Theory]
    [MemberData(nameof(calls))]
    public void ClosedFeatureCanBeUsedOnlyAfterTheOwnerOpensItAgain(FeatureId feature, Call call, ModelTO request)
    {
        Close(feature);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(call, request));
        simulation.Open(feature);
        simulation.player.Do(call, request);
    }

    /// <summary>The page of all frames is open without a market, and nobody loses a prize that the wheel has drawn.</summary>
    [Fact]
    public void ClosedMarketTakesNothingElseAway()
    {
        var prize = simulation.player.Call(Calls.Shop.SpinRoulette).index;
        Close(FeatureId.Shop);
        simulation.player.Do(Calls.Shop.EndRoulette, new IdTO { id = prize });
        simulation.player.Do(Calls.Shop.Buy, new BuyFairTO { id = 704 });
    }

    /// <summary>The game only shows them at the market, except for those of events.</summary>
    [Fact]
    public void OffersWaitUntilTheClosedMarketOpensAgain()
    {
        var offer = new BuyFairTO { id = simulation.GetProducts(MarketSection.Offers)[0].id };
        Close(FeatureId.Shop);
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.Buy, offer));
        simulation.Open(FeatureId.Shop);
        simulation.player.Do(Calls.Shop.Buy, offer);
    }

    private void Close(FeatureId feature) => simulation.economy.start.Find(feature)!.matches = 1_000_000_000;
}
