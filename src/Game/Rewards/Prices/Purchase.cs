using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>
/// A claim with a price. Whoever can't pay it learns where to get what is missing, and can go on from there. Others are asked first, if something
/// dear is sold, or nobody has aimed at the price.
/// </summary>
/// <param name="button">The button that was pressed. Its price is what counts, so nobody pays anything else than what they have read.</param>
public sealed record Purchase<T>(CostButtonComponent button) : Claim<T>(button)
{
    /// <summary>The price at the moment of the press, whatever the button says when the player has thought about it.</summary>
    protected override CostTO[] price { get; } = button.cost;

    public override void Start(Action<bool>? onEnd = null)
    {
        if (OfflineManager.IsOfflineModeWithPopup()) onEnd?.Invoke(false); // before anybody thinks about the price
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

    /// <summary>Whoever hears nothing of what they have bought wonders first whether they have paid.</summary>
    protected override void Tell(Error error)
    {
        if (price.Length == 0 || !error.code.IsSilence()) base.Tell(error);
        else WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Warning, "Shop|NoAnswer"));
    }
}
