using Game.Tests.Online;
using KX;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

/// <summary>A button that buys something for 100 coins.</summary>
public sealed class PurchaseTests : OnlineTest<FakeServer>
{
    private const string Path = "v/market/fair/buy";

    private readonly List<bool> ends = [];

    public PurchaseTests()
    {
        SetGold(300);
        WindowSystem.Show<Shop>(shop => shop.ends = ends);
        driver.Settle();
    }

    private int calls => server.questions.Count(request => request.path == Path);

    [Fact]
    public void PurchaseEndsWhenProfileIsUpdated()
    {
        server.answer = _ => Task.FromResult(Leave(200));
        driver.Click("Buy");
        driver.Settle();
        Assert.Equal([true], ends);
        Assert.Equal(200, SocialUtils.player.resources.gold);
        Assert.Equal(1, calls);
    }

    [Theory]
    [InlineData("""{"error":{"code":"ALREADY_HAVE"}}""", "You have that already")]
    [InlineData(null, "it isn't clear yet whether you have paid")]
    public void FailedPurchaseShowsReasonAndCanBeRepeated(string? answer, string reason)
    {
        server.answer = path => path != Path ? Task.FromResult(FakeServer.CreateResponse("""{"data":{"gold":300}}"""))
            : answer != null ? Task.FromResult(FakeServer.CreateResponse(answer))
            : Task.FromException<HttpResponseMessage>(new HttpRequestException(HttpRequestError.NameResolutionError));
        driver.Click("Buy");
        driver.Settle();
        Assert.Equal([false], ends);
        Assert.Equal(1, calls);
        Assert.Contains(reason, driver.Dump());
        driver.Click("OK");
        driver.Settle();
        driver.Click("Buy");
        driver.Settle();
        Assert.Equal([false, false], ends);
    }

