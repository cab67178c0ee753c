using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.UI.Popups;

namespace Game.Tests.UI.Popups;

public class WaitingTests
{
    private readonly Driver driver = new();
    private readonly List<int> exits = [];

    [Theory]
    [InlineData(null, "The connection was lost")]
    [InlineData("Start|Gallery", "Gallery")]
    public void TheNoticeOfALostConnectionClosesByItself(string? key, string text)
    {
        var notice = WindowSystem.Show<OnDisconnectScreen>(key == null ? null : notice => notice.OnParametersPass(key), exits.Add)!;
        while (notice.state != WindowState.Shown) driver.Run();
        Assert.Contains(text, driver.Dump());
        driver.Run(2.9f);
        Assert.True(notice.isOnScreen);
        driver.Run(0.2f);
        Assert.False(notice.isOnScreen);
        Assert.Empty(exits);
    }

    [Fact]
    public void DisconnectNoticeClosesByKeyOrGamepad()
    {
        foreach (var onPress in new[] { () => driver.Key(Key.Enter), () => driver.Key(Key.Escape), () => driver.PressPad(PadButton.South) })
        {
            var notice = WindowSystem.Show<OnDisconnectScreen>()!;
            driver.Settle();
            onPress();
            driver.Run(1);
            Assert.False(notice.isOnScreen);
        }
    }
}
