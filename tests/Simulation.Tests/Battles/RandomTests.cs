/*
 * Guards the repeatability of random numbers: a seed must give a fixed sequence, and draws made
 * outside a tick must not change what the simulation draws inside it. Drawer records the draws
 * inside ticks by standing in for a battle module. A last test covers how GetInt spreads its
 * results over a range.
 */
using VL2.Gameplay.Host;
using VL2.Gameplay.Modules;
using Random = VL2.Gameplay.Modules.Random;

namespace Simulation.Tests.Battles;

public class RandomTests
{
    /// <summary>Recorded matches and other clients depend on these numbers.</summary>
    [Fact]
    public void ASeedGivesTheSameNumbersEverywhere()
    {
        var generator = new RandomGenerator(1);
        Assert.Equal([3255321407, 1924387719, 958299261, 388739485], Enumerable.Range(0, 4).Select(_ => (uint)generator.Next()));
    }

    [Fact]
    public void RandomDrawsBetweenTicksDontAffectTicks()
    {
        Assert.Equal(Play(drawsBetween: 0), Play(drawsBetween: 3));

        static List<float> Play(int drawsBetween)
        {
            List<float> drawn = [];
            var match = new TestMatch();
            // Drawer takes the slot of one module so that its AdvanceTick runs as part of the
            // battle's tick. For other slots the function returns null.
            match.host.createModule = (slot, battle) => slot == ModuleSlot.Deaths ? new Drawer(battle, drawn) : null;
            var battle = match.Add(-500, 0, 1, 10).Add(500, 0, 2, 10).Load();
            for (var tick = 0; tick < 5; tick++)
            {
                // These draws use the same battle.random as Drawer, as display code between two
                // ticks might.
                for (var i = 0; i < drawsBetween; i++) battle.random.GetFloat(0, 1);
                battle.AdvanceTick();
            }
            return drawn;
        }
    }

    [Theory]
    [InlineData(0, 3, new[] { 1000, 2000, 1000 })]
    [InlineData(0, 2, new[] { 2000, 2000 })]
    [InlineData(5, 6, new[] { 4000 })]
    public void GetIntReturnsFirstAndLastNumberHalfAsOften(int min, int max, int[] expected)
    {
        var generator = new RandomGenerator(7);
        var counts = new int[max - min];
        // The upper bound is exclusive, so 0 to 3 yields 0, 1 and 2. Both ends get half the share
        // of an inner number: 1000, 2000, 1000 of 4000. The generator is passed by reference so
        // that each draw continues the sequence.
        for (var i = 0; i < 4000; i++) counts[Random.GetInt(min, max, ref generator) - min]++;
        Assert.All(counts.Zip(expected), pair => Assert.InRange(pair.First, pair.Second - 150, pair.Second + 150));
    }

    private sealed class Drawer(VL2.Gameplay.Battle battle, List<float> drawn) : ModuleBase(battle)
    {
        public override void AdvanceTick(float deltaTime) => drawn.Add(battle.random.GetFloat(0, 1));
    }
}
