using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class MerchantTests
{
    private readonly Life life = new();

    private ProductTO[] cart => life.GetProducts(MarketSection.Merchant);

    /// <summary>The test begins on a Monday.</summary>
    [Fact]
    public void HeComesEachWednesdayForTwoDaysToWhoHasFoughtEnough()
    {
        life.PassDays(2);
        Assert.Empty(cart);
        life.Win(life.economy.merchant.matches);
        List<int> days = [];
        for (var day = 4; day <= 17; day++)
        {
            life.PassDays(1);
            if (cart.Length > 0) days.Add(day);
        }
        Assert.Equal([4, 10, 11, 17], days);
    }

    [Fact]
    public void EachOfHisThreeThingsIsThereOnceAndStaysForBothDays()
    {
        life.Win(life.economy.merchant.matches);
        life.PassDays(2);
        life.Change(person => person.balance = new() { [Currency.Gold] = 5000, [Currency.Gems] = 500 });
        var things = cart;
        Assert.Equal(3, things.Length);
        var (border, card, bargain) = (things[0].content![0].border!.id, things[1].content![0].card!.skillId, things[2]);
        Assert.True(IsCheaper(bargain));
        foreach (var thing in things)
        {
            life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = thing.id });
            Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = thing.id }));
        }
        var profile = life.profile;
        Assert.Contains(border, profile.availableAvatarBorders!);
        Assert.Contains(profile.skills!, skill => skill.clientId == card);

        life.PassDays(1);
        Assert.All(cart, thing => Assert.True(thing.isSold));
        Assert.Equal(things.Select(Describe), cart.Select(Describe));
        life.PassDays(1);
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = things[2].id }));
    }

    /// <summary>If no rare products are left, more of the shop's products are cheaper at the merchant.</summary>
    [Fact]
    public void TheMerchantAlwaysHasThreeProducts()
    {
        life.Win(life.economy.merchant.matches);
        life.Change(person =>
        {
            person.borders = [.. life.economy.merchant.borders];
            person.cards = [.. life.economy.cards.all.Select(card => new OwnedCard { clientId = card.clientId })];
        });
        life.PassDays(2);
        Assert.Equal(3, cart.Count(IsCheaper));
    }

    /// <summary>The artifact comes with his second visit. It must not be sold to players who couldn't use it for months.</summary>
    [Theory]
    [InlineData(false, 15, false)]
    [InlineData(true, 1, false)]
    [InlineData(true, 15, true)]
    public void HeBringsAnArtifactOnlyToWhomSomeHeroCanWearItToday(bool hasBag, int level, bool expected)
    {
        life.Win(life.economy.start.Find(FeatureId.Gear)!.matches - (hasBag ? 0 : 1));
        life.Change(person => person.heroes.ForEach(hero => hero.level = level));
        life.PassDays(9);
        Assert.Equal((3, expected), (cart.Length, Array.Exists(cart, thing => thing.content![0].type == (int)GiftType.Artifact)));
    }

    private static string Describe(ProductTO thing) => $"{thing.id}: {JSON.Serialize(thing.content)}";

    private static bool IsCheaper(ProductTO thing) => thing.oldPrice is [{ currency.count: var usual }] && thing.price![0].currency.count < usual;
}
