using VL2.ServerApi;

namespace Protocol.Tests;

/// <summary>Tests for records that convert some of their data as soon as they are read.</summary>
public sealed class ClientSyncStateTests
{
    [Theory]
    [InlineData("""{"gold":100}""", Currency.Gold, 100)]
    [InlineData("""{"gold":100,"gems":5}""", Currency.Gems, 5)]
    [InlineData("""{"gold":100,"currency":{"clientId":3,"count":7}}""", Currency.Runes, 7)]
    [InlineData("""{"souls":{"count":7}}""", Currency.None, 0)]
    public void PriceIsReadAsASingleCurrency(string text, Currency currency, int count)
        => Assert.Equal(((int)currency, count), (JSON.Deserialize<CostTO>(text)!.currency.clientId, JSON.Deserialize<CostTO>(text)!.currency.count));

    [Theory]
    [InlineData(25, 1, 25)]
    [InlineData(25, 2, 75)]
    [InlineData(75, 3, 300)]
    [InlineData(25, 20_000, int.MaxValue)] // this is the highest price, and it mustn't wrap around to a low one
    public void RisingPriceSumIncludesEachIncrease(int next, int count, int expected)
        => Assert.Equal(expected, RisingPrice.Sum(next, rise: 25, count));

    [Theory]
    [InlineData(25, 0, 25)]
    [InlineData(25, 3, 100)]
    [InlineData(10_000_000, 215, int.MaxValue)]
    public void RisingPriceGrowsWithEachPurchase(int first, int bought, int expected) => Assert.Equal(expected, RisingPrice.Next(first, bought));

    /// <summary>This is also the maximum of a balance.</summary>
    [Theory]
    [InlineData(GiftType.Currency)]
    [InlineData(GiftType.ChallengePoint)]
    public void SumOfRewardsDoesNotOverflow(GiftType type)
    {
        var sum = Assert.Single(GiftKinds.Sum(Enumerable.Repeat(GiftKinds.Make(type, 1, 1_000_000_000), 3)));
        Assert.Equal(int.MaxValue, GiftKinds.CountPieces(sum));
    }

    [Fact]
    public void OldRewardTypesAreConvertedToCurrentOnes()
    {
        Assert.Equal((int)GiftType.Currency, JSON.Deserialize<CargoTO>("""{"type":2,"currency":{"clientId":1,"count":9}}""")!.type);
        Assert.Equal((int)GiftType.Soul, JSON.Deserialize<CargoTO>("""{"type":5}""")!.type);
    }

    [Fact]
    public void OldDropFormatIsConvertedToSlots()
    {
        var drop = JSON.Deserialize<DropItemResponseTO>("""
            {"chestId":12,"currencies":[{"clientId":1,"count":50}],"cards":[{"skillId":8,"count":2,"burntCount":0}],"souls":[{"heroId":3,"count":4}],
            "emotions":[{"id":7}],"heroes":[5],"challengePoints":[{"challengeId":3,"count":20}]}
            """)!;
        CargoTO[] expected =
        [
            GiftKinds.Make(Currency.Gold, 50), GiftKinds.Make(GiftType.Card, 8, 2), GiftKinds.Make(GiftType.Soul, 3, 4),
            GiftKinds.Make(GiftType.Emotion, 7, 1),
            GiftKinds.Make(GiftType.Hero, 5, 1), GiftKinds.Make(GiftType.ChallengePoint, ChallengesTO.BattlePass, 20),
        ];
        Assert.Equal(JSON.Serialize(expected), JSON.Serialize(drop.slots));
        Assert.Equal(JSON.Serialize(drop), JSON.Serialize(JSON.Deserialize<DropItemResponseTO>(JSON.Serialize(drop)))); // nothing is added twice
        Assert.Equal(
            """{"newsId":0,"chestId":0,"slots":[{"src":0,"type":5,"currency":{"clientId":0,"count":0,"subtype":0},"soul":{"heroId":2,"count":3}}]}""",
            JSON.Serialize(new DropItemResponseTO { slots = [GiftKinds.Make(GiftType.Soul, 2, 3)] })); // without everything that it doesn't contain
    }

    [Fact]
    public void MissingProfileFieldsGetDefaultValues()
    {
        var profile = JSON.Deserialize<ProfileResponseTO>("""{"gold":10,"gems":0,"regimes":{"group4":null},"stat":{"total":{}}}""")!;
        Assert.Equal([new CurrencyTO(Currency.Gold, 10)], profile.currencies!);
        Assert.Equal((5, 4, null), (profile.regimes!.group2!.Length, profile.regimes.group3!.Length, profile.regimes.group4));
        Assert.Equal(-1, profile.stat!.total!.rating);
    }
}
