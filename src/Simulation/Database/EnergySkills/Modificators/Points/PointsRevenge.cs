using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Those who fall in defence of a building avenge themselves on whoever takes it.</summary>
public sealed class PointsRevenge : SkillPointModificatorInfoBase
{
    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsRevenge info) : PointsModificatorBase(info)
    {
        /// <summary>That is what it waits for.</summary>
        public override bool canBeDestroyedByPoint => false;

        private PointInfo? point => points.FirstOrDefault();

        /// <summary>Only those of the caster's own side count, not the conquerors who fall later.</summary>
        public override void OnUnitsLost(float count, PlayerStatistic.Key reason)
        {
            if (reason == PlayerStatistic.Key.UnitsDeadByDefense && battle.players.InAlliance(point?.owner, owner)) Memory<State>().fallen += count;
        }

        protected override void OnTick(float deltaTime)
        {
            ref var fallen = ref Memory<State>().fallen;
            if (fallen <= 0 || point is not { } lost || battle.players.InAlliance(lost.owner, owner)) return;
            var avengers = fallen;
            fallen = 0;
            lost.fight.Strike(new(owner, avengers));
        }

        private struct State
        {
            public float fallen;
        }
    }
}
