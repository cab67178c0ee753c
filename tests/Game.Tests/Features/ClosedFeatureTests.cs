using Game.Tests.Online;
using Server.People;
using VL2.ServerApi;
using VL2.Shop;
using VL2.Tutorials;

namespace Game.Tests.Features;

/// <summary>Tests for things that appear together with a feature, on a server whose owner never opens that feature.</summary>
public sealed class ClosedFeatureTests : NewcomerTest
{
    [Theory]
    [InlineData(39, false)]
    [InlineData(40, true)]
    public void NothingStaysHiddenForEver(int battles, bool isInSight)
    {
        FirstStartManager.instance.Initialize(null);
        server.economy.start.features = [.. server.economy.start.features.Where(feature => feature.name is FeatureId.Quests or FeatureId.Shop)];
        server.Change(player.serverUserId, person => person.statistic.total.groups[MatchGroup.All] = new() { games = battles });
        player.Refresh(ProfileRequestMask.Full);
        driver.Run(1);
        var wardrobe = ShopSection.all.Single(section => section.place == MarketSection.Skins);
        Assert.Equal((isInSight, isInSight, isInSight), (player.knowsAchievements, player.knowsRating, wardrobe.GetProducts().Any()));
        Assert.Equal(isInSight, !FirstStartManager.needsOnlyCampaign);
        Assert.DoesNotContain(ShopSection.all, section => section.place is MarketSection.Gear or MarketSection.Passes && section.GetProducts().Any());
    }
}
