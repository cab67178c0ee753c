using Game.Tests.Online;
using Stage.Windows;
using VL2.Accounts;
using VL2.Profiles;
using VL2.UI.Popups;

namespace Game.Tests.Accounts;

public sealed class CustomizationScreenTests : NewcomerTest
{
    [Fact]
    public void ChosenAvatarBorderAndIconAreEquippedAndSaved()
    {
        var screen = WindowSystem.Show<CustomizationScreen>()!;
        driver.Settle();
        var lists = screen.FindAllInChildren<CustomizationListComponent>().ToArray();
        foreach (var list in lists) // equips the last item of each list
        {
            driver.Click(list.GetItem<CustomizationItemComponent>(list.Count - 1));
            driver.Run(1);
            Assert.Equal([list.Count - 1],
                Enumerable.Range(0, list.Count).Where(index => list.GetItem<CustomizationItemComponent>(index).isEquipped));
        }
        Assert.Same(lists[0].GetItem<CustomizationItemComponent>(lists[0].Count - 1), screen.GetNavigationDefault());
        Assert.Equal((player.availableAvatars[^1], player.availableAvatarBorders[^1], AvatarsManager.GetAvailableCustomIcons()[^1]),
            (player.avatarIndex, player.avatarBorderIndex, player.sharedData.customIcon));

        server.interrupt = path => path == "v/profile/get" ? null : """{"error":{"code":2}}""";
        driver.Click(lists[^1].GetItem<CustomizationItemComponent>(0));
        driver.Run(1);
        Assert.True(WindowSystem.IsOpen<InfoScreen>());
    }
}
