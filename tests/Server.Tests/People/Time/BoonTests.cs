using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.MineDailyRewardTO.Status;

namespace Server.Tests.People;

/// <summary>Tests boosts that last some days.</summary>
public sealed class BoonTests
{
    private const int Days = 3;

    private readonly PlayerSimulation simulation = new();

    /// <summary>The last chest is opened a moment after the end.</summary>
    [Fact]
    public void PremiumAddsGoldToChestsUntilItEnds()
    {
        Assert.Equal(0, OpenTrunk().more);
        TakeGift();
        simulation.now += Days * 86_400_000L - 1000;
        var (gold, more) = OpenTrunk();
        Assert.InRange(more * 3, gold - 2, gold + 2);
        Assert.Equal(1, simulation.profile.premium!.secs);

        simulation.now += 1000;
        Assert.Equal((0, 0), (OpenTrunk().more, simulation.profile.premium!.secs));
        Assert.True(simulation.profile.premium.hadPremium);
    }

    [Fact]
    public void FirstPremiumDaysAreFreeAndBoughtDaysAreAdded()
    {
        TakeGift();
        Assert.True(gift.isSold);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.FreePremium }));
        simulation.Change(person => person.balance[Currency.Gems] = simulation.economy.shop.premium.price.CountOf<Gems>());
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.Premium });
        Assert.Equal((0, (Days + 7) * 86_400), (simulation[Currency.Gems], simulation.profile.premium!.secs));
    }

    /// <summary>The additional quest stays until it is done.</summary>
    [Fact]
    public void PremiumAddsADailyQuest()
    {
        var usual = simulation.economy.quests.daily.matches.Length;
        Assert.Equal(usual, CountQuests());
        TakeGift();
        Assert.Equal([.. Enumerable.Repeat(false, usual), true], GetQuests().Select(quest => quest.premium));
        TakeLastQuest();
        Assert.Contains(simulation.profile.premium!.brought!, cargo => cargo.currency.count > 0);
        simulation.PassDays(1);
        Assert.Equal(usual + 1, CountQuests());
        simulation.PassDays(Days);
        Assert.Equal(usual + 1, CountQuests());
        TakeLastQuest();
        simulation.PassDays(1);
        Assert.Equal(usual, CountQuests());
    }

    /// <summary>Days without play lose nothing, nor do days on which the load isn't claimed.</summary>
    [Fact]
    public void MineGivesGoldForEachDayOfPlay()
    {
        var rules = simulation.economy.shop.mine;
        var (now, load, price) = (rules.now.CountOf<Gold>(), rules.daily.CountOf<Gold>(), rules.price.CountOf<Gems>());
        simulation.Change(person => person.balance = new() { [Currency.Gems] = 3 * price, [Currency.Gold] = 0 });
        Buy();
        Assert.Equal((2 * price, now), (simulation[Currency.Gems], simulation[Currency.Gold]));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.Mine }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFromMine, new MineClaimRewardTO { mineId = 1 }));

        simulation.PassDays(4);
        Assert.Equal([ReadyToCollect, NotCollected, NotCollected], See().dailyRewards!.Take(3).Select(day => day.status));
        simulation.PassDays(1);
        Assert.Equal(2 * load, Take());
        Assert.Equal([Collected, Collected, NotCollected], See().dailyRewards!.Take(3).Select(day => day.status));
        for (var day = 2; day < rules.days; day++)
        {
            simulation.PassDays(1);
            Assert.Equal(load, Take());
        }
        Assert.Equal((false, now + rules.days * load), (See().activated, See().brought!.Single().currency.count));
        Buy();

        void Buy() => simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.Mine });
        MineTO See() => simulation.player.Call(Calls.Rewards.GetMines).mines!.Single();
        int Take() => PlayerSimulation.Count(simulation.player.Call(Calls.Rewards.TakeFromMine, new MineClaimRewardTO { mineId = 1 }).drops!.Single(),
            Currency.Gold);
    }

    private ProductTO gift => simulation.GetProducts(MarketSection.Premium).Single(product => product.price is []);

    private void TakeGift() => simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = gift.id });

    /// <returns>All gold in the trunk, and the part of it that comes from premium.</returns>
    private (int gold, int more) OpenTrunk()
    {
        simulation.Change(person => person.chests = [ChestKind.Trunk]);
        var before = CountBrought();
        var gold = PlayerSimulation.Count(simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO()).drop!, Currency.Gold);
        return (gold, CountBrought() - before);
    }

    private int CountBrought() => simulation.profile.premium!.brought!.Sum(cargo => cargo.currency.count);

    private int CountQuests() => GetQuests().Count();

    private IEnumerable<QuestsResponseTO.QuestTO> GetQuests()
        => simulation.player.Call(Calls.Quests.Get).quests!.Where(quest => quest.slot == QuestSlot.DAILY);

    private void TakeLastQuest()
    {
        simulation.Change(person => person.quests.daily[^1].start = -10_000);
        simulation.player.Call(Calls.Quests.Take, new IdTO { id = GetQuests().Last().id });
    }
}
