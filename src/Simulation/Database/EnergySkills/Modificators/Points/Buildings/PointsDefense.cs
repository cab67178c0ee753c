using KX;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Changes the defence of a building.</summary>
public sealed class PointsDefenseCoefficient : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    public FloatWithPercentValue value = new();

    float IModifiableEffectForce.effectForce { get => value.value; set => this.value.value = value; }
    float IModifiableEffectForce.effectForceFromValue { get => value.fromValue; set => this.value.fromValue = value; }
    float IModifiableEffectForce.effectForceToValue { get => value.toValue; set => this.value.toValue = value; }

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>The value stored for each building is the factor by which its defence has changed.</summary>
    public sealed class Modificator(PointsDefenseCoefficient info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point) => ValueOf(point) = point.defence.Change(info.value);

        protected override void Undo(PointInfo point) => point.defence.values.personalDefenceValue /= ValueOf(point);
    }
}

/// <summary>Weakens the defence of a building.</summary>
public sealed class PointsSuppressDefense : SkillPointModificatorInfoBase, IModifiableEffectForce
{
    /// <summary>The share of the defence that is ignored, from 0 to 1.</summary>
    public float supressDefenseCoefficient;

    float IModifiableEffectForce.effectForce { get => supressDefenseCoefficient; set => supressDefenseCoefficient = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public sealed class Modificator(PointsSuppressDefense info) : PointsModificatorBase(info)
    {
        protected override void Apply(PointInfo point)
            => point.defence.values.suppressDefenseCoefficient += info.supressDefenseCoefficient;

        protected override void Undo(PointInfo point)
            => point.defence.values.suppressDefenseCoefficient -= info.supressDefenseCoefficient;
    }
}

/// <summary>How an effect changes the defence of a building, depending on its owner.</summary>
public sealed class DefenceMod
{
    /// <summary>The owner of the building, relative to the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter playersFilter;
    public FloatValue defenceMod = new();

    // Whether the building glows while the effect is on it, and in which colour.
    public bool useAura;
    public Color auraColor;

    /// <summary>Returns the first change that applies to the owner of a building; null if none does.</summary>
    public static DefenceMod? Find(DefenceMod[] all, Player caster, Player owner)
        => Array.Find(all, mod => owner.battle.players.CompareMyRelations(owner, caster, mod.playersFilter));
}
