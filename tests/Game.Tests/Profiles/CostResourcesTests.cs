using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

public class CostResourcesTests
{
    private const int Gold = 1, Tokens = 5, Unknown = 77;

    public CostResourcesTests() => DatabaseManager.LoadIfNeeded();

    [Fact]
    public void CurrenciesFromServerConvertBackUnchanged()
    {
        CurrencyTO[] sent = [new() { clientId = Gold, count = 30 }, new() { clientId = Tokens, count = 3, subtype = 7 }];
        var amount = new CostResources(sent);
        Assert.Equal((30, 0, 3, 0), (amount.gold, amount.gems, amount.Get(Currency.LiveActivityToken, 7), amount.Get(Currency.LiveActivityToken, 8)));
        Assert.Equal(sent, amount.ToCurrencies());
        Assert.Equal(amount, new(sent.Reverse().Append(new() { clientId = Unknown, count = 1 })));
        Assert.True(new CostResources(new CurrencyTO()).AreAllZero);
    }
}
