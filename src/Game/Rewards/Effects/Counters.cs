using VL2.Managers;

namespace VL2.Rewards;

/// <summary>
/// Determines which amounts the resource counters show. The profile contains a reward immediately, but the counter should rise only when the flying
/// icons land on it.
/// </summary>
public sealed class Counters : BaseManager<Counters>
{
    private readonly Dictionary<ResourceEffectItem, int> kept = [];
    private int claims;

    /// <summary>
    /// Raised with the resource and the amount that has landed on its counter. An amount of 0 means that all counters must refresh.
    /// </summary>
    public static event Action<ResourceEffectItem, int>? Changed;

    /// <summary>Whether <see cref="Hold"/> is in effect.</summary>
    public static bool areHeld => instance.claims > 0;

    /// <summary>
    /// Until the matching <see cref="Release"/>, counters rise only by the amounts that land on them, and not when the profile changes.
    /// </summary>
    public static void Hold() => instance.claims++;

    public static void Release()
    {
        if (--instance.claims == 0) Changed?.Invoke(default, 0);
    }

    /// <summary>Excludes an amount from the counter until <see cref="Give"/> is called for it. The profile already contains the amount.</summary>
    public static void Keep(ResourceEffectItem item, int amount) => instance.kept[item] = GetHeld(item) + amount;

    /// <summary>Reverses <see cref="Keep"/>, so that the counter includes the amount again.</summary>
    public static void Give(ResourceEffectItem item, int amount) => Keep(item, -amount);

    public static int GetHeld(ResourceEffectItem item) => instance.kept.GetValueOrDefault(item);

    internal static void Credit(ResourceEffectItem item, int amount)
    {
        Give(item, amount);
        Changed?.Invoke(item, amount);
    }
}
