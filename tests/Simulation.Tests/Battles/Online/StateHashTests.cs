using VL2.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace Simulation.Tests.Battles;

public class StateHashTests
{
    /// <summary>Clients of other versions calculate the same hash, so these values must never change.</summary>
    [Fact]
    public void StateHashStaysCompatibleWithOtherVersions()
    {
        var state = new BattleState();
        ref var lists = ref state.lists.value;
        state.players.Allocate(2);
        (state.players[0].army.currentUnitsCount, state.players[0].army.currentUnitsMaxCount) = (10, 50);
        (state.players[1].army.currentUnitsCount, state.players[1].army.currentUnitsMaxCount) = (7, 40);
        foreach (var target in new[] { 1, 2, 3, 0 }) state.bullets[state.bullets.Add(ref lists.bullets)].unitId = new(target, target);
        state.groups[state.groups.Add(ref lists.groups)].count = 25;
        var closed = state.groups.Add(ref lists.groups);
        (state.groups[closed].count, state.groups[closed].groupFlags) = (100, UnitGroup.GroupFlags.Closed);
        state.points.Allocate(2);
        (state.points[0].garrisonValues.value, state.points[1].garrisonValues.value) = (43.9f, -0.5f);
        foreach (var isPlayer in new[] { false, true, false }) state.effectLinks[state.effectLinks.Add(ref lists.effectLinks)].isPlayer = isPlayer;
        Assert.Equal(0x2C1905E7, state.GetStateHash());
    }
}
