using VL2.Profiles;
using VL2.ServerApi;
using static VL2.ServerApi.OffersTO;

namespace Game.Tests.Profiles;

public class ProfileOffersTests
{
    private readonly ProfileOffers offers = new();

    [Fact]
    public void OfferChainIsListedAsOneOffer()
    {
        OfferTO[] chain = [Make(1, group: 5, index: 0), Make(2, group: 5, index: 1), Make(3, group: 5, index: 2), Make(4)];
        Fill(1, 2, 3, 4);
        Assert.True(offers.SetInfo(new() { items = chain }));
        Check();
        Assert.False(offers.SetInfo(new() { items = chain }));
        Check();

        void Check()
        {
            var active = offers.GetOpenItems();
            Assert.Equal([1, 4], active.Select(offer => offer.data.id).Order());
            Assert.Equal([1, 2, 3], active.Single(offer => offer.isInGroup).items.Select(item => item!.offer.id));
        }
    }

    [Fact]
    public void OfferChainIsHiddenUntilShopHasAllItsProducts()
    {
        offers.SetInfo(new() { items = [Make(1, group: 5, index: 0), Make(2, group: 5, index: 1)] });
        Fill(1);
        Assert.Empty(offers.GetOpenItems());
        Fill(1, 2);
        Assert.Single(offers.GetOpenItems());
    }

    [Fact]
    public void ChooseMainOfferContainsItsGroup()
    {
        var choice = Make(7, group: 5, index: 1);
        choice.groupItemType = (long)OfferGroupElementType.ChooseMain;
        offers.SetInfo(new() { items = [Make(1, group: 5, index: 0), choice] });
        Fill(1, 7);
        var offer = Assert.Single(offers.GetOpenItems());
        Assert.Equal((7, 1, 7), (offer.data.id, offer.items[0]!.offer.id, offer.items[1]!.offer.id));
    }

    [Fact]
    public void AnOfferEndsWithItsTime()
    {
        offers.SetInfo(new() { items = [Make(1, seconds: 10), Make(2, seconds: -1)] });
        offers.UpdateTick(11);
        Assert.Equal(2, Assert.Single(offers.GetOpenItems()).data.id);
    }

    private static OfferTO Make(int id, int group = 0, int index = 0, int seconds = 100)
        => new() { id = id, groupId = group, sequenceIndex = index, sec = seconds, activated = true };

    private void Fill(params int[] ids)
        => offers.SetData([.. ids.Select(id => new ProductTO { offer = id })]);
}
