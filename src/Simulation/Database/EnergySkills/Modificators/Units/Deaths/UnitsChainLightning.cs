using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Lightning kills marching units of one player, and units in that player's nearest buildings.</summary>
public sealed class UnitsChainLightning : SkillUnitsModificatorInfoBase, ILineWalkerHandler, IModifiableUnitsCount, IModifiableEffectProportionList
{
    /// <summary>How many marching units die; below 1 all do.</summary>
    public int randomUnitsCount = 150;

    /// <summary>The share of the garrison that dies, for the nearest building, the next one, and so on.</summary>
    public float[] buildingsLoseUnitsCoefficient = [];

    /// <summary>The speed of the sparks that fly to the buildings, in map units per second.</summary>
    public float velocity = 900;

    float ILineWalkerHandler.velocity => velocity;
    float IModifiableUnitsCount.effectUnitsCount { get => randomUnitsCount; set => randomUnitsCount = (int)value; }
    float[] IModifiableEffectProportionList.proportions { set => buildingsLoseUnitsCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Kills units in a building, unless the building is on the caster's side by now.</summary>
    void ILineWalkerHandler.OnWalkerFinished(Battle battle, in LineWalker spark)
    {
        var (caster, point) = (battle.players.GetByIndex(spark.common.owner)!, battle.gameplay.points[spark.targetPointIndex]);
        if (!battle.players.InAlliance(caster, point.owner)) PointsKillUnitsPercent.KillUnitsOnPoint(caster, this, point, spark.value);
    }

    public sealed class Modificator(UnitsChainLightning info) : UnitsModificatorBase(info)
    {
        protected override bool actsOnArea => true;

        protected override void Apply(Unit unit, float deltaTime)
        {
            ref var lightningState = ref Memory<LightningState>();
            if (lightningState.victim == 0)
            {
                lightningState.victim = unit.owner.index + 1;
                LeapOn(unit.owner);
            }
            if (unit.owner.index + 1 != lightningState.victim || (info.randomUnitsCount > 0 && lightningState.killed >= info.randomUnitsCount))
                return;
            if (unit.KillBySkill(owner, info, effect: DeathCause.ElectroShock)) lightningState.killed++;
        }

        private void LeapOn(Player victim)
        {
            var (place, parts) = (skillElement.position, info.buildingsLoseUnitsCoefficient);
            var nearest = battle.gameplay.points.Where(point => point.owner == victim).OrderBy(point => (point.position - place).sqrMagnitude);
            foreach (var (point, part) in nearest.Zip(parts))
                battle.environment.skillObjects.AddLineWalker(info, owner, place, point).value = part;
        }

        private struct LightningState
        {
            /// <summary>The index of the player whose units are struck, plus 1; 0 until the first strike.</summary>
            public int victim;
            public int killed;
        }
    }
}
