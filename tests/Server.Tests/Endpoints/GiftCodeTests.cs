using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

[Trait("Store", "any")]
public sealed class GiftCodeTests
{
    private readonly PlayerSimulation simulation = new();

    [Fact]
    public void GiftCodeGivesItsRewardOnceInAnySpelling()
    {
        simulation.economy.codes.codes = [new() { text = "LostGoose", reward = [new Server.People.Gold { count = 70 }] }];
        var before = simulation[Currency.Gold];
        Assert.Equal(70, PlayerSimulation.Count(Redeem("lost goose").drop!, Currency.Gold));
        Assert.Equal(ErrorCode.PROMO_CODE_ALREADY_ACTIVATED, Fail("LOST-GOOSE"));
        Assert.Equal(before + 70, simulation[Currency.Gold]);
    }

    [Fact]
    public void ACodeCountsUntilTheEndOfItsLastDay()
    {
        simulation.PassDays(1);
        _ = simulation.profile;
        simulation.PassDays(-1); // the server's clock was ahead, and the person's own clock still is
        var today = DateOnly.FromDateTime(DateTimeOffset.FromUnixTimeMilliseconds(simulation.now).LocalDateTime);
        simulation.economy.codes.codes
            = [new() { text = "A", until = today, reward = [] }, new() { text = "B", until = today.AddDays(-1), reward = [] }];
        Redeem("A");
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Fail("B"));
    }

    [Fact]
    public void GuessingGiftCodesIsLimited()
    {
        simulation.economy.codes.codes = [new() { text = "A", reward = [] }];
        for (var i = 0; i < 10; i++) Assert.Equal(ErrorCode.PROMO_CODE_INVALID, Fail("wrong"));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Fail("A"));
        simulation.PassDays(1);
        Redeem("A");
    }

    private ActivatePromoCodeResponseTO Redeem(string text)
        => simulation.player.Call(Calls.Rewards.RedeemCode, new ActivatePromoCodeRequestTO { value = text });

    private ErrorCode Fail(string text) => simulation.player.Fail(Calls.Rewards.RedeemCode, new ActivatePromoCodeRequestTO { value = text });
}
