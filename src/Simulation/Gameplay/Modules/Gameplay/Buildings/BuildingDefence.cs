using KX;
using VL2.Database.Values;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>How well the building protects those inside.</summary>
public sealed class BuildingDefence : PointInfo.Module
{
    /// <summary>The least that skills leave of the walls, since the strength of attackers is divided by it.</summary>
    private const float WeakestWalls = 0.01f;

    public BuildingDefence(PointInfo point) : base(point)
        => values.personalDefenceValue = values.flyingTowerDefenseCoefficient = 1;

    public ref Values values => ref point.state.defenceValues;

    /// <summary>All that protects those inside. The strength of attackers is divided by it.</summary>
    /// <param name="ignored">The protection that a skill passes over.</param>
    public float GetFullDefenseCoefficient(Protection ignored = Protection.None)
    {
        ref var values = ref this.values;
        var owner = point.owner;
        var army = owner.info.isNeutral ? 1
            : GetArmyDefence(owner, owner.strength.GetShieldCoefficient(point.type, values.additionalSmithyLevel, ignored));
        var walls = values.personalDefenceValue * ((ignored & Protection.BuildingShield) != 0 ? 1 : point.parameters.shieldCoefficient);
        return Suppress(owner.customRules.buildings.GetVillageDefence(army * walls * values.flyingTowerDefenseCoefficient, point));
    }

    /// <summary>An estimate for computer players: what the defence would be if the owner had this morale.</summary>
    public float GetFullDefenseCoefficientForMorale(float morale)
    {
        ref var values = ref this.values;
        var owner = point.owner;
        var army = owner.info.isNeutral ? 1 : GetArmyDefence(owner, owner.strength.GetShieldPercent(morale, values.additionalSmithyLevel));
        var walls = point.parameters.shieldCoefficient * values.personalDefenceValue;
        return Suppress(values.flyingTowerDefenseCoefficient * (army * walls));
    }

    /// <summary>Lets a skill change how well the walls hold.</summary>
    /// <returns>How many times better the walls hold than before. Whoever takes the change back divides by that, whatever else has changed
    /// meanwhile.</returns>
    internal float Change(FloatValue change)
    {
        ref var walls = ref values.personalDefenceValue;
        var before = walls;
        walls = float.Max(change.Eval(before, battle.random), WeakestWalls);
        return walls / before;
    }

    public override void AdvanceTick(float deltaTime) => values.additionalSmithyLevel = 0;

    private static float GetArmyDefence(Player owner, float shield)
        => shield * owner.values.strength.pointsDefenseCoefficient * owner.values.manualMorale.defense;

    /// <summary>Draws the defence towards 1, which is none, as far as effects say.</summary>
    private float Suppress(float defence) => defence + (1 - defence) * Arithmetic.Clamp01(values.suppressDefenseCoefficient);

    /// <summary>What effects do to the defence.</summary>
    public struct Values
    {
        public float personalDefenceValue;
        public float flyingTowerDefenseCoefficient;
        public float suppressDefenseCoefficient;

        /// <summary>By how many levels skills have made the forges of the owner better here, for one tick.</summary>
        public sbyte additionalSmithyLevel;
    }
}

/// <summary>What protects a garrison. Flags, since a skill can pass over several.</summary>
[Flags]
public enum Protection
{
    None = 0,
    Morale = 1,
    Smithies = 2,
    BuildingShield = 4,
}
