/*
 * Checks that copying, hashing and comparing a BattleState notice the same values, and that the
 * lists in its pools keep their order while slots are removed, moved and reused.
 */
using VL2.Gameplay;
using VL2.Gameplay.States;

namespace Simulation.Tests.Battles;

public class BattleStateTests
{
    [Fact]
    public void EveryValueIsCopiedHashedAndCompared()
    {
        var state = new BattleState();
        state.players.Allocate(2);
        var units = new StateList();
        // Enough units for slot 150, which is changed below, to be in use.
        for (var i = 0; i < 200; i++) state.units.Add(ref units);
        var copy = new BattleState();
        copy.CopyFrom(state);
        Assert.Equal(state.GetFullHash(), copy.GetFullHash());
        Assert.Null(state.FindDifference(copy));

        copy.players[1].passiveSkills.maxEnergy = 2;
        // The value of the state itself comes first, then that of the argument.
        Assert.Equal("players[1].passiveSkills.maxEnergy: 0 instead of 2", state.FindDifference(copy));
        Assert.NotEqual(state.GetFullHash(), copy.GetFullHash());
        // This undoes the change to the player, otherwise it would hide the difference in the
        // unit.
        copy.CopyFrom(state);

        copy.units[150].isDead = true;
        Assert.Equal("units[150].value.isDead: False instead of True", state.FindDifference(copy));
        Assert.NotEqual(state.GetFullHash(), copy.GetFullHash());
    }

    [Fact]
    public void StatePoolKeepsListOrderAndReusesSlots()
    {
        var pool = new BattleState().units;
        var (left, right) = (new StateList(), new StateList());
        for (var i = 1; i <= 5; i++) pool[pool.Add(ref left)].uniqueId = i;
        Assert.Equal([1, 2, 3, 4, 5], Ids(left));
        // Slots are removed during the enumeration, which has to continue correctly. 2 and 4 go,
        // then 1 moves to the other list, leaving 3 and 5.
        foreach (var slot in pool.In(left))
            if (pool[slot].uniqueId % 2 == 0) pool.Remove(ref left, slot);
        pool.Move(ref left, ref right, left.first);
        Assert.Equal([3, 5], Ids(left));
        Assert.Equal([1], Ids(right));

        pool[pool.Add(ref right)].uniqueId = 6;
        Assert.Equal([1, 6], Ids(right));
        // Slots are numbered from 1 here, like the ids. Slot 4 was freed last, so the new entry
        // gets it instead of a sixth slot.
        Assert.Equal(4, right.last);

        List<int> Ids(StateList list)
        {
            List<int> ids = [];
            foreach (var slot in pool.In(list)) ids.Add(pool[slot].uniqueId);
            return ids;
        }
    }
}
