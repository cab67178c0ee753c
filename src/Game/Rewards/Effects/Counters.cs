using VL2.Managers;

namespace VL2.Rewards;

/// <summary>
/// Knows what counters may show. The profile has everything at once that was won; for the player it is there when it has landed on its counter.
/// Nothing of this outlasts a new start of the game, where another player can come.
/// </summary>
public sealed class Counters : BaseManager<Counters>
{
    private readonly Dictionary<ResourceEffectItem, int> kept = [];
    private int claims;

    /// <summary>Tells how much of a resource has landed on its counter. Without a resource, everything can be counted again.</summary>
    public static event Action<ResourceEffectItem, int>? Changed;

    /// <summary>Whether something is being claimed. What comes of it will be shown first, so no counter climbs by itself.</summary>
    public static bool areHeld => instance.claims > 0;

    /// <summary>Lets counters climb only by what lands on them, until the matching <see cref="Release"/>.</summary>
    public static void Hold() => instance.claims++;

    public static void Release()
    {
        if (--instance.claims == 0) Changed?.Invoke(default, 0);
    }

    /// <summary>Holds back an amount that the player has, but will be told of later.</summary>
    public static void Keep(ResourceEffectItem item, int amount) => instance.kept[item] = GetKept(item) + amount;

    /// <summary>Releases an amount that was held back: the player is told of it now.</summary>
    public static void Give(ResourceEffectItem item, int amount) => Keep(item, -amount);

    public static int GetKept(ResourceEffectItem item) => instance.kept.GetValueOrDefault(item);

    internal static void Land(ResourceEffectItem item, int amount)
    {
        Give(item, amount);
        Changed?.Invoke(item, amount);
    }
}
