using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>A merchant with his machine, who comes on the first day of the test for three days, and again three weeks later.</summary>
public sealed class SlotMachineTests
{
    private const int Number = 900, Other = 901;

    private readonly AdVideoTO gift = new() { srcId = (int)FreeUse.Machine };
    private readonly PlayerSimulation simulation;
    private readonly SlotMachine slotMachine;

    public SlotMachineTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        slotMachine = Array.Find(economy.events, rules => rules.reels != null)!.reels!;
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9, 12], days = 3, reels = slotMachine, matches = new() { tokens = 1 },
                goods = [new() { price = [new Gold { count = 10 }], reward = [new EventTokens { id = Number, count = 3 }], most = 2 }],
            },
            new Event { number = Other, name = "Other", weeks = [9], days = 3 },
        ];
        simulation = new PlayerSimulation(economy: economy);
    }

    private SlotMachineTO? machine => simulation.FindEvent(Number)?.reels;

    private int tokens => Array.Find(simulation.profile.challenges!.items!, item => item.id == Number)!.tokens;

    /// <summary>Players get exactly what the reels show, and pay once for it.</summary>
    [Fact]
    public void ReelsShowTheRewardThatWasWon()
    {
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, Refuse());
        SetTokens(300);
        for (var spin = 1; spin <= 300; spin++)
        {
            var before = machine!;
            var won = Spin();
            var result = SpinResult.Read([.. won.indexes!.Select((stop, reel) => (RollDataType)before.rolls![reel].items![stop])]);
            var line = before.lines!.Single(line => line.alike == result.alike
                && ((RollDataType)line.type == RollDataType.None || (RollDataType)line.type == result.symbol));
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
        foreach (var prize in slotMachine.prizes)
        {
            Assert.Equivalent(prize.Single().Show(), machine!.partsCargo);
            for (var piece = 0; piece < slotMachine.pieces; piece++)
            {
                Assert.Equal(piece, machine!.parts);
                Assert.Equal(piece == slotMachine.pieces - 1, Spin().drop != null);
            }
        }
        var profile = simulation.profile;
        Assert.Contains(slotMachine.prizes[0].OfType<Avatar>().Single().id, profile.availableAvatars!);
        Assert.Contains(slotMachine.prizes[1].OfType<Border>().Single().id, profile.availableAvatarBorders!);
        Assert.Equal((slotMachine.pieces, slotMachine.pieces), (machine!.parts, machine.partsMax));
        Assert.Equal(slotMachine.lines[0].reward.CountOf<Gold>(), PlayerSimulation.Count(Spin().drop!, Currency.Gold));
    }

    /// <summary>The answer to the first press got lost, so the game sends it again.</summary>
    [Fact]
    public void RepeatedSpinRequestReturnsTheSameResultForFree()
    {
        OnlyPieces();
        SetTokens(2);
        var (first, second) = (Press(), Press());
        Assert.Equal(first.indexes, second.indexes);
        Assert.Equal((1, 1), (tokens, machine!.parts));

        MerchantsShopRollResponseTO Press() => simulation.player.Call(Calls.Events.SpinReels, new IdTO { id = Number }, "press");
    }

    [Fact]
    public void PiecesAreKeptForTheNextEventAndTokensBecomeGold()
    {
        OnlyPieces();
        simulation.Win(5);
        Spin();
        simulation.PassDays(3);
        simulation.Play(); // too late for a token
        Spin(); // but remaining tokens can still be spent
        Assert.Equal(3, tokens);
        var gold = simulation[Currency.Gold];
        simulation.PassDays(2);
        Assert.Equal(gold + 3 * simulation.economy.worth.GetGold(new EventTokens { count = 1 }), simulation[Currency.Gold]);
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse());
        Assert.Null(machine);

        simulation.PassDays(16);
        Assert.Equal((2, 0), (machine!.parts, tokens));
    }

    [Fact]
    public void FreeGiftIsAvailableDailyDuringTheEvent()
    {
        for (var day = 0; day < 3; day++, simulation.PassDays(1))
        {
            Assert.Single(simulation.player.Call(Calls.Rewards.TakeFreeUse, gift).drops!);
            Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, gift));
        }
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, gift));
        Assert.Equal(0, Array.Find(simulation.profile.availablePlacement!, use => use.name == $"{gift.srcId}")!.countRemaining);
    }

    [Fact]
    public void TokenPacksAreLimitedAndSoldOnlyForTheirEvent()
    {
        simulation.Change(person => person.balance[Currency.Gold] = 100);
        var pack = simulation.FindEvent(Number)!.goods![0];
        Assert.Equal(ErrorCode.NOT_FOUND,
            simulation.player.Fail(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pack.id, challengeId = Other }));
        for (var left = 2; left > 0; left--)
        {
            Assert.Equal(left, simulation.FindEvent(Number)!.goods![0].left);
            simulation.player.Call(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pack.id, challengeId = Number });
        }
        Assert.Equal(ErrorCode.ALREADY_HAVE,
            simulation.player.Fail(Calls.Shop.BuyForEvent, new BuyFairChallengeTO { id = pack.id, challengeId = Number }));
        Assert.Equal((6, 80), (tokens, simulation[Currency.Gold]));
    }

    [Fact]
    public void SlotMachineChancesMatchTheirPercentages()
    {
        const int Spins = 100_000;
        var chance = new Random(1);
        var counts = Enumerable.Range(0, Spins).CountBy(_ => slotMachine.Draw(chance)).ToDictionary();
        foreach (var line in slotMachine.lines) Assert.InRange(counts[line] * 100f / Spins, line.percent - 0.5f, line.percent + 0.5f);
    }

    private void OnlyPieces() => slotMachine.lines = [slotMachine.lines.First(line => line.isPiece)];

    private void SetTokens(int count) => simulation.Do(context => context.Grant([new EventTokens { id = Number, count = count }]));

    private MerchantsShopRollResponseTO Spin() => simulation.player.Call(Calls.Events.SpinReels, new IdTO { id = Number });

    private ErrorCode Refuse() => simulation.player.Fail(Calls.Events.SpinReels, new IdTO { id = Number });
}
