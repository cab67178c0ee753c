using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units turn into heads, which hop straight to a building and attack it.</summary>
public sealed class UnitsJumpingHeads : SkillUnitsModificatorInfoBase, ILineWalkerHandler, IModifiableValue<SkillDamage>
{
    /// <summary>
    /// The owners of the buildings to which the heads hop, relative to the units' owner. If there is no such building, the units stay as they are.
    /// </summary>
    public PlayersModule.PlayersFilter attackBuildingFilter = PlayersModule.PlayersFilter.Enemies;

    /// <summary>The speed of the heads, in map units per second.</summary>
    public float walkerVelocity = 150;

    /// <summary>How many units each head kills, or the factor for its attack if <see cref="areSoldiers"/> is set.</summary>
    public float damageToPoints = 1;

    /// <summary>Whether the heads fight at the building like units of the caster, and can take it.</summary>
    public bool areSoldiers;

    float ILineWalkerHandler.velocity => walkerVelocity;
    float IModifiableValue<SkillDamage>.value { get => damageToPoints; set => damageToPoints = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The head attacks the building, or joins its garrison if the building is on the caster's side.</summary>
    public void OnWalkerFinished(Battle battle, in LineWalker walker)
    {
        var (point, caster) = (battle.gameplay.points[walker.targetPointIndex], battle.players.GetByIndex(walker.common.owner)!);
        point.fight.Strike(battle.players.InAlliance(caster, point.owner) ? new(caster, 1)
            : areSoldiers ? new(caster, 1, damageToPoints) : SkillHit.Crush(caster, damageToPoints));
    }

    public sealed class Modificator(UnitsJumpingHeads info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            if (FindNearest(unit) is not { } target) return;
            battle.environment.skillObjects.AddLineWalker(info, owner, unit.position, target);
            unit.Vanish();
        }

        private PointInfo? FindNearest(Unit unit) => battle.gameplay.points
            .Where(point => !point.isOutmap && battle.players.CompareMyRelations(point.owner, unit.owner, info.attackBuildingFilter))
            .MinBy(point => (point.position - unit.position).sqrMagnitude);
    }
}
