using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.MineDailyRewardTO.Status;

namespace Server.Tests.People;

/// <summary>Tests boosts that last some days.</summary>
public sealed class BoonTests
{
    private const int Days = 3;

    private readonly Life life = new();

    /// <summary>The last chest is opened a moment after the end.</summary>
    [Fact]
    public void PremiumFillsChestsUntilItEnds()
    {
        Assert.Equal(0, OpenTrunk().more);
        TakeGift();
        life.now += Days * 86_400_000L - 1000;
        var (gold, more) = OpenTrunk();
        Assert.InRange(more * 3, gold - 2, gold + 2);
        Assert.Equal(1, life.profile.premium!.secs);

        life.now += 1000;
        Assert.Equal((0, 0), (OpenTrunk().more, life.profile.premium!.secs));
        Assert.True(life.profile.premium.hadPremium);
    }

    [Fact]
    public void TheFirstDaysAreAGiftAndWhatIsBoughtFollowsThem()
    {
        TakeGift();
        Assert.True(gift.isSold);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.FreePremium }));
        life.Change(person => person.balance[Currency.Gems] = life.economy.shop.premium.price.CountOf<Gems>());
        life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.Premium });
        Assert.Equal((0, (Days + 7) * 86_400), (life[Currency.Gems], life.profile.premium!.secs));
    }

    /// <summary>The additional quest stays until it is done.</summary>
    [Fact]
    public void PremiumAsksForOneMoreThingEachDay()
    {
        var usual = life.economy.quests.daily.matches.Length;
        Assert.Equal(usual, CountQuests());
        TakeGift();
        Assert.Equal([.. Enumerable.Repeat(false, usual), true], GetQuests().Select(quest => quest.premium));
        TakeLastQuest();
        Assert.Contains(life.profile.premium!.brought!, cargo => cargo.currency.count > 0);
        life.PassDays(1);
        Assert.Equal(usual + 1, CountQuests());
        life.PassDays(Days);
        Assert.Equal(usual + 1, CountQuests());
        TakeLastQuest();
        life.PassDays(1);
        Assert.Equal(usual, CountQuests());
    }

    /// <summary>Days without play lose nothing, nor do days on which the load isn't claimed.</summary>
    [Fact]
    public void TheMineDigsOnEachDayOfPlay()
    {
        var rules = life.economy.shop.mine;
        var (now, load, price) = (rules.now.CountOf<Gold>(), rules.daily.CountOf<Gold>(), rules.price.CountOf<Gems>());
        life.Change(person => person.balance = new() { [Currency.Gems] = 3 * price, [Currency.Gold] = 0 });
        Buy();
        Assert.Equal((2 * price, now), (life[Currency.Gems], life[Currency.Gold]));
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.Mine }));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Rewards.TakeFromMine, new MineClaimRewardTO { mineId = 1 }));

        life.PassDays(4);
        Assert.Equal([ReadyToCollect, NotCollected, NotCollected], See().dailyRewards!.Take(3).Select(day => day.status));
        life.PassDays(1);
        Assert.Equal(2 * load, Take());
        Assert.Equal([Collected, Collected, NotCollected], See().dailyRewards!.Take(3).Select(day => day.status));
        for (var day = 2; day < rules.days; day++)
        {
            life.PassDays(1);
            Assert.Equal(load, Take());
        }
        Assert.Equal((false, now + rules.days * load), (See().activated, See().brought!.Single().currency.count));
        Buy();

        void Buy() => life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = BoonShelf.Mine });
        MineTO See() => life.player.Call(Calls.Rewards.GetMines).mines!.Single();
        int Take() => Life.Count(life.player.Call(Calls.Rewards.TakeFromMine, new MineClaimRewardTO { mineId = 1 }).drops!.Single(), Currency.Gold);
    }

    private ProductTO gift => life.GetProducts(MarketSection.Premium).Single(product => product.price is []);

    private void TakeGift() => life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = gift.id });

    /// <returns>All gold in the trunk, and the part of it that comes from premium.</returns>
    private (int gold, int more) OpenTrunk()
    {
        life.Change(person => person.chests = [ChestKind.Trunk]);
        var before = CountBrought();
        var gold = Life.Count(life.player.Call(Calls.Rewards.OpenCargo, new IdTO()).drop!, Currency.Gold);
        return (gold, CountBrought() - before);
    }

    private int CountBrought() => life.profile.premium!.brought!.Sum(cargo => cargo.currency.count);

    private int CountQuests() => GetQuests().Count();

    private IEnumerable<QuestsResponseTO.QuestTO> GetQuests()
        => life.player.Call(Calls.Quests.Get).quests!.Where(quest => quest.slot == QuestSlot.DAILY);

    private void TakeLastQuest()
    {
        life.Change(person => person.quests.daily[^1].start = -10_000);
        life.player.Call(Calls.Quests.Take, new IdTO { id = GetQuests().Last().id });
    }
}
