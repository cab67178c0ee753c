using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

public sealed class PortraitTests
{
    [Fact]
    public void PlayersUseOnlyOwnedAvatarsAndBorders()
    {
        var simulation = new PlayerSimulation();
        var (picture, border) = (new SaveAvatarTO { avatarIndex = 12 }, new SaveAvatarBorderTO { avatarBorderIndex = 9 });
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Profile.SaveAvatar, picture));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Profile.SaveBorder, border));
        simulation.Do(context => context.Grant([new Avatar { id = 12 }, new Border { id = 9 }]));
        simulation.player.Call(Calls.Profile.SaveAvatar, picture);
        simulation.player.Call(Calls.Profile.SaveBorder, border);
        var profile = simulation.profile;
        Assert.Equal((12, 9), (profile.avatarIndex, profile.avatarBorderIndex));
        Assert.Equal((12, 9), (profile.availableAvatars![^1], profile.availableAvatarBorders![^1]));
    }
}
