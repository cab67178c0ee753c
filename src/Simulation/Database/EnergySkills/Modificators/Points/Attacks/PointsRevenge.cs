using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units that fall while defending a building come back and fight whoever takes it. No unit comes back twice.</summary>
public sealed class PointsRevenge : SkillPointModificatorInfoBase, IStandingObjectHandler
{
    /// <summary>Seconds for which the returned units are visible.</summary>
    private const float SeenTime = 1;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRevenge info) : PointsModificatorBase(info)
    {
        /// <summary>The effect stays on the building, since it waits for an enemy to take it.</summary>
        public override bool canBeDestroyedByPoint => false;

        private PointInfo? point => points.FirstOrDefault();

        /// <summary>
        /// Counts fallen defenders, but only while the building is on the caster's side. Units that have come back before don't count.
        /// </summary>
        public override void OnUnitsLost(float count, PlayerStatistic.Key reason)
        {
            if (reason != PlayerStatistic.Key.UnitsDeadByDefense || !battle.players.InAlliance(point?.owner, owner)) return;
            ref var state = ref Memory<State>();
            var again = float.Min(count, state.returned);
            state.returned -= again;
            state.fallen += count - again;
        }

        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            if (state.fallen <= 0 || point is not { } lost || battle.players.InAlliance(lost.owner, owner)) return;
            battle.environment.skillObjects.AddStandingObject(info, owner, lost.position, SeenTime);
            lost.fight.Strike(new(owner, state.fallen));
            state.fallen = 0;
            if (lost.owner == owner) state.returned = lost.garrison.value;
        }

        private struct State
        {
            public float fallen;

            /// <summary>How many units have come back and not fallen here again.</summary>
            public float returned;
        }
    }
}
