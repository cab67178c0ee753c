using KX;
using Stage.Particles;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Units;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Effects;

/// <summary>The dust raised by marching units, and the splashes in a ford.</summary>
public sealed class MarchDust(GameplayComponent root)
{
    /// <summary>The number of dust clouds per second that each marching unit raises, and the maximum for all units together.</summary>
    private const float StepsPerUnit = 1.6f;
    private const float MaxSteps = 400;

    /// <summary>How much more often water splashes than dust rises.</summary>
    private const float WadingFactor = 2.5f;

    private static readonly Spray clouds = new("effect/dust")
    {
        maximum = 400, life = (0.7f, 1.2f), speed = (5, 18), direction = (60, 120), scale = (0.4f, 0.95f),
        box = new(24, 10), boxCenter = new(0, 4), scaleOverLife = new(new(0, 0.3f), new(0.3f, 1), new(1, 0)),
    };

    private static readonly Spray ripples = new("effect/ripple")
    {
        maximum = 150, life = (0.5f, 0.9f), scale = (0.6f, 0.9f), box = new(14, 8), scaleOverLife = new(new(0, 0.3f), new(1, 1)),
        colorOverLife = new(new(0, Color.white.WithAlpha(0.8f)), new(1, Color.white.WithAlpha(0))),
    };

    private static readonly Spray drops = new("effect/drop")
    {
        maximum = 200, life = (0.3f, 0.5f), speed = (50, 110), direction = (50, 130), scale = (0.5f, 0.9f), gravity = new(0, -380),
        box = new(14, 4),
    };

    private readonly Emitter dust = root.layers.flat.Add(new Emitter(clouds) { startColor = FindColor(root.camera.ground.scenery.style) });
    private readonly Emitter rings = root.layers.flat.Add(new Emitter(ripples));
    private readonly Emitter splashes = root.layers.flat.Add(new Emitter(drops));
    private int walkers;
    private float steps;

    /// <summary>Whether all water that slows down armies has dried up.</summary>
    private bool isDry;

    public void UpdateVisual(float deltaTime)
    {
        var stepsEach = deltaTime * MathF.Min(StepsPerUnit, MaxSteps / int.Max(walkers, 1));
        walkers = 0;
        isDry = root.battle.environment.weather.GetPuddlesSlowdownFactor() <= 0;
        foreach (var group in root.battle.units.groups)
        {
            if (group.route.isFlying) continue;
            foreach (var unit in group.units) Walk(unit.values, stepsEach);
        }
    }

    /// <summary>The colour of the dust, which is a little paler than the roads.</summary>
    private static Color FindColor(GroundStyle style) => Color.Lerp(style.path, Color.white, 0.35f).WithAlpha(0.8f) * style.light;

    private void Walk(in Unit.Values unit, float stepsEach)
    {
        if (unit.isDead || unit.position == unit.prevPosition || unit.grassAlpha > 0.5f) return; // no dust in tall grass
        if (unit.invisibleTimer > 0) return; // dust would reveal hidden units
        walkers++;
        var isWading = (unit.zone & ZoneType.Water) != 0;
        if (isWading && isDry) return;
        steps += isWading ? stepsEach * WadingFactor : stepsEach;
        if (steps < 1) return;
        steps--;
        if (!root.perception.IsVisible(unit.position)) return;
        if (!isWading) dust.Emit(1, unit.position);
        else
        {
            rings.Emit(1, unit.position);
            splashes.Emit(3, unit.position);
        }
    }
}
