using Game.Tests.Online;
using Stage.Input;
using Stage.Windows;
using VL2.Gallery;
using VL2.Notifications;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.Shop.Boons;

namespace Game.Tests.Shop;

/// <summary>Tests for boosts that last some days, with their windows and their end.</summary>
public sealed class BoonTests : OnlineTest<FakeServer>
{
    private const string Claim = "v/market/mines/claimDailyReward";

    /// <summary>The server answers only the claim. Everything else stays as the scenes have set it.</summary>
    public BoonTests() => server.answer = path => path == Claim
        ? Task.FromResult(FakeServer.CreateResponse(JSON.Serialize(new ResponseData<MineClaimResponseTO>(new()))))
        : new TaskCompletionSource<HttpResponseMessage>().Task;

    /// <summary>When premium ends, its window stays open, and it can be bought again.</summary>
    [Fact]
    public void PremiumCanBeBoughtAgainWhenItEndsInOpenWindow()
    {
        Open("screens/premium");
        SetPremium(2);
        driver.Settle();
        Assert.Contains(" left", driver.Dump());
        driver.Run(2);
        SocialUtils.player.Update();
        driver.Settle();
        Assert.DoesNotContain(" left", driver.Dump());
        driver.Find("Days: 7");
    }

    [Fact]
    public void PremiumEndIsAnnouncedOnce()
    {
        Open("screens/main");
        PremiumEndNotifier.instance.InitializeAfterAuth(null);
        foreach (var (secs, count) in new[] { (0, 0), (3600, 0), (0, 1), (0, 1) })
        {
            SetPremium(secs);
            driver.Run(0.1f);
            NotificationsManager.instance.UpdateTick(0.1f);
            Assert.Equal(count, WindowSystem.Windows.OfType<NotificationScreen>().Count());
        }
    }

    /// <summary>Battles aren't interrupted, and there is no deadline.</summary>
    [Fact]
    public void PremiumEndsForThePlayerOnlyAfterTheBattle()
    {
        Open("screens/notifications/battle");
        WindowSystem.Find<NotificationScreen>()!.Hide();
        PremiumEndNotifier.instance.InitializeAfterAuth(null);
        SetPremium(1);
        driver.Run(2);
        SocialUtils.player.Update();
        Assert.True(SocialUtils.player.premium.IsActive());

        Open("screens/main");
        SocialUtils.player.Update();
        Assert.False(SocialUtils.player.premium.IsActive());
    }

    [Fact]
    public void MineIsClaimedOnceAndOnlyByItsButton()
    {
        Open("screens/mine/ready");
        driver.Key(Key.Escape);
        driver.Settle();
        Assert.Null(WindowSystem.Find<BoonScreen>());
        Assert.Equal(0, CountClaims());

        Open("screens/mine/ready");
        var button = WindowSystem.Find<BoonScreen>()!.GetNavigationDefault()!.placeOnStage.center;
        driver.ClickAt(button);
        driver.ClickAt(button);
        driver.Settle();
        Assert.Equal(1, CountClaims());
    }

    /// <summary>The next mine starts with its first load again. At each start there is no mine until the server has sent it.</summary>
    [Fact]
    public void EachLoadOpensTheWindowOfTheMineOnce()
    {
        Open("screens/main");
        foreach (var (dug, taken, opens) in new[] { (1, 1, false), (2, 1, true), (2, 1, false), (1, 0, true) })
        {
            SocialUtils.player.SetMines(new());
            MineNotifier.instance.InitializeAfterAuth(null);
            SocialUtils.player.SetMines(new() { mines = [new() { activated = true, dailyRewards = [.. Enumerable.Range(0, 7).Select(MakeLoad)] }] });
            driver.Run(1);
            Assert.Equal(opens, WindowSystem.IsOpen<BoonScreen>());
            WindowSystem.Find<BoonScreen>()?.Hide();
            driver.Settle();

            MineDailyRewardTO MakeLoad(int day) => new()
            {
                status = day < taken ? MineDailyRewardTO.Status.Collected
                    : day < dug ? MineDailyRewardTO.Status.ReadyToCollect : MineDailyRewardTO.Status.NotCollected,
            };
        }
    }

    private void Open(string scene)
    {
        Scene.Find(scene)!.Open(driver.stage, pictures);
        driver.Settle();
    }

    private static void SetPremium(int secs) => SocialUtils.player
        .SetInfo(new()
        {
            userId = 1, updateMask = (long)ProfileRequestMask.Premium, premium = new() { hadPremium = true, secs = secs, chestsGoldFactor = 1.5f },
        });

    private int CountClaims() => server.questions.Count(request => request.path == Claim);
}
