using KX;
using Stage.Particles;
using VL2.Database;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>Lets wounded units lose drops of blood on their way.</summary>
public sealed class VisualBloodModule(Battle battle, GameplayComponent root) : ModuleBase(battle)
{
    private static readonly Spray drops = new("effect/blood")
    {
        maximum = 300, life = (6, 8), scale = (0.4f, 1), angle = (-30, 30), box = new(30, 20),
        colorOverLife = new(new(0, Color.white), new(0.7f, Color.white), new(1, Color.white.WithAlpha(0))),
    };

    private readonly BattleParametersInfo.Units parameters = battle.parameters.units;
    private readonly Emitter bloodParticles = root.layers.flat.Add(new Emitter(drops));

    public override void Update(float deltaTime)
    {
        if (!parameters.enableBloodTrail) return;
        foreach (var group in battle.units.groups)
            foreach (var unit in group.units)
                if (IsWounded(unit) && LosesDrop(unit, deltaTime) && root.perception.IsVisible(unit))
                    bloodParticles.Emit(1, unit.values.prevPosition, GetHeading(unit));
    }

    private bool IsWounded(Unit unit) => unit.values.health <= parameters.maxHealthForBloodTrail && !unit.values.isDead;

    /// <summary>The direction of the drops, in degrees. Units count their eight directions clockwise from the top.</summary>
    private static float GetHeading(Unit unit) => 90 - 45 * unit.values.animationOrientation;

    /// <summary>
    /// Whether a unit loses a drop in this frame. The time is counted from when the unit set out, so that units don't all lose their drops at once.
    /// </summary>
    private bool LosesDrop(Unit unit, float deltaTime) => unit.pace.GetSpeed() >= parameters.minSpeedForBloodTrail
        && (battle.time.GetTickTime(battle.tick - unit.values.spawnTick) + battle.clock.timeSinceTick) % parameters.bloodTrailSpawnTime < deltaTime;
}
