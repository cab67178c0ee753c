using KX;
using KX.Engine;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.User;
using Registry = VL2.Managers.Managers;

namespace Game.Tests.Gameplay.Modules;

public sealed class DeviceModulesTests : IDisposable
{
    public DeviceModulesTests()
    {
        PlayerPrefs.DeleteAll();
        Registry.Register(false);
        UsersManager.Register(false);
        UsersManager.instance.settings.resolutionIndex = 1;
    }

    public void Dispose()
    {
        Registry.instance.Destroy();
        (Screen.detail, Screen.dpi, Screen.neverSleeps) = (1, 96, false);
    }

    [Theory]
    [InlineData(60, 96, 0.75f)]
    [InlineData(30, 96, 0.75f * 0.8f)]
    [InlineData(20, 96, 0.75f * 0.5f)]
    [InlineData(20, 200, 0.75f * 0.8f)]
    public void AMatchIsDrawnCoarserWhileTheMachineIsTooSlow(int fps, float dpi, float detail)
    {
        Screen.dpi = dpi;
        Screen.detail = 0.75f;
        var module = new PerformanceModule(CreateBattle());
        for (var i = 0; i < fps * 6; i++) module.Update(1f / fps);
        Assert.Equal(detail, Screen.detail);
        module.OnUnload();
        Assert.Equal(0.75f, Screen.detail);
    }

    [Fact]
    public void TheScreenStaysOnDuringAMatch()
    {
        new SleepTimeoutModule(CreateBattle()).OnLoadBegin();
        Assert.True(Screen.neverSleeps);
    }

    private static Battle CreateBattle()
    {
        var parameters = new BattleParametersInfo
        {
            performance = new()
            {
                checkTimer = 5,
                items =
                [
                    new() { checkFps = true, fromFps = 1, toFps = 25, checkDpi = true, dpiFrom = 1, dpiTo = 100, screenSizeFactor = 0.5f },
                    new() { checkFps = true, fromFps = 1, toFps = 40, screenSizeFactor = 0.8f },
                ],
            },
        };
        return new(new() { mapHeader = new(), map = new(), parameters = parameters, matchingResult = new(), neutralPlayer = new() }, new());
    }
}
