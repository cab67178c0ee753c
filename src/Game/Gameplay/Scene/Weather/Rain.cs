using KX;
using Stage.Particles;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Map;
using VL2.Managers;
using static VL2.Gameplay.Modules.Environment.Weather;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Drops that splash on a darker land, on which puddles grow.</summary>
internal sealed class Rain : Node
{
    // All drops are of one size: without a graphics card pictures are fast only in sizes that were seen before
    private static readonly Spray falling = new("effect/rain")
    {
        life = (0.4f, 0.55f), speed = (1500, 1800), direction = (-98, -98),
        colorOverLife = new(new(0, Color.white.WithAlpha(0.4f)), new(0.3f, Color.white), new(1, Color.white)),
    };

    private static readonly Spray splashing = new("effect/splash")
    {
        life = (0.3f, 0.45f), scale = (0.55f, 0.55f), colorOverLife = new(new(0, Color.white.WithAlpha(0.8f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Color wetness = Color.Parse("#16304a").WithAlpha(0.26f);

    private readonly Battle battle;
    private readonly Shade wet;
    private readonly Flurry drops;
    private readonly Flurry splashes;
    private readonly Puddles? puddles;
    private readonly LastingSound sound;
    private bool wasRaining;

    public Rain(GameplayComponent root)
    {
        battle = root.battle;
        wet = root.layers.flat.Insert(0, new Shade(root.camera));
        if (battle.setup.startParameters.mapSeason != MapSeason.Winter)
            puddles = root.layers.flat.Insert(1, new Puddles(root.pictures, root.camera));
        splashes = root.layers.flat.Add(new Flurry(root.camera, splashing, parameters.maxRainParticles / 2));
        sound = new(battle, parameters.rainSfxVolMax, seconds: (3, 3));
        drops = Add(new Flurry(root.camera, falling, parameters.maxRainParticles));
    }

    private BattleParametersInfo.Weather parameters => battle.parameters.weather;

    protected override void Update(float elapsed)
    {
        var values = battle.environment.weather.values;
        var fullness = float.Clamp(values.puddlesValue, 0, 1);
        wet.color = wetness.WithAlpha(wetness.a * fullness);
        drops.amount = splashes.amount = fullness;
        if (puddles != null) puddles.fullness = fullness;
        var isRaining = values.puddlesState is PuddlesState.Filling or PuddlesState.Wet;
        sound.Update(isRaining, elapsed);
        if (wasRaining && !isRaining) AudioManager.Play(parameters.rainSfxVolMute);
        wasRaining = isRaining;
    }
}
