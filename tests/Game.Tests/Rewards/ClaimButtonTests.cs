using Game.Tests.Online;
using KX.Engine;
using Server.People;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

/// <summary>Tests for a button that gives gold, with the real server.</summary>
public sealed class ClaimButtonTests : NewcomerTest
{
    private const int Number = 900;

    /// <summary>Seconds that a request and its answer take.</summary>
    private const float Way = 0.1f;

    [Fact]
    public void AClaimIsOneCallAndTheFirstCoinFliesAtOnce()
    {
        var calls = new List<string>();
        var answer = new TaskCompletionSource();
        var (gold, page) = (player.resources.gold, WindowSystem.Show<Page>()!);
        driver.Run(1);
        server.silence = answer.Task;
        server.interrupt = path =>
        {
            calls.Add(path);
            return null;
        };
        driver.Click("Take");
        var press = Frame.RealTime;
        driver.Run(Way);
        answer.SetResult();
        driver.WaitUntil(() => player.resources.gold > gold, frameTime: 0);
        driver.WaitUntil(WindowSystem.IsOpen<ResourcesEffectScreen>);
        Assert.InRange(Frame.RealTime - press, Way, 0.25);

        Assert.Equal(gold, page.countedGold); // the counter rises as the coins land
        driver.Run(3);
        Assert.Equal(player.resources.gold, page.countedGold);
        Assert.Equal(["v/market/video"], calls);
    }

    /// <summary>The answers to a claim and a purchase contain everything that they change, in the event and in the main menu.</summary>
    [Fact]
    public void AClaimIsOneCallDuringAnEventToo()
    {
        BeginEvent();
        SeasonPassManager.instance.InitializeAfterAuth(null);
        TrophyRoadManager.instance.InitializeAfterAuth(null);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        CustomEventScreen.Open(Number);
        driver.Run(10);
        player.binDataRaw.Set($"Events.Goods.{Number}", CurrentEvent.Find(Number)!.progress.seasonId);
        player.binDataRaw.Set("Gain.Known.Gold", 1);
        player.Update(); // sends to the server what the player has seen and learned
        driver.Run(1);
        var (gold, calls) = (player.resources.gold, new List<string>());
        server.interrupt = path =>
        {
            calls.Add(path);
            return null;
        };

        driver.Click("Take all");
        driver.Run(5);
        Assert.Equal(gold + 33, player.resources.gold);
        Assert.DoesNotContain("Take all", driver.Dump());
        driver.Click("Stall");
        driver.Run(1);
        driver.Click(WindowSystem.Current!.FindAllInChildren<CostButtonComponent>().Single(button => button.isActiveInTree));
        driver.Run(5);
        Assert.Equal((gold + 33 + 7, 0), (player.resources.gold, CurrentEvent.Find(Number)!.rules.goods![0].left));
        Assert.Equal(["v/profile/challenge/rewardAll", "v/market/fair/buyChallenge"], calls);
    }

    /// <summary>Starts an event with a reward to claim, and gives the player tokens for its only item on sale.</summary>
    private void BeginEvent()
    {
        var today = Begin(new()
        {
            number = Number, name = "Harvest", days = 3,
            road = new() { steps = [new() { points = 10, free = [new Gold { count = 33 }] }] },
            goods = [new() { tokens = 2, reward = [new Gold { count = 7 }], most = 1 }],
        });
        server.Change(player.serverUserId, person =>
        {
            person.events = [new() { number = Number, firstDay = today, passPoints = 10 }];
            person.eventTokens[Number] = 2;
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
    }

    private sealed class Page : LayoutWindow
    {
        public int countedGold => int.Parse(this.FindAllInChildren<ResourceItemComponent>().First().label.text.Replace(",", ""));

        protected override void BuildLayout(UiBuilder ui)
        {
            var button = new ButtonComponent().Align(Align.Center);
            button.SetValue("Take");
            button.SetCallback(() => AdsManager.Take(FreeUse.Gold, button));
            ui.Page(default, button).Corner(new ResourcesPanelModule(ResourceType.Gold));
        }
    }
}
