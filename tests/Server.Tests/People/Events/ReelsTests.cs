using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>A merchant with his machine, who comes on the first day of the test for three days, and again three weeks later.</summary>
public sealed class ReelsTests
{
    private const int Number = 900, Other = 901;

    private readonly AdVideoTO gift = new() { srcId = (int)FreeUse.Machine };
    private readonly Life life;
    private readonly Reels reels;

    public ReelsTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        reels = Array.Find(economy.events, rules => rules.reels != null)!.reels!;
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9, 12], days = 3, reels = reels, matches = new() { tokens = 1 },
                goods = [new() { price = [new Gold { count = 10 }], reward = [new EventTokens { id = Number, count = 3 }], most = 2 }],
            },
            new Event { number = Other, name = "Other", weeks = [9], days = 3 },
        ];
        life = new Life(economy: economy);
    }

    private SlotMachineTO? machine => life.FindEvent(Number)?.reels;

    private int tokens => Array.Find(life.profile.challenges!.items!, item => item.id == Number)!.tokens;

    /// <summary>Players get exactly what the reels show, and pay once for it.</summary>
    [Fact]
    public void TheReelsShowWhatHasCome()
    {
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, Refuse());
        SetTokens(300);
        for (var spin = 1; spin <= 300; spin++)
        {
            var before = machine!;
            var won = Spin();
            var row = SpinResult.Read([.. won.indexes!.Select((stop, reel) => (RollDataType)before.rolls![reel].items![stop])]);
            var line = before.lines!.Single(line => line.alike == row.alike
                && ((RollDataType)line.type == RollDataType.None || (RollDataType)line.type == row.symbol));
            if (line.cargo == null) Assert.Equal(before.parts + 1 == before.partsMax, won.drop != null);
            else if ((GiftType)line.cargo.type == GiftType.Currency) Assert.Equivalent(line.cargo.currency, Assert.Single(won.drop!.slots!).currency);
            Assert.Equal(300 - spin, tokens);
        }
    }

    [Fact]
    public void PiecesMakeOnePrizeAfterTheOtherAndThenBecomeGold()
    {
        OnlyPieces();
        SetTokens(100);
        foreach (var prize in reels.prizes)
        {
            Assert.Equivalent(prize.Single().Show(), machine!.partsCargo);
            for (var piece = 0; piece < reels.pieces; piece++)
            {
                Assert.Equal(piece, machine!.parts);
                Assert.Equal(piece == reels.pieces - 1, Spin().drop != null);
            }
        }
        var profile = life.profile;
        Assert.Contains(reels.prizes[0].OfType<Avatar>().Single().id, profile.availableAvatars!);
        Assert.Contains(reels.prizes[1].OfType<Border>().Single().id, profile.availableAvatarBorders!);
        Assert.Equal((reels.pieces, reels.pieces), (machine!.parts, machine.partsMax));
        Assert.Equal(reels.lines[0].reward.CountOf<Gold>(), Life.Count(Spin().drop!, Currency.Gold));
    }

    /// <summary>The answer to the first press got lost, so the game sends it again.</summary>
    [Fact]
    public void ALostAnswerComesAgainAndCostsNothing()
    {
        OnlyPieces();
        SetTokens(2);
        var (first, second) = (Press(), Press());
        Assert.Equal(first.indexes, second.indexes);
        Assert.Equal((1, 1), (tokens, machine!.parts));

        MerchantsShopRollResponseTO Press() => life.player.Call(Calls.Events.SpinReels, new IdTO { id = Number }, "press");
    }

    [Fact]
    public void PiecesWaitUntilItComesAgainAndTokensBecomeGold()
    {
        OnlyPieces();
        life.Win(5);
        Spin();
        life.PassDays(3);
        life.Play(); // too late for a token
        Spin(); // but remaining tokens can still be spent
        Assert.Equal(3, tokens);
        var gold = life[Currency.Gold];
        life.PassDays(2);
        Assert.Equal(gold + 3 * life.economy.worth.GetGold(new EventTokens { count = 1 }), life[Currency.Gold]);
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse());
        Assert.Null(machine);

        life.PassDays(16);
        Assert.Equal((2, 0), (machine!.parts, tokens));
    }

    [Fact]
    public void SomethingLiesBesideItEachDayAsLongAsItIsThere()
    {
        for (var day = 0; day < 3; day++, life.PassDays(1))
        {
            Assert.Single(life.player.Call(Calls.Rewards.UseFree, gift).drops!);
            Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Rewards.UseFree, gift));
        }
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Rewards.UseFree, gift));
        Assert.Equal(0, Array.Find(life.profile.availablePlacement!, use => use.name == $"{gift.srcId}")!.countRemaining);
    }

    [Fact]
    public void PacksOfTokensAreCountedDownAndBelongToTheirEvent()
    {
        life.Change(person => person.balance[Currency.Gold] = 100);
        var pack = life.FindEvent(Number)!.goods![0];
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pack.id, challengeId = Other }));
        for (var left = 2; left > 0; left--)
        {
            Assert.Equal(left, life.FindEvent(Number)!.goods![0].left);
            life.player.Call(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pack.id, challengeId = Number });
        }
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pack.id, challengeId = Number }));
        Assert.Equal((6, 80), (tokens, life[Currency.Gold]));
    }

    [Fact]
    public void ItsChancesAreTrue()
    {
        const int Spins = 100_000;
        var chance = new Random(1);
        var counts = Enumerable.Range(0, Spins).CountBy(_ => reels.Draw(chance)).ToDictionary();
        foreach (var line in reels.lines) Assert.InRange(counts[line] * 100f / Spins, line.percent - 0.5f, line.percent + 0.5f);
    }

    private void OnlyPieces() => reels.lines = [reels.lines.First(line => line.isPiece)];

    private void SetTokens(int count) => life.Do(context => context.Grant([new EventTokens { id = Number, count = count }]));

    private MerchantsShopRollResponseTO Spin() => life.player.Call(Calls.Events.SpinReels, new IdTO { id = Number });

    private ErrorCode Refuse() => life.player.Fail(Calls.Events.SpinReels, new IdTO { id = Number });
}
