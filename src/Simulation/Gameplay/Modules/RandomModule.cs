using KX;
using KX.Engine;

namespace VL2.Gameplay.Modules;

/// <summary>
/// All chance of a match. What the simulation draws comes from a generator in its state, so that a repeated tick draws the same
/// again; whatever is drawn between the ticks, for pictures and sounds, comes from another, and so does what computer players only guess.
/// </summary>
public sealed class RandomModule : ModuleBase, IRandomModule
{
    private RandomGenerator nonStateRandom, guessRandom;

    public RandomModule(Battle battle) : base(battle) => Reset(battle.setup.seed);

    private ref RandomGenerator stateRandom => ref battle.currentState.random.value.stateRandom;

    /// <summary>
    /// Whether a computer player asks, within a tick, how strong somebody would be. A match that is played again without them draws nothing for
    /// that.
    /// </summary>
    internal bool isGuess { get; set; }

    private ref RandomGenerator generator
    {
        get
        {
            if (isGuess) return ref guessRandom;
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

    /// <param name="chance">How probable it is, from 0, never, to 1, always.</param>
    public bool GetBool(float chance) => chance > 0 && GetFloat(0, 1) <= chance;

    /// <summary>A place within a ring around zero that looks round on the ground, so it is wider than high.</summary>
    public Vector2 GetPlaceAround(float minRadius, float maxRadius)
        => Random.InsideUnitCircle(ref generator, minRadius, maxRadius) * new Vector2(1, battle.parameters.world.aspectRatio);

    /// <summary>Mixes a list. Every place swaps with any other, so not all orders are equally likely.</summary>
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

/// <summary>The match's own source of chance: it gives every client the same numbers.</summary>
public interface IRandomModule
{
    /// <summary>Any number from <paramref name="min"/> to <paramref name="max"/>.</summary>
    float GetFloat(float min, float max);

    /// <summary>A whole number from <paramref name="min"/> to one below <paramref name="max"/>.</summary>
    int GetInt(int min, int max);
}

/// <summary>Lets chance choose among things of which some are more likely than others.</summary>
public static class WeighedListRandom
{
    /// <summary>
    /// An index chosen in proportion to its weight; a single one is chosen without drawing. All clients must come to
    /// the same index, so the order and the precision of the sums matter.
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
