/*
 * Checks how modules of a match set the static values of Screen: PerformanceModule lowers
 * particles and detail, and a running match keeps the screen on. The constructor registers the
 * managers first, because the tests use UsersManager.instance. Dispose puts back the dpi that a
 * test has changed.
 */
using KX.Engine;
using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Managers;
using Registry = VL2.Managers.Managers;

namespace Gameplay.Tests.Modules;

public sealed class DeviceModulesTests : IDisposable
{
    public DeviceModulesTests()
    {
        Registry.Register(false);
        UsersManager.Register(false);
    }

    public void Dispose() => Screen.dpi = 96;

    /// <summary>
    /// The first fitting item of CreateBattle decides the detail. 10 fps fits both and gives 0.5,
    /// while 30 fps is above 25 and gives 0.8. At 200 dpi the first item is ruled out, so even 20
    /// fps gives 0.8.
    /// </summary>
    [Theory]
    [InlineData(60, 60, 96, 1, 1)]
    [InlineData(30, 30, 96, 1, 1)] // the player has chosen this frame rate
    [InlineData(30, 60, 96, 0.35f, 0.8f)]
    [InlineData(10, 30, 96, 0.35f, 0.5f)]
    [InlineData(20, 60, 200, 0.35f, 0.8f)]
    public void SlowMachineReducesParticlesThenDetail(int fps, int wanted, float dpi, float particleDensity, float detail)
    {
        Screen.dpi = dpi;
        UsersManager.instance.settings.fpsLimit = wanted;
        UsersManager.instance.settings.ApplyToDevices();
        var module = new PerformanceModule(CreateBattle(), new(""));
        // The check comes every 5 seconds, so each 6 seconds contain one more: the first lowers
        // the particles, the second the detail.
        Play(seconds: 6);
        Assert.Equal((particleDensity, 1), (Screen.particleDensity, Screen.detail));
        Play(seconds: 6);
        Assert.Equal((particleDensity, detail), (Screen.particleDensity, Screen.detail));
        module.OnUnload();
        Assert.Equal((1, 1), (Screen.particleDensity, Screen.detail));

        void Play(int seconds)
        {
            for (var i = 0; i < fps * seconds; i++) module.Update(1f / fps);
        }
    }

    [Fact]
    public void TheScreenStaysOnOnlyWhileAMatchRuns()
    {
        var match = new PlayedMatch();
        Assert.True(StaysOn());
        match.battle.Pause();
        Assert.False(StaysOn());

        bool StaysOn()
        {
            // Cleared before the frame, so a true can only come from this frame.
            Screen.neverSleeps = false;
            match.driver.Run();
            return Screen.neverSleeps;
        }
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
