using KX.Engine;
using Stage.Drawing;
using VL2.Database;
using VL2.Managers;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Reduces the graphics of a match on slow machines: first some decoration, then the resolution. Both stay reduced until the match ends, so that the
/// picture doesn't keep changing.
/// </summary>
public sealed class PerformanceModule(Battle battle, Pictures pictures) : ModuleBase(battle)
{
    /// <summary>The value in the parameters that stands for the expected frame rate.</summary>
    private const float UsualFrameRate = 60;

    private readonly BattleParametersInfo.Performance parameters = battle.parameters.performance;
    private int frames;
    private float timer;

    /// <summary>
    /// Completes when the land has been painted in the new resolution. It is painted in the background, because this takes seconds.
    /// </summary>
    private Task painting = Task.CompletedTask;
    private float wantedDetail = 1;

    private static Settings settings => UsersManager.instance.settings;

    /// <summary>The expected frame rate: the refresh rate of the screen, or the player's own limit if that is lower.</summary>
    private static float wantedFrameRate
        => Application.targetFrameRate > 0 ? int.Min(Application.targetFrameRate, Screen.refreshRate) : Screen.refreshRate;

    public override void Update(float deltaTime)
    {
        Watch(deltaTime);
        if (painting.IsCompleted) Screen.detail = MathF.Min(Screen.detail, wantedDetail);
    }

    public override void OnUnload() => (Screen.particleDensity, Screen.detail) = (settings.GetParticleDensity(), 1);

    private void Watch(float deltaTime)
    {
        if (!Application.isFocused) return; // the frame rate of an inactive window doesn't matter
        frames++;
        timer += deltaTime;
        if (timer < parameters.checkTimer) return;
        var fps = (int)MathF.Round(frames / timer * UsualFrameRate / wantedFrameRate);
        (frames, timer) = (0, 0);
        foreach (var item in parameters.items ?? [])
        {
            if (!Applies(item, fps)) continue;
            Apply(item);
            return;
        }
    }

    private static bool Applies(BattleParametersInfo.Performance.Item item, int fps)
        => (!item.checkPlatform || item.platform == Platform.System)
            && (!item.checkFps || (item.fromFps <= fps && fps <= item.toFps))
            && (!item.checkDpi || (item.dpiFrom <= Screen.dpi && Screen.dpi <= item.dpiTo));

    private void Apply(BattleParametersInfo.Performance.Item item)
    {
        var hasDecoration = Screen.particleDensity > Settings.qualities[^1];
        Screen.particleDensity = Settings.qualities[^1];
        if (hasDecoration && item.checkFps) return; // with less decoration the machine may be fast enough
        if (item.screenSizeFactor >= wantedDetail) return;
        wantedDetail = item.screenSizeFactor;
        if (Frame.IsRealTime)
            painting = LandPreloader.Prepare(pictures, battle.mapHeader, battle.setup.startParameters, isAwaited: true, wantedDetail);
    }
}
