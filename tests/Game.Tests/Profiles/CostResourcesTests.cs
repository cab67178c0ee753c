using VL2.Database.Managers;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

public class CostResourcesTests
{
    private const int Gold = 1, Tokens = 5, Unknown = 77;

    public CostResourcesTests() => DatabaseManager.LoadIfNeeded();

    [Fact]
    public void WhatTheServerSendsComesBackTheSame()
    {
        CurrencyTO[] sent = [new() { clientId = Gold, count = 30 }, new() { clientId = Tokens, count = 3, subtype = 7 }];
        var amount = new CostResources(sent);
        Assert.Equal((30, 0, 3, 0), (amount.gold, amount.gems, amount.Get(Currency.LiveActivityToken, 7), amount.Get(Currency.LiveActivityToken, 8)));
        Assert.Equal(sent, amount.ToCurrencies());
        Assert.Equal(amount, new(sent.Reverse().Append(new() { clientId = Unknown, count = 1 })));
        Assert.True(new CostResources(new CurrencyTO()).AreAllZero);
    }

    [Fact]
    public void TokensOfOneActivityPayNothingInAnother()
    {
        var own = new CostResources(100, 5) + new CostResources(Currency.LiveActivityToken, 3, 7);
        Assert.True(own.AreAllGreaterOrEqualsThan(own));
        Assert.False(own.AreAllGreaterOrEqualsThan(new(Currency.LiveActivityToken, 2, 9), out var missing));
        Assert.Equal(new(Currency.LiveActivityToken, 2, 9), missing);
        Assert.False(own.AreAllGreaterOrEqualsThan(new(130, 6), out missing));
        Assert.Equal(new(30, 0), missing); // the first of them

        var difference = own - new CostResources(130, 5);
        Assert.Equal((-30, 3), (difference.gold, difference.GetFirstValue()));
        Assert.Equal(new CostResources(), own - own);
        Assert.Equal(new(100, 5), own - new CostResources(Currency.LiveActivityToken, 3, 7)); // the balance itself has not changed
    }
}
