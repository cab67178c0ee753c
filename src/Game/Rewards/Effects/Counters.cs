using VL2.Managers;

namespace VL2.Rewards;

/// <summary>
/// Determines which amounts the resource counters show. The profile contains a reward immediately, but its counter rises only when the flying icons
/// land on it. The state is reset when the game restarts, because another player may sign in.
/// </summary>
public sealed class Counters : BaseManager<Counters>
{
    private readonly Dictionary<ResourceEffectItem, int> kept = [];
    private int claims;

    /// <summary>
    /// Raised with the resource and the amount that has landed on its counter. An amount of 0 means that all counters must refresh.
    /// </summary>
    public static event Action<ResourceEffectItem, int>? Changed;

    /// <summary>Whether a claim is in progress. Until its rewards have been shown, counters rise only by the amounts that land on them.</summary>
    public static bool areHeld => instance.claims > 0;

    /// <summary>
    /// Prevents counters from rising by themselves until the matching <see cref="Release"/>. They still rise by the amounts that land on them.
    /// </summary>
    public static void Hold() => instance.claims++;

    public static void Release()
    {
        if (--instance.claims == 0) Changed?.Invoke(default, 0);
    }

    /// <summary>Excludes an amount from the counter until the player has been notified of it. The profile already contains the amount.</summary>
    public static void Keep(ResourceEffectItem item, int amount) => instance.kept[item] = GetKept(item) + amount;

    /// <summary>Adds an amount that was excluded by <see cref="Keep"/> to the counter again.</summary>
    public static void Give(ResourceEffectItem item, int amount) => Keep(item, -amount);

    public static int GetKept(ResourceEffectItem item) => instance.kept.GetValueOrDefault(item);

    internal static void Land(ResourceEffectItem item, int amount)
    {
        Give(item, amount);
        Changed?.Invoke(item, amount);
    }
}
