namespace VL2.Rewards;

/// <summary>
/// Knows what counters may show. The profile has everything that was won at once; for the player it is there when it has landed on its
/// counter.
/// </summary>
public static class Counters
{
    private static readonly Dictionary<ResourceEffectItem, int> flying = [];
    private static int claims;

    /// <summary>So much of a resource has landed. Without a resource, everything can be counted again.</summary>
    public static event Action<ResourceEffectItem, int>? Changed;

    /// <summary>Something is being claimed. What comes of it will be shown first, so no counter climbs by itself.</summary>
    public static bool areHeld => claims > 0;

    /// <summary>Until the matching <see cref="Release"/> counters only climb by what lands on them.</summary>
    public static void Hold() => claims++;

    public static void Release()
    {
        if (--claims == 0) Changed?.Invoke(default, 0);
    }

    /// <summary>How much the player has already, but hasn't seen arrive yet.</summary>
    public static int GetFlying(ResourceEffectItem item) => flying.GetValueOrDefault(item);

    internal static void TakeOff(ResourceEffectItem item, int amount) => flying[item] = GetFlying(item) + amount;

    internal static void Land(ResourceEffectItem item, int amount)
    {
        flying[item] -= amount;
        Changed?.Invoke(item, amount);
    }
}
