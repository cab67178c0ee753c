using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

public class ProfileShopTests
{
    private readonly ProfileShop shop = new();

    /// <summary>Each card that is bought today costs a step more than the one before.</summary>
    [Theory]
    [InlineData(0, 1, 25)]
    [InlineData(0, 2, 75)]
    [InlineData(2, 3, 300)]
    public void CardsBecomeDearer(int bought, int count, int expected)
    {
        shop.SetInfo(new() { cardStepGold = 25 });
        Assert.Equal(expected, shop.GetPrice(new FairDataTO.CardTO { step = bought }, count));
    }

    [Fact]
    public void WaitingCostsLessAndLess()
    {
        var item = new FairDataTO.CooldownSaleTO.CooldownSaleItemTO { endSeconds = 61 };
        shop.SetInfo(new() { cooldownSale = new() { costGemsForMinute = 2, items = [item] } });
        Assert.Equal(4, shop.GetGemsPrice(item));
        shop.UpdateTick(31);
        Assert.Equal(2, shop.GetGemsPrice(item));
    }
}
