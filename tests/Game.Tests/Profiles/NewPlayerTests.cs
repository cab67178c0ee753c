using Game.Tests.Online;
using VL2.Managers;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace Game.Tests.Profiles;

/// <summary>Tests for a new player, with the data of the real server.</summary>
public sealed class NewPlayerTests : OnlineTest<InProcessServer>
{
    public NewPlayerTests()
    {
        UsersManager.LoadContext(new(InProcessServer.Address));
        NetworkManager.AuthGuest($"{Guid.NewGuid()}",
            _ => NetworkManager.GetProfile(response => SocialUtils.GetActive().SetLocalProfile(response.data!, response.i), ProfileRequestMask.Full));
        driver.Run(1);
    }

    private static LocalProfile player => SocialUtils.player;

    [Fact]
    public void HeroOfNewPlayerHasCardsTrophyRoadAndPrices()
    {
        var hero = player.GetHeroItem(1)!;
        Assert.Equal((1, 1, 30, 3), (hero.level, hero.rank, hero.maxLevel, hero.soulsMax));
        var card = player.skills.GetSkillById(hero.skills.GetCard(0)!.clientId)!;
        Assert.Equal((1, false, false), (card.level, card.isMaxLevel, card.hasCardsForUpgrade));
        Assert.Equal((50, 3), (hero.trophyRoad.GetNextStep()!.points, hero.trophyRoad.ranks.Length));
        Assert.NotEmpty(player.shop.GetProducts(MarketSection.Cards));
        Assert.NotEmpty(hero.trophyRoad.ranks[0].pass!.price!);
        Assert.False(hero.IsUpgradeAvailable(player));
    }

    [Fact]
    public void CardCanBeEquippedAndUnequipped()
    {
        var hero = player.GetHeroItem(1)!;
        var (own, other) = (hero.skills.GetCard(0)!, player.skills.GetSkillById(2)!);
        player.SkillEquip(hero, other.id, 0);
        driver.Run(1);
        Assert.Equal(2, hero.skills.GetCard(0)?.clientId);
        player.SkillUnequip(hero, 0);
        driver.Run(1);
        Assert.Equal(own.clientId, hero.skills.GetCard(0)?.clientId);
    }
}
