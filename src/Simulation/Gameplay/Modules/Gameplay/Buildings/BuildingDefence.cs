using KX;
using VL2.Database.Values;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>How well the building protects its garrison.</summary>
public sealed class BuildingDefence : PointInfo.Module
{
    /// <summary>
    /// The lowest value to which skills can reduce the building's own defence. It is above 0, since the strength of attackers is divided by the
    /// defence.
    /// </summary>
    private const float WeakestWalls = 0.01f;

    public BuildingDefence(PointInfo point) : base(point)
        => values.personalDefenceValue = values.flyingTowerDefenseCoefficient = 1;

    public ref Values values => ref point.state.defenceValues;

    /// <summary>The total defence, by which the strength of attackers is divided.</summary>
    /// <param name="ignored">The kinds of protection that a skill ignores.</param>
    public float GetFullDefenseCoefficient(ProtectionKinds ignored = ProtectionKinds.None)
    {
        ref var values = ref this.values;
        var owner = point.owner;
        var army = owner.info.isNeutral ? 1
            : GetArmyDefence(owner, owner.strength.GetShieldCoefficient(point.type, values.additionalSmithyLevel, ignored));
        var walls = values.personalDefenceValue * ((ignored & ProtectionKinds.BuildingShield) != 0 ? 1 : point.parameters.shieldCoefficient);
        return Suppress(owner.customRules.buildings.GetVillageDefence(army * walls * values.flyingTowerDefenseCoefficient, point));
    }

    /// <summary>An estimate for computer players: the defence that the building would have with this morale of its owner.</summary>
    public float GetFullDefenseCoefficientForMorale(float morale)
    {
        ref var values = ref this.values;
        var owner = point.owner;
        var army = owner.info.isNeutral ? 1 : GetArmyDefence(owner, owner.strength.GetShieldPercent(morale, values.additionalSmithyLevel));
        var walls = point.parameters.shieldCoefficient * values.personalDefenceValue;
        return Suppress(values.flyingTowerDefenseCoefficient * (army * walls));
    }

    /// <summary>Changes the defence of the building by a skill.</summary>
    /// <returns>The factor by which the defence has changed. Dividing by it reverts the change, whatever else has changed meanwhile.</returns>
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

    /// <summary>Brings the defence closer to 1 (no protection) if skills suppress it.</summary>
    private float Suppress(float defence) => defence + (1 - defence) * Arithmetic.Clamp01(values.suppressDefenseCoefficient);

    /// <summary>The effects of skills on the building's defence.</summary>
    public struct Values
    {
        public float personalDefenceValue;
        public float flyingTowerDefenseCoefficient;
        public float suppressDefenseCoefficient;

        /// <summary>The additional forge levels that skills give to this building's defence, for one tick.</summary>
        public sbyte additionalSmithyLevel;
    }
}

/// <summary>The kinds of protection of a garrison. Flags, since a skill can ignore several.</summary>
[Flags]
public enum ProtectionKinds
{
    None = 0,
    Morale = 1,
    Smithies = 2,
    BuildingShield = 4,
}
