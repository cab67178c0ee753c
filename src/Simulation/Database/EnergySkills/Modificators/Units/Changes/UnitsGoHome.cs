using KX;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units on their way to a building of their owner fly there as souls. All other units die, and so do skeletons.</summary>
public sealed class UnitsGoHome : SkillUnitsModificatorInfoBase, IModifiableSoulsSpeed
{
    public SoulsSpeedMod[] soulsSpeedMods = [];

    SoulsSpeedMod[] IModifiableSoulsSpeed.speedMods { set => soulsSpeedMods = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The factor for the speed of some players' souls. If several entries apply to a player, the first one counts.</summary>
    public sealed class SoulsSpeedMod
    {
        /// <summary>The owners of the souls, relative to the player who casts the skill.</summary>
        public PlayersModule.PlayersFilter playerFilter;
        public float speedMod = 1;
    }

    public sealed class Modificator(UnitsGoHome info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            var (group, target) = (unit.group, unit.group.toPoint);
            if (target.owner != unit.owner || group.HasFlag(UnitGroup.GroupFlags.IsSkeleton))
            {
                unit.KillBySkill(owner, info, noSoul: true);
                return;
            }
            var speed = battle.parameters.souls.flyVelocity * FindSpeedMod(unit.owner);
            battle.units.souls.SpawnSoul(unit.owner, unit.position, target, flyDuration: Vector2.Distance(unit.position, target.position) / speed);
            unit.Vanish();
        }

        private float FindSpeedMod(Player player)
            => Array.Find(info.soulsSpeedMods, mod => battle.players.CompareMyRelations(player, owner, mod.playerFilter))?.speedMod ?? 1;
    }
}
