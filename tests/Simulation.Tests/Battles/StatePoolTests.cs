using VL2.Gameplay.States;

namespace Simulation.Tests.Battles;

public class StatePoolTests
{
    /// <summary>Maps that somebody has made can let any number of soldiers rise at once.</summary>
    [Fact]
    public void NobodyCanFillAllMemoryWithSoldiers()
    {
        var (pool, list) = (new StatePool<int>(), new StateList());
        Assert.Throws<InvalidDataException>(() =>
        {
            for (var i = 0; i < 1_000_000; i++) pool.Add(ref list);
        });
    }
}
