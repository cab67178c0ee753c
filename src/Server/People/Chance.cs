namespace Server.People;

/// <summary>A random number generator whose state is stored in the player's document.</summary>
internal sealed class Chance(Person person) : Random
{
    public override int Next() => (int)(Draw() >> 33);

    public override void NextBytes(byte[] buffer) => NextBytes(buffer.AsSpan());

    public override void NextBytes(Span<byte> buffer)
    {
        foreach (ref var value in buffer) value = (byte)(Draw() >> 56);
    }

    protected override double Sample() => (Draw() >> 11) * (1.0 / (1UL << 53));

    /// <summary>The next random bits by SplitMix64, whose whole state is one number.</summary>
    private ulong Draw() => Mix(person.chance += 0x9E3779B97F4A7C15);

    /// <summary>Turns consecutive numbers, such as 1, 2 and 3, into numbers that look random.</summary>
    public static ulong Mix(ulong mixed)
    {
        mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return mixed ^ (mixed >> 31);
    }
}
