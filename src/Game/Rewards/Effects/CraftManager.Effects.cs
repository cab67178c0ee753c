using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

// What was won flies to its counter. It is for looking at: no step of a screen waits for it.
public static partial class CraftManager
{
    /// <summary>Lets something that was won fly to its counter, which then climbs.</summary>
    /// <param name="source">The part that has given it. Without one it comes from the middle of the screen.</param>
    /// <param name="customId">Of which hero, event or activity.</param>
    /// <param name="callback">Hears that it has arrived, at once if nothing flies.</param>
    /// <param name="target">Where it lands, if not on its counter.</param>
    /// <param name="callbackEach">Hears of each of the pictures in which it flies.</param>
    /// <returns>Whether there is anything to see.</returns>
    public static bool ShowEffect(int value, ResourceType type, WindowComponent? source, Action? callback = null, int customId = 0,
        ResourceTargetHandler? target = null, Action? callbackEach = null)
    {
        if (value > 0 && type != ResourceType.None && WindowSystem.Show<ResourcesEffectScreen>(Pass) != null) return true;
        callback?.Invoke();
        return false;

        void Pass(ResourcesEffectScreen screen) => screen.OnParametersPass(value, new(type, customId), source, target, callback, callbackEach);
    }

    public static void ShowEffect(CurrencyTO[] currencies, WindowComponent? source, EffectFilter? filter = null)
    {
        foreach (var currency in currencies)
            if (GetResourceType(CurrencyInfo.Find(currency.clientId)) is var type && filter?.Accepts(type) != false)
                ShowEffect(currency.count, type, source, customId: currency.subtype);
    }

    private static ResourceType GetResourceType(CurrencyInfo? currency) => currency?.resource switch
    {
        PlayerResourcesIndex.GOLD => ResourceType.Gold,
        PlayerResourcesIndex.GEMS => ResourceType.Gems,
        PlayerResourcesIndex.RUNES => ResourceType.Runes,
        PlayerResourcesIndex.SPARE_PARTS => ResourceType.SpareParts,
        PlayerResourcesIndex.LIVE_ACTIVITIES_TOKENS => ResourceType.LiveActivityTokens,
        _ => ResourceType.None,
    };
}
