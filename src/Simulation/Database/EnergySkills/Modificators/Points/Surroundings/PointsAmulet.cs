using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units of certain players can't be sent to the building, and turn round if they are already on their way.</summary>
public sealed class PointsAmulet : SkillPointModificatorInfoBase, IModifiableUnitsCount, IModifiableUnitsSpeed
{
    /// <summary>Units turn round at this distance from the end of their route.</summary>
    public float reverseDistance = 100;

    /// <summary>How many units turn round before the effect ends; 0 or less for no limit.</summary>
    public int maxReverseCount = 50;

    /// <summary>The factor for the speed of the units on their way back.</summary>
    public float unitsSpeed = 1;

    /// <summary>The players whose units are kept away from the building, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter reverseUnitsFilter = PlayersModule.PlayersFilter.EnemiesAndNeutral;

    float IModifiableUnitsCount.effectUnitsCount { get => maxReverseCount; set => maxReverseCount = (int)value; }
    float IModifiableUnitsSpeed.unitsEffectSpeed { get => unitsSpeed; set => unitsSpeed = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsAmulet info) : PointsModificatorBase(info)
    {
        public override bool OnPreUnitsMovedTo(PointInfo from, PointInfo to, int count, Player sender) => !IsUnwanted(from.owner);

        protected override void OnTick(float deltaTime)
        {
            foreach (var unit in FindComing())
            {
                unit.Reverse();
                unit.values.speedCoefficient *= info.unitsSpeed;
                if (++Memory<State>().reversedCount != info.maxReverseCount) continue;
                skillElement.Deactivate(this);
                return;
            }
        }

        private List<Unit> FindComing()
        {
            List<Unit> coming = [];
            foreach (var group in battle.units.groups)
            {
                if (!IsUnwanted(group.owner) || !IsGuarded(group)) continue;
                foreach (var unit in group.units)
                    if (unit is { values.isDead: false, hold.isOutOfReach: false } && unit.pace.distanceToPoint <= info.reverseDistance)
                        coming.Add(unit);
            }
            return coming;
        }

        private bool IsUnwanted(Player player) => battle.players.CompareMyRelations(player, owner, info.reverseUnitsFilter);

        /// <summary>
        /// Whether units of the group turn round near the end of their route. If the effect is on the buildings at both ends, they turn at only one
        /// of them, so that they don't run to and fro for ever.
        /// </summary>
        private bool IsGuarded(UnitGroup group) => IsAppliedTo(group.toPoint) && (group.direction || !IsAppliedTo(group.fromPoint));

        private struct State
        {
            public int reversedCount;
        }
    }
}
