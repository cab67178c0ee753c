using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// Units sent together from one building to another. They leave in rows, and each fights for itself when it arrives.
/// </summary>
public sealed partial class UnitGroup(Module module, int slot)
{
    /// <summary>Its place among the records of all groups. Another group may get it after this one is gone.</summary>
    public readonly int slot = slot;

    public ref Values values => ref module.battle.currentState.groups[slot];

    public Player owner => module.battle.players.GetByIndex(values.owner)!;

    public Route route => module.battle.routes.GetByIndex(values.route)!;

    public bool direction => (values.groupFlags & GroupFlags.Direction) != 0;

    public PointInfo fromPoint => route.GetFrom(direction);

    public PointInfo toPoint => route.GetTo(direction);

    /// <summary>All of its units, in the order in which they left; the fallen among them as long as their bodies lie there.</summary>
    public Shells<Unit, Unit.Values>.List units => module.GetUnits(values.units);
}
