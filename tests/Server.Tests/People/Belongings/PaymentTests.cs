using Server.People;
using Server.Tests.Battles.Played;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class PaymentTests
{
    private readonly Person person = new() { balance = { [Currency.Gold] = 100, [Currency.Gems] = 5 } };

    [Theory]
    [InlineData(100, 0, 5, true)]
    [InlineData(101, 0, 0, false)]
    [InlineData(60, 60, 0, false)]
    [InlineData(60, 40, 6, false)]
    [InlineData(int.MaxValue, int.MaxValue, 0, false)]
    public void PaymentTakesAllPricesOrNone(int gold, int moreGold, int gems, bool isEnough)
    {
        using var server = new GameServer(TestStore.Open(), records: SeededMatch.records);
        var context = new CallContext(server, person);
        var error = Record.Exception(() => context.Pay([new Gold { count = gold }, new Gold { count = moreGold }, new Gems { count = gems }]));
        Assert.Equal(isEnough, error == null);
        Assert.Equal(isEnough ? (0, 0) : (100, 5), (person.balance[Currency.Gold], person.balance[Currency.Gems]));
    }

    [Fact]
    public void BalanceDoesNotOverflow()
    {
        using var server = new GameServer(TestStore.Open(), records: SeededMatch.records);
        new CallContext(server, person).Grant([new Gold { count = int.MaxValue }]);
        Assert.Equal(int.MaxValue, person.balance[Currency.Gold]);
    }
}
