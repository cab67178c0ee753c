using VL2.Database.EnergySkills.Modificators;
using VL2.Database.Skills;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules;

/// <summary>The links between effects of skills and the players or buildings that they apply to.</summary>
internal sealed class EffectTargets(SkillsModule skills)
{
    private readonly Battle battle = skills.battle;

    private StatePool<BattleState.EffectTarget> links => battle.currentState.effectLinks;

    private ref StateList list => ref battle.currentState.lists.value.effectLinks;

    /// <summary>Links an effect to a player or a building, unless they are already linked.</summary>
    public void Attach(ModificatorBase effect, bool toPlayer, int target)
    {
        if (!IsAttached(effect, toPlayer, target))
            links[links.Add(ref list)] = new() { effect = effect.slot, isPlayer = toPlayer, target = target };
    }

    public bool IsAttached(ModificatorBase effect, bool toPlayer, int target) => FindLink(effect, toPlayer, target) != 0;

    public void Detach(ModificatorBase effect, bool fromPlayer, int target)
    {
        if (FindLink(effect, fromPlayer, target) is not 0 and var slot) links.Remove(ref list, slot);
    }

    /// <summary>Removes an effect from all its targets.</summary>
    public void Remove(ModificatorBase effect)
    {
        var links = this.links;
        foreach (var slot in links.In(list))
            if (links[slot].effect == effect.slot) links.Remove(ref list, slot);
    }

    /// <summary>
    /// The active effects of this type on a player or a building, in the order in which they were applied. Effects can start and end during the
    /// enumeration.
    /// </summary>
    public IEnumerable<T> GetEffectsOn<T>(bool isPlayer, int target) where T : ModificatorBase
    {
        List<T>? found = null;
        var links = this.links;
        foreach (var slot in links.In(list))
        {
            var link = links[slot];
            if (link.isPlayer == isPlayer && link.target == target && skills.GetEffect(link.effect) is T effect) (found ??= []).Add(effect);
        }
        return found?.Where(effect => !effect.values.isDeactivated) ?? [];
    }

    /// <summary>
    /// The first active effect of this type on a building, or null. This is called many times per tick, so it doesn't allocate a list.
    /// </summary>
    public T? FindEffectOnPoint<T>(int point, Func<T, bool>? isMeant) where T : ModificatorBase
    {
        var links = this.links;
        foreach (var slot in links.In(list))
            if (!links[slot].isPlayer && links[slot].target == point
                && skills.GetEffect(links[slot].effect) is T { values.isDeactivated: false } effect
                && isMeant?.Invoke(effect) != false) return effect;
        return null;
    }

    /// <summary>The players or buildings that an effect applies to. Targets can be added and removed while the list is enumerated.</summary>
    public List<T> GetTargetsOf<T>(ModificatorBase effect) where T : class, IModifiable
    {
        List<T>? found = null;
        var links = this.links;
        foreach (var slot in links.In(list))
            if (links[slot].effect == effect.slot && GetTarget(links[slot]) is T target) (found ??= []).Add(target);
        return found ?? EmptyList<T>.value;
    }

    /// <summary>The link between an effect and one of its targets. It stores the effect's values for this target.</summary>
    public ref BattleState.EffectTarget GetLink(ModificatorBase effect, bool isPlayer, int target) => ref links[FindLink(effect, isPlayer, target)];

    private IModifiable? GetTarget(in BattleState.EffectTarget link)
        => link.isPlayer ? battle.players.GetByIndex(link.target) : battle.gameplay.GetPointInfo(link.target);

    private int FindLink(ModificatorBase effect, bool isPlayer, int target)
    {
        var links = this.links;
        foreach (var slot in links.In(list))
            if (links[slot].effect == effect.slot && links[slot].isPlayer == isPlayer && links[slot].target == target) return slot;
        return 0;
    }
}

/// <summary>The units that each effect keeps track of.</summary>
internal sealed class EffectUnits(Battle battle)
{
    public void Remember(ModificatorBase effect, UnitId unit)
    {
        var units = battle.currentState.effectUnits;
        units[units.Add(ref effect.values.units)] = unit;
    }

    /// <summary>The units that an effect keeps track of and that are still alive.</summary>
    public List<Unit> GetUnitsOf(ModificatorBase effect)
    {
        List<Unit> found = [];
        foreach (var slot in battle.currentState.effectUnits.In(effect.values.units))
            if (battle.units.GetUnitById(battle.currentState.effectUnits[slot]) is { values.isDead: false } unit) found.Add(unit);
        return found;
    }

    public void Forget(ModificatorBase effect)
    {
        var units = battle.currentState.effectUnits;
        foreach (var slot in units.In(effect.values.units)) units.Remove(ref effect.values.units, slot);
    }
}

/// <summary>A shared empty list, so that queries that find nothing don't allocate memory. It must not be changed.</summary>
internal static class EmptyList<T>
{
    public static readonly List<T> value = [];
}
