using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Shop;
using Type = VL2.ServerApi.Gifts.Type;

namespace Game.Tests.Shop;

/// <summary>Somebody buys from the real server, and something comes between the look and the press.</summary>
public sealed class BuyingTests : NewcomerTest
{
    private const long Trunk = 213, Copy = 1001;

    private readonly List<bool> ends = [];

    [Fact]
    public void AfterALostAnswerTheNextPressBringsWhatIsPaidAlready()
    {
        Change(person => person.balance[Currency.Gems] = 60);
        Offer(Trunk, CraftManager.MakeCargo(Type.Chest, 13, 1), new(gold: 0, gems: 25));
        server.losesAnswers = true;
        Press();
        server.losesAnswers = false;
        Assert.Equal([false], ends);
        driver.Click("OK");
        driver.Settle();
        Assert.Equal(35, PressAndOpen());
        Assert.Equal(10, PressAndOpen());
    }

    public static TheoryData<string, Action<Person>> surprises => new()
    {
        { "The price has changed", person => person.today.bought[Copy] = 1 },
        { "taken off the stall", person => person.today.cards = [2] },
        { "You have that already", person => person.cards[0].copies = 10_000 },
        { "purse is too light", person => person.balance[Currency.Gold] = 24 },
    };

    /// <summary>On another machine, or because the day has turned.</summary>
    [Theory]
    [MemberData(nameof(surprises))]
    public void WhoeverLooksAtWhatIsNoLongerTrueLearnsItAndPaysNothing(string reason, Action<Person> surprise)
    {
        Change(person => (person.balance[Currency.Gold], person.today.cards) = (100, [1]));
        Offer(Copy, CraftManager.MakeCargo(Type.Card, 1, 1), new(gold: 25, gems: 0));
        var gold = 0;
        server.Change(player.serverUserId, surprise);
        Press();
        Assert.Contains(reason, driver.Dump());
        server.Change(player.serverUserId, person => gold = person.balance[Currency.Gold]);
        Assert.Equal((gold, gold >= 24), (player.resources.gold, gold is 24 or 100));
        Assert.Equal([false], ends);
    }

    [Fact]
    public void NobodyGetsTodaysGiftForYesterdays()
    {
        Change(_ => { });
        var yesterday = player.shop.data.daily!.items![0];
        Offer(yesterday.slotId, yesterday.data![0], new(gold: 0, gems: 0));
        server.ahead = TimeSpan.FromDays(1);
        Press();
        Assert.Contains("taken off the stall", driver.Dump());
        Assert.False(player.shop.data.daily!.items![0].isPurchased);
        Assert.NotEqual(yesterday.slotId, player.shop.data.daily.items[0].slotId);
    }

    private void Change(Action<Person> change)
    {
        server.Change(player.serverUserId, change);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    private void Offer(long id, CargoTO content, CostResources price)
    {
        WindowSystem.Show<Stall>()!.Get<ProductComponent>()!.SetInfo(new([content], price.ToCostArray(), button => PurchasesManager.Buy(button, id, ends.Add)));
        driver.Settle();
    }

    private void Press()
    {
        driver.Click(WindowSystem.Find<Stall>()!.FindDown<CostButtonComponent>()!);
        driver.Run(1);
    }

    /// <summary>How many gems are left.</summary>
    private int PressAndOpen()
    {
        Press();
        driver.WaitUntil(WindowSystem.IsOpen<OpenChestScreen>);
        while (WindowSystem.IsOpen<OpenChestScreen>())
        {
            driver.ClickAt(new(200, 200));
            driver.Run(1);
        }
        return player.resources.gems;
    }

    private sealed class Stall : LayoutWindow
    {
        protected override void BuildLayout(Ui ui) => ui.Root(new ProductComponent().Align(Stage.Windows.Align.Center));
    }
}
