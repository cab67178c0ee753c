using Game.Tests.Online;
using Stage.Scene;
using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

public sealed class FlyingResourcesTests : OnlineTest<FakeServer>
{
    private int arrived;

    public FlyingResourcesTests()
    {
        Own(gold: 100);
    }

    [Fact]
    public void CounterRisesAsCoinsLandNotWhenProfileChanges()
    {
        var page = Open();
        Own(gold: 350);
        Fly(250);
        var seen = new List<int>();
        for (var i = 0; i < 180; i++)
        {
            driver.Run();
            if (seen.LastOrDefault() != Read(page)) seen.Add(Read(page));
        }
        Assert.Equal((100, 350), (seen[0], seen[^1]));
        Assert.Equal(seen.Order(), seen);
        Assert.InRange(seen.Count, 15, 26); // 25 coins of 10, some of them together
        Assert.Equal(1, arrived);
        Assert.False(WindowSystem.IsOpen<ResourcesEffectScreen>());
    }

    [Fact]
    public void CounterDoesntDropWhenFlightStartsLate()
    {
        var page = Open();
        Own(gold: 350);
        driver.Run(1);
        Fly(250);
        for (var i = 0; i < 180; i++)
        {
            driver.Run();
            Assert.Equal(350, Read(page));
        }
        Assert.Equal(1, arrived);
    }

    [Fact]
    public void HeldCounterShowsCostsAtOnceAndGainsOnRelease()
    {
        var page = Open();
        Counters.Hold();
        Own(gold: 80);
        driver.Run(1);
        Assert.Equal(80, Read(page)); // the price is deducted at once
        Own(gold: 130);
        driver.Run(1);
        Assert.Equal(80, Read(page));
        Counters.Release();
        driver.Run(1);
        Assert.Equal(130, Read(page));
    }

