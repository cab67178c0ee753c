/*
 * Checks when the merchant appears, what he sells and how often each thing can be bought, by
 * playing through the days of a simulated life. Each test wins the number of matches the economy
 * demands and moves the clock to a Wednesday, in either order, then reads the cart. Purchases go
 * through the shop's ordinary Buy call with the thing's fairId.
 */
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.MerchantsShopResponseDataTO.ChallengeItemTO.PackCategoryTO;

namespace Server.Tests.People;

public sealed class MerchantTests
{
    private readonly Life life = new();

    /// <summary>
    /// Asks the server anew on each access, so it shows the current day. A test that compares days
    /// must keep an earlier array, as things does below.
    /// </summary>
    private PackTO[] cart => life.player.Call(Calls.Shop.GetMerchant).items!.SelectMany(merchant => merchant.categories!).SelectMany(category => category.items!).ToArray();

    /// <summary>Life begins on a Monday.</summary>
    [Fact]
    public void HeComesEachWednesdayForTwoDaysToWhoHasFoughtEnough()
    {
        life.PassDays(2);
        Assert.Empty(cart);
        life.Win(life.economy.merchant.matches);
        List<int> days = [];
        // Day 1 is the Monday, so day 3 is the Wednesday on which the cart was still empty. The
        // wins on that day show from day 4, a Thursday; 10 and 11 are the next visit, and 17 the
        // Wednesday after.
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
        var (border, card, bargain) = (things[0].clientId, things[1].clientId, things[2]);
        Assert.True(bargain.priceGems < bargain.priceGemsOld);
        foreach (var thing in things)
        {
            life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = thing.fairId });
            Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = thing.fairId }));
        }
        var profile = life.profile;
        Assert.Contains(border, profile.availableAvatarBorders!);
        Assert.Contains(profile.skills!, skill => skill.clientId == card);

        life.PassDays(1);
        // Bought things stay listed on the second day with the same ids, but with a count of 0.
        Assert.Equal(things.Select(thing => (thing.fairId, thing.clientId, 0)), cart.Select(thing => (thing.fairId, thing.clientId, thing.count)));
        life.PassDays(1);
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = things[2].fairId }));
    }

    /// <summary>Then more of the shop's goods cost less with him.</summary>
    [Fact]
    public void WhoHasAllThatOnlyHeHasStillFindsThreeThings()
    {
        life.Win(life.economy.merchant.matches);
        life.Change(person =>
        {
            person.borders = [.. life.economy.merchant.borders];
            person.cards = [.. life.economy.cards.all.Select(card => new OwnedCard { clientId = card.clientId })];
        });
        life.PassDays(2);
        Assert.Equal(3, cart.Count(thing => thing.priceGems < thing.priceGemsOld));
    }
}
