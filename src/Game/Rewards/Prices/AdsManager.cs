using Stage.Windows;
using Stage.Windows.Components;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>Small bonuses that are free a few times a day.</summary>
public static class AdsManager
{
    public static bool IsFreeView(FreeUse use) => Find(use) is { countRemaining: > 0 };

    /// <summary>The contents of a free bonus.</summary>
    public static CargoTO[] GetCargoes(FreeUse use) => Find(use)?.cargoes ?? [];

    /// <param name="source">The component from which the rewards fly.</param>
    /// <param name="about">The id of the product whose wait is shortened; 0 if the bonus doesn't shorten a wait.</param>
    public static void Take(FreeUse use, WindowComponent? source, Action<bool>? onEnd = null, long about = 0)
        => new Claim<AdVideoResponseTO>(source)
        {
            request = callback => NetworkManager.OnVideoAdFinished((int)use, callback, about), drops = data => data.drops,
        }.Start(onEnd);

    private static ProfileResponseTO.PlacementDataTO? Find(FreeUse use)
        => Array.Find(SocialUtils.player.availablePlacement, place => place.name == $"{(int)use}");
}

/// <summary>Takes a free bonus. Hidden if the bonus is used up for today.</summary>
public sealed class FreeUseButtonComponent : ButtonComponent
{
    /// <param name="onTaken">Called after the player has received the bonus.</param>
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
