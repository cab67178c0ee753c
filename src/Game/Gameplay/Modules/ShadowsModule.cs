using KX;
using VL2.Database.Shadows;
using VL2.Gameplay.Scene.Effects;
using VL2.Gameplay.Scene.Weather;

namespace VL2.Gameplay.Modules;

/// <summary>
/// Lets a day pass over the land: shadows turn with the sun, are long in the morning and in the evening, and the light changes with them. It is only
/// to be seen, and rests while the match does.
/// </summary>
public sealed class ShadowsModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    /// <summary>How many steps the sun takes through its day: nobody sees smaller ones.</summary>
    private const int Steps = 1000;

    private readonly ShadowsInfo info = battle.mapHeader.shadowsInfo!;
    private readonly Shade light = root.layers.fog.Add(new Shade(root.camera));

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
