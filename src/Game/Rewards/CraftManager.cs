using Stage.Windows;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Knows what kinds of rewards there are, and how they are told apart, added up and shown.</summary>
public static class CraftManager
{
    /// <summary>Lets something that was won fly to its counter, which then climbs.</summary>
    /// <param name="customId">Of which hero, event or activity.</param>
    /// <param name="callback">Hears that it has arrived, at once if nothing flies.</param>
    /// <returns>Whether there is anything to see.</returns>
    public static bool ShowEffect(int value, ResourceType type, WindowComponent? source, Action? callback = null, int customId = 0)
    {
        callback?.Invoke();
        return false;
    }

    public static void ShowEffect(CurrencyTO[] currencies, WindowComponent? source, EffectFilter? filter = null) { }
}
