using Game.Tests.Online;
using Server.People;
using Stage.Windows;
using VL2.Features;
using VL2.Menu;
using VL2.ServerApi;

namespace Game.Tests.Features;

/// <summary>Tests what comes with a new feature: everything that new players could have taken there before.</summary>
public sealed class FeatureGiftTests : NewcomerTest
{
    /// <summary>The market has a sign on its button, and no window without a gift.</summary>
    [Theory]
    [InlineData(FeatureId.Quests, true)]
    [InlineData(FeatureId.Shop, true)]
    [InlineData(FeatureId.Shop, true, true)]
    [InlineData(FeatureId.Shop, false)]
    public void NewFeatureScreenGivesKeptRewardsWithOnePress(FeatureId feature, bool hasGift, bool isKey = false)
    {
        FeaturesManager.instance.InitializeAfterAuth(null);
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        driver.Settle();
        var before = player.resources.gold;
        server.economy.start.Find(feature)!.matches = 0;
        server.Change(player.serverUserId, person => person.keptRewards = !hasGift ? [] : new()
        {
            [feature] = [new Gold { count = 90 }, new Copies { count = 20, cards = 3 }],
        });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.Equal(hasGift, WindowSystem.Current is NewFeatureScreen);
        if (!hasGift) return;
        if (isKey) driver.Key(Stage.Input.Key.Escape);
        else driver.Click("Take it");
        driver.Settle();
        Assert.IsType<MainScreen>(WindowSystem.Current);
        Assert.Equal(before + 90, player.resources.gold);
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        Assert.IsType<MainScreen>(WindowSystem.Current);
    }
}
