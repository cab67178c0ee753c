using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Ghosts appear around a building, one after the other, and walk straight into it. They attack the garrison, or join it if the building is on the
/// caster's side.
/// </summary>
public sealed class PointsGhostArmy : SkillPointModificatorInfoBase, ILineWalkerHandler,
    IModifiableUnitsCount, IModifiableEffectRange, IModifiableUnitsSpeed, IModifiableValue<SkillAppearDuration>
{
    public int unitsCount = 15;

    // The inner and the outer horizontal radius of the ring around the building in which ghosts appear.
    public float minRadius = 100;
    public float radius = 180;

    /// <summary>The speed of the ghosts, in map units per second.</summary>
    public float moveVelocity = 80;

    /// <summary>Seconds within which all ghosts appear, one after the other.</summary>
    public float allSpawnDuration = 2;

    /// <summary>Seconds that each ghost needs before it sets out.</summary>
    public float appearDuration = 1;

    float ILineWalkerHandler.velocity => moveVelocity;
    float IModifiableUnitsCount.effectUnitsCount { get => unitsCount; set => unitsCount = (int)value; }
    float IModifiableEffectRange.effectRange { get => radius; set => radius = value; }
    float IModifiableUnitsSpeed.unitsEffectSpeed { get => moveVelocity; set => moveVelocity = value; }
    float IModifiableValue<SkillAppearDuration>.value { get => appearDuration; set => appearDuration = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public void OnWalkerFinished(Battle battle, in LineWalker walker)
        => battle.gameplay.points[walker.targetPointIndex].fight.Strike(new(battle.players.GetByIndex(walker.common.owner)!, 1));

    public sealed class Modificator(PointsGhostArmy info) : PointsModificatorBase(info)
    {
        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            state.timer -= deltaTime;
            for (; state.timer < 0 && state.called < info.unitsCount; state.called++)
            {
                state.timer += info.allSpawnDuration / info.unitsCount;
                var target = points.First();
                var start = target.position + battle.random.GetPlaceAround(info.minRadius, info.radius);
                battle.environment.skillObjects.AddLineWalker(info, owner, start, target, info.appearDuration);
            }
        }

        private struct State
        {
            public int called;

            /// <summary>Seconds until the next ghost.</summary>
            public float timer;
        }
    }
}
