using Stage.Testing;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Profiles;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;

namespace Game.Tests.Profiles;

public sealed class LocalProfileTests
{
    private readonly Driver driver = new();
    private readonly LocalProfile profile = new();

    public LocalProfileTests() => DatabaseManager.LoadIfNeeded();

    [Fact]
    public void ResponseUpdatesOnlyRequestedSections()
    {
        profile.SetInfo(new()
        {
            userId = 7, name = "Ada", heroClientId = 2, renamePrice = 10, currencies = [new() { clientId = 1, count = 300 }], cargoes = [new()],
        });
        profile.SetInfo(new()
        {
            userId = 7, name = "Ada", heroClientId = 3, updateMask = (long)ProfileRequestMask.Resources,
            currencies = [new() { clientId = 2, count = 5 }],
        });
        Assert.Equal((0, 5, 10, 1), (profile.resources.gold, profile.resources.gems, profile.renameCost, profile.cargoes.Length));
        Assert.Equal(2, profile.heroClientId); // the player chooses the hero, not the server
        Assert.Equal(8, profile.heroes.Count);
    }

    [Fact]
    public void CallbackRunsOncePerFrameForAllChanges()
    {
        var calls = 0;
        profile.AddCallback(ResourcesChanged, Count);
        profile.AddCallback(CargoesChanged, Count);
        profile.SetInfo(new() { currencies = [new() { clientId = 1, count = 300 }] });
        Assert.Equal(0, calls);
        driver.Run(0.1f);
        Assert.Equal(1, calls);
        profile.RemoveCallback(CargoesChanged, Count);
        profile.SetInfo(new()
        {
            updateMask = (long)(ProfileRequestMask.Cargoes | ProfileRequestMask.Resources), currencies = [new() { clientId = 1, count = 300 }],
        });
        driver.Run(0.1f);
        Assert.Equal(1, calls); // unchanged amounts aren't reported

        void Count(UserProfile _) => calls++;
    }

    [Theory]
    [InlineData(200, 5)]
    [InlineData(0, 5, ChallengesChanged)] // the event has ended
    [InlineData(400, 5, ChallengesChanged)] // the event was extended
    [InlineData(200, 6, ChallengesChanged)]
    public void CallbacksAreRaisedOnlyForRealChanges(int seconds, int points, params CallbackEventType[] expected)
    {
        var raised = new List<CallbackEventType>();
        Tell(300, 5);
        driver.Run(0.1f);
        foreach (var change in Enum.GetValues<CallbackEventType>()) profile.AddCallback(change, _ => raised.Add(change));
        Tell(seconds, points);
        driver.Run(0.1f);
        Assert.Equal(expected, raised);

        void Tell(int seconds, int points) => profile.SetInfo(new()
        {
            heroes = [new() { clientId = 1, level = 1 }],
            challenges = new() { items = [new() { id = 7, sec = seconds, points = points }] },
        });
    }

    /// <summary>Other answers can arrive before the rewards were shown.</summary>
    [Fact]
    public void LevelUpRewardsAreKeptUntilShown()
    {
        profile.SetInfo(new() { levelUps = [new() { gold = 100 }] });
        profile.SetInfo(new() { levelUps = [new() { gold = 200 }] });
        profile.SetInfo(new());
        Assert.Equal([100, 200], profile.levelUpCargo.Select(reward => reward.gold));
    }

    [Theory]
    [InlineData(true, false, 60)]
    [InlineData(true, false, 50, 60)] // either of them would be enough
    [InlineData(false, false, 50, 50)]
    [InlineData(false, true, 50, 60)]
    public void CanSpendAddsUpAllPrices(bool isTooMuch, bool canBuyInShop, params int[] prices)
    {
        profile.SetInfo(new() { currencies = [new() { clientId = 1, count = prices.Length > 1 ? 100 : 59 }] });
        Assert.Equal(!isTooMuch,
            profile.CanSpend([.. prices.Select(price => new CostTO { currency = new() { clientId = 1, count = price } })], canBuyInShop));
    }

    [Fact]
    public void CampaignVictoriesAreKeptUntilServerConfirmsThem()
    {
        var campaign = profile.binData.campaign;
        var changes = 0;
        profile.AddCallback(BinDataChanged, _ => changes++);
        SetStars(0);
        campaign.SetCompleted(new() { id = 1, game = 12, stars = 3, time = 95 });
        campaign.SetCompleted(new() { id = 2, game = 12, stars = 1, time = 80 });
        driver.Run(0.1f);
        Assert.Equal(1, changes);
        SetStars(1); // a server that doesn't know the victory yet doesn't remove it
        Assert.Equal(80, campaign.GetBestTime(12));
        Assert.Equal([1, 2], campaign.GetItemsForSync().Select(game => game.id));
        SetStars(3);
        campaign.SetConfirmed(campaign.GetItemsForSync());
        Assert.Empty(campaign.GetItemsForSync());
        Assert.Equal(AIComplexity.Hard, campaign.GetMaxCompletedComplexity(12));

        void SetStars(int stars) => profile.binData.SetInfo(new() { campaign = new() { items = [new() { mapIds = [12], stars = stars }] } });
    }

    /// <summary>After a defeat that the server doesn't know, the number is still free, but the next battle uses another one.</summary>
    [Fact]
    public void CampaignBattlesUseServerNumbersInTurn()
    {
        var campaign = profile.binData.campaign;
        Assert.InRange(campaign.ChooseSeed(), 1, 10_000_000_000_000); // the server hasn't assigned any numbers yet
        profile.binData.SetInfo(new() { campaign = new() { numbers = [20_000_000_000_001, 20_000_000_000_005, 20_000_000_000_007] } });
        Assert.Equal([1, 5, 7, 1], Choose(4));
        campaign.SetCompleted(new() { id = 20_000_000_000_005, game = 12, stars = 1 });
        Assert.Equal([7, 1, 7], Choose(3));

        IEnumerable<long> Choose(int times) => Enumerable.Range(0, times).Select(_ => campaign.ChooseSeed() - 20_000_000_000_000);
    }

    [Fact]
    public void EquipmentIsNewUntilItIsSeen()
    {
        var storage = profile.userStorage;
        SetItems((7, 2));
        Assert.Equal(0, storage.GetNewCounter());
        SetItems((7, 5), (9, 1));
        Assert.Equal((3, 1, 4), (storage.GetNewCount(7), storage.GetNewCount(9), storage.GetNewCounter()));
        SetItems((7, 2), (9, 1)); // the others are worn now
        Assert.Equal(2, storage.GetNewCount(7));
        storage.ResetNewState(kind => kind == 7);
        Assert.Equal(1, storage.GetNewCounter());

        void SetItems(params (int kind, int count)[] items)
            => storage.SetData(new()
            {
                items = [.. items.Select(item =>
                new UserItemStorageTO.UserItemTO { clientId = item.kind, count = item.count })]
            });
    }

    [Fact]
    public void EachNewFeatureIsToldOnce()
    {
        var features = new ProfileFeatures();
        features.SetData(0b110); // known from the beginning
        Assert.Equal(-1, features.GetFirstNewFeatures());
        features.SetData(0b100100);
        Assert.Equal((5, -1), (features.GetFirstNewFeatures(), features.GetFirstNewFeatures()));
        features.SetData(0b000010); // a feature that disappears isn't new when it comes back
        Assert.Equal(-1, features.GetFirstNewFeatures());
        Assert.Equal((true, false), (features.HasFeature(new() { clientId = 1 }), features.HasFeature(new() { clientId = 5 })));
    }
}
