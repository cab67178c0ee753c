using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>The marks that skills have left on a unit. Hardly any unit has some, and for the others they cost nothing.</summary>
public readonly struct UnitMarks(Unit unit)
{
    private Battle battle => unit.battle;

    private StatePool<UnitMark> marks => battle.currentState.unitMarks;

    private ref StateList list => ref unit.values.marks;

    /// <inheritdoc cref="IUnitMarker.isShielding"/>
    public bool isShielded => Any(marker => marker.isShielding);

    /// <inheritdoc cref="IUnitMarker.isMartyr"/>
    public bool isMartyr => Any(marker => marker.isMartyr);

    /// <summary>Leaves a mark, or finds the one that the same effect has left there before.</summary>
    public ref UnitMark Add(ModificatorBase use)
    {
        ref var mark = ref Add(use.infoBase, use.owner.index);
        mark.use = use.values.uniqueId;
        return ref mark;
    }

    /// <summary>Leaves a mark of an effect that has ended already, or goes on without a use of its own.</summary>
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

    /// <summary>The first effect of a kind that has left a mark there.</summary>
    public T? Find<T>() where T : class, IUnitMarker
    {
        foreach (var slot in marks.In(list))
            if (GetMarker(slot) is T marker) return marker;
        return null;
    }

    /// <summary>The mark of an effect that is known to be there.</summary>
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

    /// <summary>The unit dies, and its marks with it.</summary>
    internal void OnDeath()
    {
        foreach (var slot in marks.In(list)) GetMarker(slot).OnDeath(unit, marks[slot]);
        Clear();
    }

    /// <summary>The unit enters a building, where nobody is told from the others.</summary>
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

/// <summary>What a skill has left on one unit. It goes with the unit, also when the skill itself has long ended.</summary>
public struct UnitMark
{
    /// <summary>The number of its effect in the match's <see cref="SkillCatalog"/>.</summary>
    public int effect;

    /// <summary>The number of the use that has left it, within the match.</summary>
    public int use;

    /// <summary>The index of the player who has cast the skill.</summary>
    public int caster;

    // Numbers that mean whatever the effect wants.
    public float timer;
    public float value;
    public int number;
}

/// <summary>An effect that leaves marks on units, and decides what they do.</summary>
public interface IUnitMarker
{
    /// <summary>Whether no skill finds the unit.</summary>
    bool isShielding => false;

    /// <summary>Whether a tower that kills the unit, or the fight for a building in which it falls, changes nobody's morale by it.</summary>
    bool isMartyr => false;

    /// <summary>Whether the mark stays when a skill takes away what others have done to the unit.</summary>
    bool isIndelible => false;

    /// <summary>
    /// Called in every tick, before the unit moves. The effect may kill the unit. When another mark is left somewhere meanwhile, this one has to be
    /// found anew.
    /// </summary>
    void AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime) { }

    /// <summary>Somebody kills the unit.</summary>
    /// <returns>Whether it survives.</returns>
    bool Protects(Unit unit, ref UnitMark mark) => false;

    /// <summary>The unit dies.</summary>
    void OnDeath(Unit unit, in UnitMark mark) { }

    /// <summary>The unit is about to join those in a building, or to attack them.</summary>
    void OnArrival(Unit unit, PointInfo point, in UnitMark mark) { }
}
