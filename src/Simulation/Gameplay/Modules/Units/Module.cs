using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>All units on their way.</summary>
public sealed partial class Module : ModuleBase
{
    private readonly Shells<UnitGroup, UnitGroup.Values> groupShells;
    private readonly Shells<Unit, Unit.Values> unitShells;

    public Module(Battle battle) : base(battle)
    {
        groupShells = new(battle.currentState.groups, slot => new UnitGroup(this, slot));
        unitShells = new(battle.currentState.units, slot => new Unit(this, slot));
    }

    public override ModuleGroup group => ModuleGroup.Gameplay;

    /// <summary>In the order in which they were sent.</summary>
    public Shells<UnitGroup, UnitGroup.Values>.List groups => groupShells.In(battle.currentState.lists.value.groups);

    public UnitGroup GetGroup(int slot) => groupShells[slot];

    public Unit GetUnit(int slot) => unitShells[slot];

    internal Shells<Unit, Unit.Values>.List GetUnits(in StateList list) => unitShells.In(list);

    /// <summary>None when the unit is gone.</summary>
    public Unit? GetUnitById(UnitId id) => throw new NotImplementedException();

    /// <summary>Sends units along the way between two buildings, with those who are just leaving on the same way if there are any.</summary>
    public UnitGroup? Go(PointInfo from, PointInfo to, int count, Player? defaultOwner, bool isSentByEnemySkill, bool isSkeletons,
        Player? sender) => throw new NotImplementedException();

    /// <summary>Whether the rules of the players and the effects on the buildings let them go.</summary>
    public bool TestGoInternal(PointInfo from, PointInfo to, int count, bool isSentByEnemySkill, Player sender)
        => throw new NotImplementedException();

    public UnitGroup CreateGroup(Route route, bool direction, int count, Player? owner = null, bool isSentByEnemySkill = false,
        bool isSkeletons = false, Player? sender = null) => throw new NotImplementedException();

    /// <summary>Hands the units of a defeated player to another.</summary>
    public void ChangeOwner(Player oldOwner, Player newOwner) => throw new NotImplementedException();
}
