using KX;
using VL2.Database.Shadows;
using VL2.Gameplay.Scene.Effects;
using VL2.Gameplay.Scene.Weather;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Shows the course of a day: the shadows turn with the sun, are long in the morning and evening, and the light changes. This is only visual, and
/// stops while the match is paused.
/// </summary>
public sealed class ShadowsModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    /// <summary>The number of steps of the sun in a day. Smaller steps wouldn't be visible.</summary>
    private const int Steps = 1000;

    private readonly ShadowsInfo info = battle.mapHeader.shadowsInfo!;
    private readonly ScreenTint light = root.layers.fog.Add(new ScreenTint(root.camera));

    /// <summary>How much of the day has passed, from 0 to 1.</summary>
    private float timer = battle.mapHeader.shadowsInfo!.circleTimeBegin;

    public LongShadows? shadows { get; private set; }

    public override void OnLoadEnd()
    {
        shadows = root.layers.flat.Insert(0, new LongShadows(root.camera.ground, battle.gameplay.points));
        ApplyGameTime();
    }

    public override void Update(float deltaTime)
    {
        if (!info.animated || battle.status != Battle.Status.Started) return;
        var before = timer;
        timer = (timer + deltaTime / info.circleTime) % 1;
        if ((int)(before * Steps) != (int)(timer * Steps)) ApplyGameTime();
    }

    private void ApplyGameTime()
    {
        var size = info.shadowSize!.Evaluate(timer);
        shadows!.Cast(
            float.Lerp(info.startLightAngle, info.endLightAngle, float.Clamp(info.lightAngle!.Evaluate(timer), 0, 1)),
            size * info.shadowSizeFactor,
            Color.Lerp(info.shadowColorDark, info.shadowColorLight, float.Clamp(info.shadowColor!.Evaluate(timer), 0, 1)),
            info.projectionAngle);
        light.color = Color.Lerp(info.darkColor, info.lightColor, float.Clamp(size, 0, 1));
    }
}
