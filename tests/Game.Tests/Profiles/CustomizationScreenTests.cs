using Game.Tests.Online;
using Stage.Windows;
using VL2.Accounts;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.User;

namespace Game.Tests.Profiles;

public sealed class CustomizationScreenTests : OnlineTest<OwnGameServer>
{
    private static LocalProfile profile => SocialUtils.player;

    [Fact]
    public void EveryLookThatIsChosenIsKeptByTheServerAndSeenAtOnce()
    {
        UsersManager.LoadContext(new(OwnGameServer.Address));
        NetworkManager.AuthGuest("somebody", _ => NetworkManager.GetProfile(answer => SocialUtils.GetActive().SetLocalProfile(answer.data!), ProfileRequestMask.Full));
        driver.Run(1);
        var screen = WindowSystem.Show<CustomizationScreen>()!;
        driver.Settle();
        var lists = screen.FindAllDown<CustomizationListComponent>().ToArray();
        foreach (var list in lists) // the last of each
        {
            driver.Click(list.GetItem<CustomizationItemComponent>(list.Count - 1));
            driver.Run(1);
            Assert.Equal([list.Count - 1], Enumerable.Range(0, list.Count).Where(index => list.GetItem<CustomizationItemComponent>(index).isEquipped));
        }
        Assert.Equal((profile.availableAvatars[^1], profile.availableAvatarBorders[^1], AvatarsManager.GetAvailableCustomIcons()[^1]),
            (profile.avatarIndex, profile.avatarBorderIndex, profile.sharedData.customIcon));
    }
}
