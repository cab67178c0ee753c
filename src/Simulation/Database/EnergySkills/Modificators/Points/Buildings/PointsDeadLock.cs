using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// A cauldron falls on a building and turns it into a neutral village of level 1. As long as the effect lasts, no units can be sent from or to the
/// building.
/// </summary>
public sealed class PointsDeadLock : SkillPointModificatorInfoBase
{
    /// <summary>Seconds until the cauldron hits.</summary>
    public float conversionDelay = 2;

    /// <summary>Seconds between two searches for units on their way to the building.</summary>
    public float reverseCheckPeriod = 0.3f;

    /// <summary>Which units on their way to the building turn round; null for none.</summary>
    public SkillUnitsFilter? unitsReverseFilter;
    public SoundId cauldronFlySFX;
    public SoundId cauldronHitSFX;

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsDeadLock info) : PointsModificatorBase(info)
    {
        /// <summary>The sound of the falling cauldron starts this many seconds before the hit.</summary>
        private const float WarningTime = 1;

        public override bool isLocking => true;

        public override bool isHidingCount => true;

        public override bool isInvulnerable => Memory<State>().isLocked != 0;

        /// <summary>The effect stays when the owner or the type of the building changes, since the cauldron itself changes them.</summary>
        public override bool canBeDestroyedByPoint => false;

        public override bool TestFilter(in SkillCast other) => false;

        public override bool OnPreUnitsMovedTo(PointInfo from, PointInfo to, int count, Player sender) => !values.isUsed;

        /// <summary>
        /// Removes the caster's other effects from all buildings, except for <see cref="PointsSkeletonArmy"/> and effects that can't be removed.
        /// </summary>
        protected override void OnUsed()
        {
            foreach (var point in battle.gameplay.points)
                point.EndEffects(effect => effect.values.element != values.element && effect.owner == owner
                    && effect is not PointsSkeletonArmy.Modificator);
        }

        protected override void OnTick(float deltaTime)
        {
            ref var state = ref Memory<State>();
            var before = info.conversionDelay - state.time;
            state.time += deltaTime;
            var left = info.conversionDelay - state.time;
            if (state.isLocked != 0)
            {
                if ((state.untilCheck -= deltaTime) > 0) return;
                state.untilCheck += info.reverseCheckPeriod;
                TurnBack();
                return;
            }
            if (before > WarningTime && left <= WarningTime) battle.view.PlaySound(info.cauldronFlySFX, owner, skillElement.position);
            if (left > 0) return;
            state.isLocked = 1;
            battle.view.PlaySound(info.cauldronHitSFX, owner, skillElement.position);
            foreach (var point in points) Hit(point);
        }

        private void Hit(PointInfo point)
        {
            var neutral = battle.players.neutral;
            if (!neutral.customRules.buildings.CanUpgrade(point)) return;
            point.EndEffects(effect => effect.values.element != values.element);
            point.upgrade.StopUpgrade(interrupted: true);
            point.upgrade.Force(neutral.buildings.Find(PointInfo.Type.House, 1), neutral);
        }

        private void TurnBack()
        {
            foreach (var target in info.unitsReverseFilter?.GetObjects(skillElement.cast) ?? [])
                if (target is Unit unit && IsAppliedTo(unit.group.toPoint)) unit.Reverse();
        }

        private struct State
        {
            /// <summary>Seconds since the cauldron began to fall.</summary>
            public float time;
            public float untilCheck;

            /// <summary>1 once the cauldron has hit.</summary>
            public int isLocked;
        }
    }
}