    [Fact]
    public void ClaimedGoldIsCountedWhenItLands()
    {
        var page = Open();
        new Claim<ModelTO>(null)
        {
            request = callback =>
            {
                Own(gold: 150);
                callback(new() { data = new() });
            },
        }.Start(_ => Fly(50));
        driver.Run(0.5f);
        Assert.Equal((100, 0), (Read(page), arrived));
        driver.Run(2);
        Assert.Equal((150, 1), (Read(page), arrived));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ResourcesFlyToAnotherCounterWhenWindowCloses(bool isBehindPage)
    {
        var below = isBehindPage ? Open() : null;
        var above = Open();
        Own(gold: 105);
        Fly(5);
        driver.Run(0.6f);
        above.Hide();
        driver.Run(0.3f);
        Assert.Equal(0, arrived);
        if (below == null) Assert.Contains("counter icon/coin \"100\"", driver.Dump()); // this counter appears only for the flight
        driver.Run(1.5f);
        Assert.Equal(1, arrived);
        if (below != null) Assert.Equal(105, Read(below));
    }

    [Fact]
    public void MissingCounterAppearsForDurationOfFlight()
    {
        var page = Open();
        Own(gems: 7);
        CraftManager.ShowEffect(7, ResourceType.Gems, null);
        driver.Run(0.5f);
        Assert.Contains("counter icon/gem \"0\"", driver.Dump());
        driver.Run(1.5f);
        Assert.Contains("counter icon/gem \"7\"", driver.Dump());
        CraftManager.ShowEffect(7, ResourceType.Gems, null);
        driver.Run(1.5f);
        Assert.Contains("counter icon/gem \"7\"", driver.Dump()); // the second flight still needs it
        driver.Run(2);
        Assert.DoesNotContain("icon/gem", driver.Dump());
        Assert.Equal(0, Read(page));
    }

    /// <summary>Newcomers get these points from the beginning, but wouldn't know what is flying there.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1L << (int)FeatureId.Season, true)]
    public void SeasonPointsFlyOnlyOnceSeasonIsUnlocked(long features, bool areSeen)
    {
        SocialUtils.player.SetInfo(new()
        {
            updateMask = (long)ProfileRequestMask.Challenges, features = features,
            challenges = new() { items = [new() { id = ChallengesTO.BattlePass, phase = (int)ChallengePhase.Active }] },
        });
        Assert.Equal(areSeen, CraftManager.ShowEffect(5, ResourceType.ChallengePoints, null, customId: ChallengesTO.BattlePass));
    }

    /// <summary>All cards look the same while they fly, so each has a row with its name.</summary>
    [Fact]
    public void CardsFlyWithTheirNames()
    {
        CraftManager.ShowEffect([GiftKinds.Make(GiftType.Card, 1, 3), GiftKinds.Make(GiftType.Card, 5, 1)], null);
        driver.Run(0.5f);
        Label[] names = [.. WindowSystem.Windows.SelectMany(window => window.FindAllInChildren<Label>())];
        Assert.Equal(["Forced March x3", "Gust"], names.Select(name => name.text));
        Assert.True(MathF.Abs(names[0].worldTransform.ty - names[1].worldTransform.ty) > 30);
    }

    [Fact]
    public void ResourcesPanelResizesSmoothlyForTemporaryCounter()
    {
        var panel = Open().FindInChildren<ResourcesPanelModule>()!;
        Own(gold: 100, gems: 7);
        CraftManager.ShowEffect(7, ResourceType.Gems, null);
        List<float> widths = [panel.size.x];
        for (var i = 0; i < 240; i++)
        {
            driver.Run();
            widths.Add(panel.size.x);
        }
        Assert.True(widths.Max() > widths[0] + 60);
        Assert.Equal(widths[0], widths[^1]);
        Assert.All(widths.Zip(widths.Skip(1)), step => Assert.InRange(step.Second - step.First, -30, 30));
    }

    [Fact]
    public void TemporaryCounterWithoutPanelHasFullWidth()
    {
        CraftManager.ShowEffect(7, ResourceType.Gems, null);
        driver.Run(1);
        Assert.InRange(WindowSystem.Windows.SelectMany(window => window.FindAllInChildren<ResourceItemComponent>()).Single().size.x, 80, 200);
    }

    /// <summary>Gold lands before the cards, whose names take time to read. Its counter waits for theirs, which is beside it.</summary>
    [Fact]
    public void TemporaryCountersStayUntilEverythingHasLanded()
    {
        var hasLanded = false;
        CraftManager.ShowEffect([GiftKinds.Make(Currency.Gold, 9), GiftKinds.Make(GiftType.Card, 1, 2)], null, () => hasLanded = true);
        driver.Run(0.5f);
        while (!hasLanded)
        {
            var counters = FindCounters();
            Assert.Equal(2, counters.Length);
            Assert.False(counters[0].placeOnStage.Overlaps(counters[1].placeOnStage));
            driver.Run();
        }
        driver.Run(2);
        Assert.Empty(FindCounters());

        static ResourceItemComponent[] FindCounters()
            => [.. WindowSystem.Windows.SelectMany(window => window.FindAllInChildren<ResourceItemComponent>())];
    }

    [Fact]
    public void FlyingCardNameStandsStillUntilRead()
    {
        CraftManager.ShowEffect([GiftKinds.Make(GiftType.Card, 1, 1)], null);
        var name = WindowSystem.Windows.SelectMany(window => window.FindAllInChildren<Label>()).Single(label => label.text == "Forced March");
        Assert.True(name.parent!.position.y > 0); // it can be drawn before its first update
        driver.Run(1);
        var height = name.worldTransform.ty;
        driver.Run(0.6f);
        Assert.Equal(height, name.worldTransform.ty);
    }

    [Fact]
    public void CurrencyWithDefaultRecordCanBeShownAndSpent()
    {
        var info = CurrencyInfo.Find((int)Currency.SpareParts)!;
        var (type, effect) = (info.type, info.effect);
        (info.type, info.effect) = (new CurrencyInfo().type, new CurrencyInfo().effect);
        try
        {
            Own(new CostResources(Currency.SpareParts, 7));
            CraftManager.ShowEffect([new CurrencyTO(Currency.SpareParts, 7)], null);
            driver.Run(2);
            Assert.Contains("counter icon/spare-parts \"7\"", driver.Dump());
            Assert.True(SocialUtils.player.CanSpend([new() { currency = new(Currency.SpareParts, 7) }]));
            Assert.False(SocialUtils.player.CanSpend([new() { currency = new(Currency.SpareParts, 8) }]));
        }
        finally
        {
            (info.type, info.effect) = (type, effect);
        }
    }

    [Theory]
    [InlineData(0, ResourceType.Gold)]
    [InlineData(5, ResourceType.None)]
    public void CallbackRunsAtOnceIfNothingFlies(int amount, ResourceType type)
    {
        Assert.False(CraftManager.ShowEffect(amount, type, null, () => arrived++));
        Assert.Equal(1, arrived);
    }

    [Fact]
    public void FlightEndsOnceWhenAllWindowsClose()
    {
        Open();
        Own(gold: 105);
        Fly(5);
        driver.Run(0.3f);
        WindowSystem.HideAll();
        driver.Run(3);
        Assert.Equal(1, arrived);
        Assert.Equal(105, Read(Open()));
    }

    [Theory]
    [InlineData(ResourceType.Gold, 10, 10)]
    [InlineData(ResourceType.Gold, 11, 1)]
    [InlineData(ResourceType.Gold, 250, 25)]
    [InlineData(ResourceType.Gold, int.MaxValue, 40)]
    [InlineData(ResourceType.Gems, 15, 15)]
    public void LargeAmountsFlyInFewPictures(ResourceType type, int amount, int count)
    {
        var pictures = 0;
        CraftManager.ShowEffect(amount, type, null, () => Assert.Equal(count, pictures), callbackEach: () => pictures++);
        driver.Run(3);
        Assert.Equal(count, pictures);
    }

    private static int Read(LayoutWindow page)
        => int.Parse(page.FindAllInChildren<ResourceItemComponent>()
            .Single(counter => counter.item.type == ResourceType.Gold).label.text.Replace(",", ""));

    private static void Own(int gold = 0, int gems = 0) => Own(new CostResources(gold, gems));

    private static void Own(CostResources balance)
        => SocialUtils.player.SetInfo(new() { updateMask = (long)ProfileRequestMask.Resources, currencies = balance.ToCurrencies() });

    private void Fly(int gold) => CraftManager.ShowEffect(gold, ResourceType.Gold, null, () => arrived++);

    private Page Open()
    {
        var page = WindowSystem.Show<Page>()!;
        driver.Settle();
        return page;
    }

    private sealed class Page : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui) => ui.Page(default).Corner(new ResourcesPanelModule(ResourceType.Gold));
    }
}
