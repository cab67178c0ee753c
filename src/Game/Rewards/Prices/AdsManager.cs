using Stage.Windows;
using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Small helps that are free a few times a day. Elsewhere people watch adverts for them; here they just take them.</summary>
public static class AdsManager
{
    public static bool IsFreeView(FreeUse use) => Find(use) is { countRemaining: > 0 };

    /// <summary>What a free use brings.</summary>
    public static CargoTO[] GetCargoes(FreeUse use) => Find(use)?.cargoes ?? [];

    /// <param name="source">The part from which things fly.</param>
    /// <param name="about">The number of what it is for, if it isn't the same each time.</param>
    public static void Take(FreeUse use, WindowComponent? source, Action<bool>? onEnd = null, long about = 0)
        => new Claim<AdVideoResponseTO>(source)
        {
            request = answer => NetworkManager.OnVideoAdFinished((int)use, answer, about), drops = data => data.drops,
        }.Start(onEnd);

    private static ProfileResponseTO.PlacementDataTO? Find(FreeUse use)
        => Array.Find(SocialUtils.player.availablePlacement, place => place.name == $"{(int)use}");
}

/// <summary>Takes a small help that is free today. Nobody sees it when there is none left.</summary>
public sealed class FreeUseButtonComponent : ButtonComponent
{
    /// <param name="onTaken">Called when the player has got the help, and has seen everything.</param>
    public FreeUseButtonComponent(FreeUse use, Action? onTaken = null)
    {
        SetText("Common|Free");
        SetCallback(() => AdsManager.Take(use, this, isTaken =>
        {
            if (isTaken) onTaken?.Invoke();
        }));
        this.Follow(() => active = AdsManager.IsFreeView(use), CallbackEventType.FreeUsesChanged);
    }
}
