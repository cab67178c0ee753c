using VL2.Database.EnergySkills.Filters;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>
/// Units can't be killed, and kill one neighbour after the other. The effect on a unit ends soon after something would have killed the unit.
/// </summary>
public sealed class UnitsKillAura : SkillUnitsModificatorInfoBase, IUnitMarker, IModifiableEffectDurationSingle, IModifiableEffectRange,
    IModifiableEffectForce, IModifiableCustomFlag
{
    public float killAuraDuration = 5;

    /// <summary>Whether the aura has no time limit until something would have killed the unit.</summary>
    public bool auraHasInfiniteDuration;

    /// <summary>Seconds between two searches for a victim.</summary>
    public float killAuraCollisionCheckCooldown = 0.2f;

    /// <summary>When something would have killed a unit, its aura lasts for at most this many seconds more.</summary>
    public float killAuraAfterDamageCooldown = 0.5f;

    /// <summary>The filter for the victims, seen from the owner of the unit that has the aura.</summary>
    public SkillUnitsFilter auraFilter = new();

    /// <summary>Changes the attack of the unit as long as it has the aura.</summary>
    public FloatValue attackCoefficient = new();

    float IModifiableEffectDurationSingle.effectDuration { get => killAuraDuration; set => killAuraDuration = value; }
    float IModifiableEffectRange.effectRange { get => auraFilter.inRange; set => auraFilter.inRange = value; }
    float IModifiableEffectForce.effectForce { get => attackCoefficient.value; set => attackCoefficient.value = value; }
    bool IModifiableCustomFlag.useCustom { set => auraHasInfiniteDuration = value; }

    bool IUnitMarker.isShielding => true;

    public override ModificatorBase Create() => new Modificator(this);

    /// <summary>Seconds until a unit loses the aura; null if the aura has no time limit yet.</summary>
    public float? FindTimeLeft(Unit unit)
    {
        ref var mark = ref unit.marks.Get(this);
        return auraHasInfiniteDuration && mark.number == 0 ? null : mark.timer;
    }

    public bool Protects(Unit unit, ref UnitMark mark)
    {
        (mark.number, mark.timer) = (1, float.Min(mark.timer, killAuraAfterDamageCooldown));
        return true;
    }

    public void AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime)
    {
        var isStruck = mark.number != 0;
        if (isStruck || !auraHasInfiniteDuration) mark.timer -= deltaTime;
        if (mark.timer <= 0)
        {
            End(unit);
            return;
        }
        mark.value -= deltaTime;
        if (mark.value > 0) return;
        mark.value += killAuraCollisionCheckCooldown;
        KillNeighbour(unit, mark.caster);
    }

    private void KillNeighbour(Unit unit, int caster)
    {
        foreach (var victim in auraFilter.FindUnits(new(unit.owner, null, unit.position)))
        {
            victim.KillBySkill(unit.battle.players.GetByIndex(caster)!, this, unit.position);
            return;
        }
    }

    private void End(Unit unit)
    {
        ref var values = ref unit.values;
        values.attackCoefficient = attackCoefficient.EvalReverse(values.attackCoefficient, unit.battle.random);
        values.halos.Remove(auraType);
        unit.marks.Remove(this);
    }

    public sealed class Modificator(UnitsKillAura info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            ref var mark = ref unit.marks.Add(this);
            (mark.timer, mark.value) = (info.killAuraDuration, info.killAuraCollisionCheckCooldown);
            ref var attack = ref unit.values.attackCoefficient;
            attack = info.attackCoefficient.Eval(attack, battle.random);
        }
    }
}
