using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Nobody can be sent to the building, and those who are on their way there turn round before they arrive.</summary>
public sealed class PointsAmulet : SkillPointModificatorInfoBase, IModifiableUnitsCount, IModifiableUnitsSpeed
{
    /// <summary>The distance from the end of their way at which units turn.</summary>
    public float reverseDistance = 100;

    /// <summary>The number of units after which the effect ends; up to 0 it has no limit.</summary>
    public int maxReverseCount = 50;

    /// <summary>How much faster the units walk back.</summary>
    public float unitsSpeed = 1;

    /// <summary>The owners of the units that turn, seen from the player who has cast the skill.</summary>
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
        /// Whether the building sends the units of a group back. Of two such buildings only one does, or units between them would run to and fro for
        /// ever.
        /// </summary>
        private bool IsGuarded(UnitGroup group) => LiesOn(group.toPoint) && (group.direction || !LiesOn(group.fromPoint));

        private struct State
        {
            public int reversedCount;
        }
    }
}
