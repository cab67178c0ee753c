using VL2.Database.Map;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>All units on their way.</summary>
public sealed partial class Module : ModuleBase
{
    private readonly Shells<UnitGroup, UnitGroup.Values> groupShells;
    private readonly Shells<Unit, Unit.Values> unitShells;

    /// <summary>That in which the match takes place.</summary>
    internal readonly MapSeason season;

    public Module(Battle battle) : base(battle)
    {
        groupShells = new(battle.currentState.groups, slot => new UnitGroup(this, slot));
        unitShells = new(battle.currentState.units, slot => new Unit(this, slot));
        season = battle.setup.startParameters.mapSeason;
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>In the order in which they were sent.</summary>
    public Shells<UnitGroup, UnitGroup.Values>.List groups => groupShells.In(lists.groups);

    private ref BattleState.Lists lists => ref battle.currentState.lists.value;

    public UnitGroup GetGroup(int slot) => groupShells[slot];

    public Unit GetUnit(int slot) => unitShells[slot];

    internal Shells<Unit, Unit.Values>.List GetUnits(in StateList list) => unitShells.In(list);

    /// <summary>None when the unit is gone.</summary>
    public Unit? GetUnitById(UnitId id)
    {
        if (id == UnitId.Invalid) return null;
        var (groups, units) = (battle.currentState.groups, battle.currentState.units);
        foreach (var group in groups.In(lists.groups))
        {
            if (groups[group].uniqueId != id.groupId) continue;
            foreach (var unit in units.In(groups[group].units))
                if (units[unit].uniqueId == id.unitId) return GetUnit(unit);
            return null;
        }
        return null;
    }

    /// <summary>Whom an armed unit can shoot at from where it stands.</summary>
    internal Unit? GetAttackTarget(Unit source)
    {
        var (owner, range) = (source.owner, source.values.attackValues.range);
        foreach (var player in battle.players.players)
            if (!battle.players.InAlliance(player, owner) && player.unitsMap.GetTarget(source, range) is not 0 and var slot)
                return GetUnit(slot);
        return null;
    }

    /// <summary>
    /// Hands the units of a defeated player to another. Those who are still in a building that the player has lost stay there,
    /// as after any other loss.
    /// </summary>
    public void ChangeOwner(Player oldOwner, Player newOwner)
    {
        foreach (var group in groups)
        {
            if (group.values.owner != oldOwner.index) continue;
            if (group.HasLostSource()) group.Close();
            group.values.owner = newOwner.index;
        }
    }
}
