using KX.Engine;
using VL2.Database;
using VL2.User;

namespace VL2.Gameplay.Modules;

/// <summary>Draws a match coarser on machines that are too slow for it.</summary>
public sealed class PerformanceModule(Battle battle) : ModuleBase(battle)
{
    private readonly BattleParametersInfo.Performance parameters = battle.parameters.performance;
    private int frames;
    private float timer;

    public override void Update(float deltaTime)
    {
        frames++;
        timer += deltaTime;
        if (timer < parameters.checkTimer) return;
        var fps = (int)MathF.Round(frames / timer);
        (frames, timer) = (0, 0);
        foreach (var item in parameters.items ?? [])
        {
            if (!IsMeant(item, fps)) continue;
            ApplyScale(item.screenSizeFactor);
            return;
        }
    }

    public override void OnUnload() => ApplyScale(1);

    private static bool IsMeant(BattleParametersInfo.Performance.Item item, int fps)
        => (!item.checkPlatform || item.platform == Platform.System)
            && (!item.checkFps || (item.fromFps <= fps && fps <= item.toFps))
            && (!item.checkDpi || (item.dpiFrom <= Screen.dpi && Screen.dpi <= item.dpiTo));

    /// <summary>A share of what the player has chosen, who can choose anew at any time.</summary>
    private static void ApplyScale(float factor) => Screen.detail = UsersManager.instance.settings.GetCurrentScale() * factor;
}
