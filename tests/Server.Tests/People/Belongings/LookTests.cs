using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class LookTests
{
    [Fact]
    public void PeopleWearOnlyPicturesAndBordersThatTheyHave()
    {
        var life = new Life();
        var (picture, border) = (new SaveAvatarTO { avatarIndex = 12 }, new SaveAvatarBorderTO { avatarBorderIndex = 9 });
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Profile.SaveAvatar, picture));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Profile.SaveBorder, border));
        life.Do(context => context.Grant([new Avatar { id = 12 }, new Border { id = 9 }]));
        life.player.Call(Calls.Profile.SaveAvatar, picture);
        life.player.Call(Calls.Profile.SaveBorder, border);
        var profile = life.profile;
        Assert.Equal((12, 9), (profile.avatarIndex, profile.avatarBorderIndex));
        Assert.Equal((12, 9), (profile.availableAvatars![^1], profile.availableAvatarBorders![^1]));
    }
}
