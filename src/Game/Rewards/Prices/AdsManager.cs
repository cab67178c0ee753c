using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Small helps that are free a few times a day. Elsewhere people watch adverts for them; here they just take them.</summary>
public static class AdsManager
{
    public static bool IsFreeView(FreeUse use) => Find(use) is { countRemaining: > 0 };

    /// <summary>What it brings.</summary>
    public static CargoTO[] GetCargoes(FreeUse use) => Find(use)?.cargoes ?? [];

    /// <param name="source">Where things fly from.</param>
    public static void Take(FreeUse use, WindowComponent? source, Action<bool>? onEnd = null)
        => new Claim<AdVideoResponseTO>(source)
        {
            request = answer => NetworkManager.OnVideoAdFinished((int)use, answer), drops = data => data.drops,
        }.Start(onEnd);

    private static ProfileResponseTO.PlacementDataTO? Find(FreeUse use)
        => Array.Find(SocialUtils.player.availablePlacement, place => place.name == $"{(int)use}");
}