    [Fact]
    public void PressesDuringPurchaseAreIgnored()
    {
        var answer = new TaskCompletionSource<HttpResponseMessage>();
        server.answer = _ => answer.Task;
        driver.Click("Buy");
        driver.Run(0.2f);
        Assert.DoesNotContain("waiting", driver.Dump());
        var button = WindowSystem.Find<Shop>()!.Get<CostButtonComponent>()!.placeOnStage.center;
        driver.ClickAt(button);
        driver.Run(0.7f);
        Assert.Contains("waiting", driver.Dump());
        Assert.Empty(ends);
        answer.SetResult(Leave(200));
        driver.WaitUntil(() => SocialUtils.player.resources.gold == 200);
        driver.ClickAt(button); // the answer has arrived, but the player hasn't seen it yet
        driver.WaitUntil(() => ends.Count > 0);
        Assert.Equal([true], ends);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void DoubleClickBuysOnce()
    {
        server.answer = _ => Task.FromResult(Leave(200));
        var button = driver.Find("Buy").placeOnStage.center;
        driver.ClickAt(button);
        driver.Run(0.1f);
        Assert.Equal([true], ends);
        driver.ClickAt(button);
        driver.Run(0.3f);
        Assert.Equal(1, calls);
        driver.ClickAt(button);
        driver.Run(0.1f);
        Assert.Equal(2, calls);
    }

    /// <summary>The question shows what the player would get, and how much would be left.</summary>
    [Theory]
    [InlineData(1000, 0, 45, "Buy it", true)]
    [InlineData(0, 40, 200, "Cancel", false)]
    [InlineData(999, 39, 200, null, true)]
    [InlineData(0, 10, 27, "Cancel", false)] // to newcomers that is much
    [InlineData(0, 9, 9, null, true)]
    public void ExpensivePurchasesNeedAConfirmation(int gold, int gems, int ownGems, string? reply, bool isWanted)
    {
        SetGold(1234, ownGems);
        server.answer = _ => Task.FromResult(Leave(200));
        var button = WindowSystem.Find<Shop>()!.Get<CostButtonComponent>()!;
        button.goods = [CraftManager.MakeCargo(GiftType.Chest, 13, 1)];
        button.SetInfo(new CostResources(gold, gems).ToCostArray());
        driver.Click("Buy");
        driver.Settle();
        if (reply != null)
        {
            driver.Find("Trunk");
            driver.Find(gold > 0 ? "234" : $"{ownGems - gems}");
            Assert.Equal(0, calls);
            driver.Click(reply);
            driver.Settle();
        }
        Assert.Equal([isWanted], ends);
        Assert.Equal(isWanted ? 1 : 0, calls);
    }

    /// <summary>A window above the price was closed by a click at the same place, however long ago.</summary>
    /// <param name="way">How far the pointer has moved since then.</param>
    [Theory]
    [InlineData(0, true)]
    [InlineData(10, true)] // hands aren't steady
    [InlineData(40, false)]
    public void APriceThatAppearsUnderThePointerNeedsAConfirmation(float way, bool asks)
    {
        server.answer = _ => Task.FromResult(Leave(200));
        var button = WindowSystem.Find<Shop>()!.Get<CostButtonComponent>()!;
        button.goods = [CraftManager.MakeCargo(GiftType.Chest, 13, 1)];
        WindowSystem.Show<Cover>();
        driver.Settle();
        var position = button.placeOnStage.center;
        driver.ClickAt(position);
        driver.Run(3);
        driver.ClickAt(position + new Vector2(way, 0));
        driver.Settle();
        Assert.Equal((asks, asks ? 0 : 1), (driver.Dump().Contains("Buy it"), calls));
    }

    /// <summary>The free gift of the day contains exactly what is missing.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void MissingGoldCanBeTakenFromFreeGift(bool isContinuing)
    {
        SetGold(60);
        server.answer = _ => Task.FromResult(Leave(100));
        driver.Click("Buy");
        driver.Find("40");
        driver.Click("Free");
        driver.Settle();
        Assert.Empty(ends);
        Assert.Equal(0, calls);
        if (isContinuing) driver.Click("Go on");
        else driver.Key(Key.Escape);
        driver.Settle();
        Assert.Equal([isContinuing], ends);
        Assert.Equal(isContinuing ? 1 : 0, calls);
    }

    /// <summary>The server's answer for a player who now has this much gold.</summary>
    private static HttpResponseMessage Leave(int gold) => FakeServer.CreateResponse(JSON.Serialize(new ResponseData<FairBuyResponseTO>(new())
    {
        changes = new()
        {
            profile = new()
            {
                updateMask = (long)ProfileRequestMask.Resources, currencies = new CostResources(gold, gems: 0).ToCurrencies(),
            }
        },
    }));

    private static void SetGold(int gold, int gems = 0) => SocialUtils.player
        .SetInfo(new()
        {
            updateMask = (long)(ProfileRequestMask.Resources | ProfileRequestMask.Ads),
            currencies = new CostResources(gold, gems).ToCurrencies(),
            availablePlacement = [new()
            {
                name = $"{(int)FreeUse.Gold}", countRemaining = 1, cargoes = [CraftManager.MakeCargo(GiftType.Gold, 0, 40)],
            }],
        });

    /// <summary>Covers the whole screen, and closes when pressed.</summary>
    private sealed class Cover : LayoutWindow
    {
        protected override void BuildLayout(UiBuilder ui)
        {
            var button = new ButtonComponent();
            button.SetCallback(() => Hide());
            ui.Root(button);
        }
    }

    private sealed class Shop : LayoutWindow
    {
        public List<bool> ends = [];

        protected override void BuildLayout(UiBuilder ui)
        {
            var button = new CostButtonComponent().Align(Align.Center);
            button.SetValue("Buy");
            button.SetInfo(new CostResources(gold: 100, gems: 0).ToCostArray());
            button.SetCallback(() => new Purchase<FairBuyResponseTO>(button)
            {
                request = callback => NetworkManager.BuyShopFair(7, callback),
                drops = data => data.chests,
            }.Start(ends.Add));
            ui.Root(button);
        }
    }
}
