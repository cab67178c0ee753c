using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The marks that skills have left on a unit. Few units have any, and units without marks cost no time.</summary>
public readonly struct UnitMarks(Unit unit)
{
    private Battle battle => unit.battle;

    private StatePool<UnitMark> marks => battle.currentState.unitMarks;

    private ref StateList list => ref unit.values.marks;

    /// <inheritdoc cref="IUnitMarker.isShielding"/>
    public bool isShielded => Any(marker => marker.isShielding);

    /// <inheritdoc cref="IUnitMarker.isMartyr"/>
    public bool isMartyr => Any(marker => marker.isMartyr);

    /// <summary>Adds a mark, or returns the existing one of the same effect.</summary>
    public ref UnitMark Add(ModificatorBase effect)
    {
        ref var mark = ref Add(effect.infoBase, effect.owner.index);
        mark.use = effect.values.uniqueId;
        return ref mark;
    }

    /// <summary>Adds a mark for an effect that may already have ended.</summary>
    public ref UnitMark Add(SkillModificatorInfoBase info, int caster)
    {
        var effect = battle.skills.catalog.IndexOf(info);
        var slot = FindSlot(effect);
        if (slot == 0) slot = marks.Add(ref list);
        ref var mark = ref marks[slot];
        mark.effect = effect;
        mark.caster = caster;
        return ref mark;
    }

    public bool Has(SkillModificatorInfoBase effect) => FindSlot(battle.skills.catalog.IndexOf(effect)) != 0;

    /// <summary>The first effect of this type that has left a mark, or null.</summary>
    public T? Find<T>() where T : class, IUnitMarker
    {
        foreach (var slot in marks.In(list))
            if (GetMarker(slot) is T marker) return marker;
        return null;
    }

    /// <summary>The mark of an effect. The unit must have this mark.</summary>
    public ref UnitMark Get(SkillModificatorInfoBase effect) => ref marks[FindSlot(battle.skills.catalog.IndexOf(effect))];

    public void Remove(SkillModificatorInfoBase effect)
    {
        if (FindSlot(battle.skills.catalog.IndexOf(effect)) is not 0 and var slot) marks.Remove(ref list, slot);
    }

    public void Clear()
    {
        foreach (var slot in marks.In(list)) marks.Remove(ref list, slot);
    }

    internal void Dispel()
    {
        foreach (var slot in marks.In(list))
            if (!GetMarker(slot).isIndelible) marks.Remove(ref list, slot);
    }

    internal void AdvanceTick(float deltaTime)
    {
        foreach (var slot in marks.In(list))
            if (!unit.values.isDead) GetMarker(slot).AdvanceTick(unit, ref marks[slot], deltaTime);
    }

    internal bool Protect()
    {
        var isSaved = false;
        foreach (var slot in marks.In(list)) isSaved |= GetMarker(slot).Protects(unit, ref marks[slot]);
        return isSaved;
    }

    /// <summary>Called when the unit dies. Removes its marks.</summary>
    internal void OnDeath()
    {
        foreach (var slot in marks.In(list)) GetMarker(slot).OnDeath(unit, marks[slot]);
        Clear();
    }

    /// <summary>Called when the unit is about to join or attack the garrison of a building. Removes the unit's marks.</summary>
    internal void OnArrival(PointInfo point)
    {
        foreach (var slot in marks.In(list)) GetMarker(slot).OnArrival(unit, point, marks[slot]);
        Clear();
    }

    private bool Any(Func<IUnitMarker, bool> test)
    {
        foreach (var slot in marks.In(list))
            if (test(GetMarker(slot))) return true;
        return false;
    }

    private IUnitMarker GetMarker(int slot) => (IUnitMarker)battle.skills.catalog.GetEffect(marks[slot].effect);

    private int FindSlot(int effect)
    {
        foreach (var slot in marks.In(list))
            if (marks[slot].effect == effect) return slot;
        return 0;
    }
}

/// <summary>A mark that a skill has left on a unit. It can remain after the skill has ended.</summary>
public struct UnitMark
{
    /// <summary>The index of its effect in the match's <see cref="SkillCatalog"/>.</summary>
    public int effect;

    /// <summary>The id of the effect instance that has left the mark.</summary>
    public int use;

    /// <summary>The index of the player who has cast the skill.</summary>
    public int caster;

    // Values whose meaning depends on the effect.
    public float timer;
    public float value;
    public int number;
}

/// <summary>An effect that leaves marks on units, and decides what these marks do.</summary>
public interface IUnitMarker
{
    /// <summary>Whether skills can't target the unit.</summary>
    bool isShielding => false;

    /// <summary>Whether the death of the unit, by a tower or in the fight for a building, doesn't change any morale.</summary>
    bool isMartyr => false;

    /// <summary>Whether the mark remains when a skill removes the effects of others.</summary>
    bool isIndelible => false;

    /// <summary>Called in each tick before the unit moves. The effect may kill the unit.</summary>
    void AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime) { }

    /// <summary>Called when the unit is about to be killed.</summary>
    /// <returns>Whether the unit survives.</returns>
    bool Protects(Unit unit, ref UnitMark mark) => false;

    /// <summary>Called when the unit dies.</summary>
    void OnDeath(Unit unit, in UnitMark mark) { }

    /// <summary>Called when the unit is about to join or attack the garrison of a building.</summary>
    void OnArrival(Unit unit, PointInfo point, in UnitMark mark) { }
}
