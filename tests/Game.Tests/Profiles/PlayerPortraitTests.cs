using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;

namespace Game.Tests.Profiles;

public class PlayerPortraitTests
{
    [Fact]
    public void PortraitShowsHeroUnlessBotFriendHasItsOwn()
    {
        GameContent.Load();
        var own = DatabaseManager.GetFilteredFirst<BotFriendInfo>(botFriend => !botFriend.portrait.isEmpty)!;
        var hero = own.heroInfo!;
        var like = DatabaseManager.GetFilteredFirst<BotFriendInfo>(botFriend => botFriend.heroInfo == hero && botFriend.portrait.isEmpty)!;
        Assert.Equal(own.portrait, PlayerPortrait.Of(own.userId, hero.GetLook()));
        Assert.All([like.userId, -1, 0, 5], userId => Assert.Equal(hero.iconResource, PlayerPortrait.Of(userId, hero.GetLook())));
    }
}
