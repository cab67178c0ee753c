using KX;
using SkiaSharp;
using Stage.Testing;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.UI.Components;

namespace Game.Tests.UI.Components;

public class SideShieldComponentTests
{
    [Fact]
    public void ShieldFollowsColorblindSetting()
    {
        var (pictures, settings) = (GameContent.Load(), UsersManager.instance.settings);
        var driver = new Driver();
        var shield = driver.stage.root.Add(new SideShieldComponent());
        shield.Arrange(new Rect(0, 0, 26, 30));
        shield.SetSide(DatabaseManager.GetFilteredFirst<PlayerInfo>(side => side.color == RaceInfo.PlayerColor.Player1)!);
        var usual = Look();
        try
        {
            settings.colorblind = new() { enabled = true, achromatopsia = true };
            Assert.NotEqual(usual, Look());
        }
        finally
        {
            settings.colorblind = new();
        }

        // of the shield, below its emblem
        SKColor Look()
        {
            using var picture = driver.Draw(pictures);
            return picture.GetPixel(13, 24);
        }
    }
}
