namespace VL2.Gameplay.Modules;

/// <summary>Chance of its own, for what is decided before a match begins.</summary>
public sealed class SeededRandom(long seed) : IRandomModule
{
    private RandomGenerator generator = new(seed);

    public float GetFloat(float min, float max) => Random.GetFloat(min, max, ref generator);

    public int GetInt(int min, int max) => Random.GetInt(min, max, ref generator);
}
