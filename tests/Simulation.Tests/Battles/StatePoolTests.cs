using VL2.Gameplay.States;

namespace Simulation.Tests.Battles;

public class StatePoolTests
{
    /// <summary>Custom maps can create any number of soldiers at once.</summary>
    [Fact]
    public void TheNumberOfSoldiersIsLimited()
    {
        var (pool, list) = (new StatePool<int>(), new StateList());
        Assert.Throws<InvalidDataException>(() =>
        {
            for (var i = 0; i < 1_000_000; i++) pool.Add(ref list);
        });
    }
}
