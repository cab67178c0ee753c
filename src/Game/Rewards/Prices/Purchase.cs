using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>
/// A claim with a price. If the player can't afford it, a window shows where to get the missing resources, and lets the player continue when they
/// have enough. Purchases of goods must be confirmed if they are expensive, or if the press may have been accidental.
/// </summary>
/// <param name="button">The pressed button. The server never charges more than the price shown on it.</param>
public sealed record Purchase<T>(CostButtonComponent button) : Claim<T>(button)
{
    /// <summary>The price at the moment of the press, even if the button changes while the player decides.</summary>
    protected override CostTO[] price { get; } = button.cost;

    public override void Start(Action<bool>? onEnd = null)
    {
        if (OfflineManager.IsOfflineModeWithPopup()) onEnd?.Invoke(false); // so that an offline player isn't asked about the price
        else if (!profile.CanSpend(price)) PurchasesManager.ShowPopup(price, End, button.goods);
        else if (button.goods is { } goods && PurchaseQuestionComponent.IsWorthwhile(price))
            PurchaseQuestionComponent.Ask(goods, price, End, button.what);
        else base.Start(onEnd);

        void End(bool isWanted)
        {
            if (isWanted) base.Start(onEnd);
            else onEnd?.Invoke(false);
        }
    }

    /// <summary>If the server's answer hasn't arrived, warns the player that they may have paid.</summary>
    protected override void ShowError(Error error)
    {
        if (price.Length == 0 || !error.code.IsNoResponse()) base.ShowError(error);
        else WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Warning, "Shop|NoAnswer"));
    }
}
