using KX;
using KX.Engine;

namespace VL2.Gameplay.Modules;

/// <summary>
/// The random numbers of a match. The simulation uses a generator in the match's state, so that a repeated tick gets the same numbers again.
/// </summary>
public sealed class RandomModule : ModuleBase, IRandomModule
{
    private RandomGenerator nonStateRandom, guessRandom;

    public RandomModule(Battle battle) : base(battle) => Reset(battle.setup.seed);

    private ref RandomGenerator stateRandom => ref battle.currentState.random.value.stateRandom;

    /// <summary>
    /// Whether computer players are making decisions within a tick. They then use a separate generator, so that the match draws the same numbers in a
    /// replay, which runs without them.
    /// </summary>
    internal bool isForAI { get; set; }

    private ref RandomGenerator generator
    {
        get
        {
            if (isForAI) return ref guessRandom;
            if (battle.advanceTick) return ref stateRandom;
            return ref nonStateRandom;
        }
    }

    public void Reset(long seed)
    {
        Log.Debug($"Set seed = {seed}");
        stateRandom = nonStateRandom = guessRandom = new(seed);
    }

    public float GetFloat(float min, float max) => Random.GetFloat(min, max, ref generator);

    public int GetInt(int min, int max) => Random.GetInt(min, max, ref generator);

    public bool GetBool() => GetInt(0, 2) == 0;

    /// <param name="chance">The probability, from 0 to 1.</param>
    public bool GetBool(float chance) => chance > 0 && GetFloat(0, 1) <= chance;

    /// <summary>A random position within a ring around the origin. The ring is flattened, since the map is seen in perspective.</summary>
    public Vector2 GetPlaceAround(float minRadius, float maxRadius)
        => Random.InsideUnitCircle(ref generator, minRadius, maxRadius) * new Vector2(1, battle.parameters.world.aspectRatio);

    /// <summary>Shuffles a list. Each item is swapped with a random one, so not all orders are equally likely.</summary>
    public void Shuffle<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var other = GetInt(0, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    public struct Values
    {
        public RandomGenerator stateRandom;
    }
}

/// <summary>Draws random numbers for a match.</summary>
public interface IRandomModule
{
    /// <summary>A random number from <paramref name="min"/> to <paramref name="max"/>.</summary>
    float GetFloat(float min, float max);

    /// <summary>A random integer from <paramref name="min"/> to one below <paramref name="max"/>.</summary>
    int GetInt(int min, int max);
}

/// <summary>Random selection by weight.</summary>
public static class WeighedListRandom
{
    /// <summary>
    /// Chooses an index with a probability proportional to its weight. All clients must get the same index, so the order and precision of the sums
    /// matter.
    /// </summary>
    public static int GetRandomIndexByWeight(float[] weights, IRandomModule randomModule)
    {
        if (weights.Length == 1) return 0;
        var sum = 0.0;
        foreach (var weight in weights) sum += weight;
        var lowerBound = (float)sum;
        var drawn = randomModule.GetFloat(0, lowerBound);
        for (var i = weights.Length - 1; i >= 0; i--)
        {
            lowerBound -= weights[i];
            if (drawn >= lowerBound) return i;
        }
        return 0;
    }
}
