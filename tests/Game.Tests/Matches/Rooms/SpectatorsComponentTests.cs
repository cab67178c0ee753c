using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Matches;

namespace Game.Tests.Matches.Rooms;

public sealed class SpectatorsComponentTests
{
    [Fact]
    public void SpectatorsAreVisibleWithoutScrolling()
    {
        var driver = new Driver();
        Scene.Find("screens/room/guest")!.Open(driver.stage, GameContent.Load());
        driver.Settle();
        var name = WindowSystem.Find<CustomRoomScreen>()!.FindAllInChildren<ButtonComponent>()
            .Single(part => part.description == "button \"Quiet Storm\"");
        var sheet = name.FindInParents<ScrollComponent>()!;
        Assert.True(sheet.contentSize.y <= sheet.size.y);
    }
}
