using VL2.Gameplay.Modules;

namespace Simulation.Tests.Battles;

public class WeighedListRandomTests
{
    [Theory]
    [InlineData(new[] { 1f, 3 }, 0.5f, 0)]
    [InlineData(new[] { 1f, 3 }, 1, 1)]
    [InlineData(new[] { 1f, 3 }, 3.9f, 1)]
    [InlineData(new[] { 0f, 2 }, 0, 1)]
    [InlineData(new float[0], 0, 0)]
    public void DrawnNumberSelectsIndexByWeight(float[] weights, float drawn, int index)
    {
        var random = new FixedRandom(drawn);
        Assert.Equal(index, WeighedListRandom.GetRandomIndexByWeight(weights, random));
        Assert.Equal((0, weights.Sum()), random.asked);
    }

    [Fact]
    public void ASingleWeightNeedsNoDraw()
    {
        var random = new FixedRandom(0);
        Assert.Equal(0, WeighedListRandom.GetRandomIndexByWeight([5], random));
        Assert.Null(random.asked);
    }

    private class FixedRandom(float drawn) : IRandomModule
    {
        public (float, float)? asked;

        public float GetFloat(float min, float max)
        {
            asked = (min, max);
            return drawn;
        }

        public int GetInt(int min, int max) => throw new NotSupportedException("Weights are drawn as numbers with a fraction");
    }
}
