/*
 * Puts a temporary group into the state of the battle, passes its units to the fight of the
 * building one by one, and removes each unit and finally the group.
 */
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.Modules.Units.UnitGroup;

namespace Simulation.Tests.Battles;

/// <summary>Lets units arrive at a building without walking there.</summary>
internal static class TestArrivals
{
    public static void Enter(this PointInfo point, Player player, int count, float strength = 1, GroupFlags flags = GroupFlags.GiveMorale)
    {
        var state = point.battle.currentState;
        var groups = new VL2.Gameplay.States.StateList();
        var group = state.groups.Add(ref groups);
        // A reference, so that the values and the unit list change in the state itself.
        ref var values = ref state.groups[group];
        (values.owner, values.groupFlags, values.groupAttackCoefficient) = (player.index, flags, strength);
        for (var i = 0; i < count; i++)
        {
            var unit = state.units.Add(ref values.units);
            state.units[unit] = new() { group = group, attackCoefficient = 1 };
            // The flags mark the first and last unit; a single unit is both.
            point.fight.Inside(point.battle.units.GetUnit(unit), 1, i == 0, i == count - 1);
            state.units.Remove(ref values.units, unit);
        }
        state.groups.Remove(ref groups, group);
    }
}
