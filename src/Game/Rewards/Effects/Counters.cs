using VL2.Managers;

namespace VL2.Rewards;

/// <summary>
/// Determines how much the counters of resources show. The profile contains rewards immediately, but a counter includes them only after they have
/// landed on it. The state is reset when the game restarts, because another player may sign in.
/// </summary>
public sealed class Counters : BaseManager<Counters>
{
    private readonly Dictionary<ResourceEffectItem, int> kept = [];
    private int claims;

    /// <summary>Raised with the amount that has landed on a counter. Without a resource, all counters have to be refreshed.</summary>
    public static event Action<ResourceEffectItem, int>? Changed;

    /// <summary>Whether a claim is in progress. Its rewards are shown first, so counters must not rise by themselves.</summary>
    public static bool areHeld => instance.claims > 0;

    /// <summary>Lets counters rise only by what lands on them, until the matching <see cref="Release"/>.</summary>
    public static void Hold() => instance.claims++;

    public static void Release()
    {
        if (--instance.claims == 0) Changed?.Invoke(default, 0);
    }

    /// <summary>Excludes an amount from the counter, although the player has it, until they are told of it.</summary>
    public static void Keep(ResourceEffectItem item, int amount) => instance.kept[item] = GetKept(item) + amount;

    /// <summary>Includes an amount again that was excluded by <see cref="Keep"/>.</summary>
    public static void Give(ResourceEffectItem item, int amount) => Keep(item, -amount);

    public static int GetKept(ResourceEffectItem item) => instance.kept.GetValueOrDefault(item);

    internal static void Land(ResourceEffectItem item, int amount)
    {
        Give(item, amount);
        Changed?.Invoke(item, amount);
    }
}
