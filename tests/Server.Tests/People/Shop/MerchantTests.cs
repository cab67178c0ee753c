using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class MerchantTests
{
    private readonly PlayerSimulation simulation = new();

    private ProductTO[] cart => simulation.GetProducts(MarketSection.Merchant);

    /// <summary>The test begins on a Monday.</summary>
    [Fact]
    public void MerchantComesOnWednesdaysForTwoDaysAfterEnoughMatches()
    {
        simulation.PassDays(2);
        Assert.Empty(cart);
        simulation.Win(simulation.economy.merchant.matches);
        List<int> days = [];
        for (var day = 4; day <= 17; day++)
        {
            simulation.PassDays(1);
            if (cart.Length > 0) days.Add(day);
        }
        Assert.Equal([4, 10, 11, 17], days);
    }

    [Fact]
    public void MerchantSellsThreeProductsOnceOverBothDays()
    {
        simulation.Win(simulation.economy.merchant.matches);
        simulation.PassDays(2);
        simulation.Change(person => person.balance = new() { [Currency.Gold] = 5000, [Currency.Gems] = 500 });
        var things = cart;
        Assert.Equal(3, things.Length);
        var (border, card, bargain) = (things[0].content![0].border!.id, things[1].content![0].card!.skillId, things[2]);
        Assert.True(IsCheaper(bargain));
        foreach (var product in things)
        {
            simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = product.id });
            Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = product.id }));
        }
        var profile = simulation.profile;
        Assert.Contains(border, profile.availableAvatarBorders!);
        Assert.Contains(profile.skills!, skill => skill.clientId == card);

        simulation.PassDays(1);
        Assert.All(cart, product => Assert.True(product.isSold));
        Assert.Equal(things.Select(Describe), cart.Select(Describe));
        simulation.PassDays(1);
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = things[2].id }));
    }

    /// <summary>If no rare products are left, more of the shop's products are cheaper at the merchant.</summary>
    [Fact]
    public void TheMerchantAlwaysHasThreeProducts()
    {
        simulation.Win(simulation.economy.merchant.matches);
        simulation.Change(person =>
        {
            person.borders = [.. simulation.economy.merchant.borders];
            person.cards = [.. simulation.economy.cards.all.Select(card => new OwnedCard { clientId = card.clientId })];
        });
        simulation.PassDays(2);
        Assert.Equal(3, cart.Count(IsCheaper));
    }

    /// <summary>The artifact comes with his second visit. It must not be sold to players who couldn't use it for months.</summary>
    [Theory]
    [InlineData(false, 15, false)]
    [InlineData(true, 1, false)]
    [InlineData(true, 15, true)]
    public void MerchantSellsArtifactsOnlyIfAHeroCanWearThem(bool hasBag, int level, bool expected)
    {
        simulation.Win(simulation.economy.start.Find(FeatureId.Gear)!.matches - (hasBag ? 0 : 1));
        simulation.Change(person => person.heroes.ForEach(hero => hero.level = level));
        simulation.PassDays(9);
        Assert.Equal((3, expected), (cart.Length, Array.Exists(cart, product => product.content![0].type == (int)GiftType.Artifact)));
    }

    private static string Describe(ProductTO product) => $"{product.id}: {JSON.Serialize(product.content)}";

    private static bool IsCheaper(ProductTO product)
        => product.oldPrice is [{ currency.count: var usual }] && product.price![0].currency.count < usual;
}
