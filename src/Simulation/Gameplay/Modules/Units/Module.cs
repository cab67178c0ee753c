using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>All units on their way.</summary>
public sealed partial class Module : ModuleBase
{
    private readonly Shells<UnitGroup, UnitGroup.Values> groupShells;
    private readonly Shells<Unit, Unit.Values> unitShells;

    public Module(Battle battle) : base(battle)
    {
        souls = new(battle);
        groupShells = new(battle.currentState.groups, slot => new UnitGroup(this, slot));
        unitShells = new(battle.currentState.units, slot => new Unit(this, slot));
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>The souls of the fallen.</summary>
    public Souls souls { get; }

    /// <summary>All groups, in the order in which they were sent.</summary>
    public Shells<UnitGroup, UnitGroup.Values>.List groups => groupShells.In(lists.groups);

    internal LastSteps lastSteps { get; } = new();

    private ref BattleState.Lists lists => ref battle.currentState.lists.value;

    public UnitGroup GetGroup(int slot) => groupShells[slot];

    public Unit GetUnit(int slot) => unitShells[slot];

    internal Shells<Unit, Unit.Values>.List GetUnits(in StateList list) => unitShells.In(list);

    /// <summary>The group with this number; none when it is gone.</summary>
    public UnitGroup? FindGroup(int uniqueId)
    {
        foreach (var group in groups)
            if (group.values.uniqueId == uniqueId) return group;
        return null;
    }

    /// <summary>The unit with this id; none when it is gone.</summary>
    public Unit? GetUnitById(UnitId id)
        => id != UnitId.Invalid && battle.currentState.units[id.slot].uniqueId == id.unitId ? GetUnit(id.slot) : null;

    /// <summary>
    /// Hands the units of a defeated player to another. Those who are still in a building that the player has lost stay there,
    /// as after any other loss.
    /// </summary>
    public void ChangeOwner(Player oldOwner, Player newOwner)
    {
        foreach (var group in groups)
        {
            if (group.owner != oldOwner) continue;
            if (group.rows.HasLostSource()) group.rows.Close();
            group.values.owner = newOwner.index;
        }
    }
}
