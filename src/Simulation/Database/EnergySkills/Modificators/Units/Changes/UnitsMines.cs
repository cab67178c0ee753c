using KX.Content;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Environment;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>Units turn into mines where they stand. Each kills the first enemy who comes near.</summary>
public sealed class UnitsMines : SkillUnitsModificatorInfoBase, IStandingObjectHandler, IModifiableUnitsCount, IModifiableEffectRange,
    IModifiableEffectDurationSingle, IModifiableEffectRangeMultiplier
{
    public SkillUnitsFilter affectFilter = new();

    /// <summary>Seconds between two checks whether a unit has come near a mine.</summary>
    public float mineCollisionCheckCooldown = 0.2f;

    // Seconds until a mine explodes by itself, and the largest random deviation from that.
    public float selfDestructionTimeout = 10;
    public float selfDestructionFluctuation = 1;

    /// <summary>The units that can die when a mine explodes by itself, and how many of them at most. Without a filter, none die.</summary>
    public SkillUnitsFilter? rangeDestroyFilter;
    public int addiditionalUnitsCanBeDestroyedInRange = 2;
    public DeathCause effectType;

    /// <summary>The factor for how far killed units fly.</summary>
    public float flight = 1;
    public SoundId destroyBombSound;

    float IStandingObjectHandler.collisionCheckCooldown => mineCollisionCheckCooldown;

    float IModifiableUnitsCount.effectUnitsCount
    {
        get => addiditionalUnitsCanBeDestroyedInRange;
        set => addiditionalUnitsCanBeDestroyedInRange = (int)value;
    }

    float IModifiableEffectRange.effectRange { get => rangeDestroyFilter?.inRange ?? 0; set => rangeDestroyFilter?.inRange = value; }
    float IModifiableEffectDurationSingle.effectDuration { get => selfDestructionTimeout; set => selfDestructionTimeout = value; }
    float IModifiableEffectRangeMultiplier.effectRangeMultiplier { get => flight; set => flight = value; }

    public override ModificatorBase Create() => new Modificator(this);

    public bool OnAdvanceTickTrigger(Battle battle, in StandingObject thing)
    {
        if (Kill(battle, thing, affectFilter, 1) == 0) return false;
        battle.grassModule.fire.Burn(thing.common.position, affectFilter.inRange);
        PlayBlow(battle, thing);
        return true;
    }

    public void OnSelfDestruction(Battle battle, in StandingObject thing)
    {
        if (rangeDestroyFilter != null) Kill(battle, thing, rangeDestroyFilter, addiditionalUnitsCanBeDestroyedInRange);
        PlayBlow(battle, thing);
    }

    /// <summary>Kills units around a mine, except for flying ones.</summary>
    /// <returns>The number of units hit, including those that a skill has saved from death.</returns>
    private int Kill(Battle battle, in StandingObject mine, SkillUnitsFilter filter, int most)
    {
        var (owner, place, killed) = (battle.players.GetByIndex(mine.common.owner)!, mine.common.position, 0);
        foreach (var unit in filter.FindUnits(new(owner, null, place)))
        {
            if (killed == most) break;
            if (unit.group.route.isFlying) continue;
            unit.KillBySkill(owner, this, place, effectType);
            killed++;
        }
        return killed;
    }

    private void PlayBlow(Battle battle, in StandingObject mine)
        => battle.view.PlaySound(destroyBombSound, battle.players.GetByIndex(mine.common.owner), mine.common.position);

    public sealed class Modificator(UnitsMines info) : UnitsModificatorBase(info)
    {
        protected override void Apply(Unit unit)
        {
            var spread = battle.random.GetFloat(-info.selfDestructionFluctuation, info.selfDestructionFluctuation);
            battle.environment.skillObjects.AddStandingObject(info, owner, unit.position, info.selfDestructionTimeout + spread);
            unit.Vanish();
        }
    }
}
